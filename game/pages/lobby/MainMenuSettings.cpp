/*
 * Drives a pop-up over the lobby that holds the language choice, the version text and the way to
 * the privacy policy. A chosen language is handed to LanguageTable; the marks, the language name
 * and the menu's values are then redrawn from its LanguageChanged event, not by the click. Init
 * must run before Open, since it fetches the pop-up that is opened and closed here.
 */
#include "game/pages/lobby/MainMenuSettings.h"

#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/PageParts.h"
#include "game/pages/console/UIGM.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/platform/HalvaneSdkConfig.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuSettings)

namespace {

constexpr int DeveloperClicks = 5;
constexpr float DeveloperSeconds = 5;

}

void MainMenuSettings::Init(UIMainMenu& page) {
    MainMenuArea::Init(page);
    popUp = GetComponent<PopUpPanel>();
    PageParts parts(*this);
    for (const char* wayOut : {"Return", "BG"}) parts.OnClick(wayOut, popUp.Get(), &PopUpPanel::Close);
    parts.OnClick("privacyPolicy", this, &MainMenuSettings::OnPrivacyPolicyClicked);
    parts.OnClick("LanguageBtn", this, &MainMenuSettings::OnLanguageToggleClicked);
    parts.OnClick("LanguageText01", this, &MainMenuSettings::OnChineseClicked);
    parts.OnClick("LanguageText02", this, &MainMenuSettings::OnEnglishClicked);
    // Without a config the label keeps the text it already has.
    if (const HalvaneSdkConfig* build = HalvaneSdkConfig::Load()) versionText->SetText("v" + build->resVersion);
    LanguageTable::LanguageChanged.Add(this, &MainMenuSettings::OnLanguageChanged);
}

void MainMenuSettings::Open() {
    ShowLanguage();
    popUp->Open();
    CountDeveloperGesture();
}

void MainMenuSettings::CountDeveloperGesture() {
    // The window runs from the first opening and does not slide. Openings at 0, 1, 2, 3 and 4
    // seconds reach five; with 0, 2, 4 and 6 the last is too late and becomes the first of a new
    // count. Unscaled time keeps a changed game speed out of it.
    if (openClicks == 0 || Time::UnscaledNow() - firstClickTime > DeveloperSeconds) {
        openClicks = 0;
        firstClickTime = Time::UnscaledNow();
    }
    if (++openClicks < DeveloperClicks) return;
    openClicks = 0;
    UIGM::Open();
}

void MainMenuSettings::OnPrivacyPolicyClicked() { Device::OpenAddress(privacyPolicyAddress); }

// ---- language ----

void MainMenuSettings::ShowLanguage() {
    bool isChinese = LocalizedNumberFormatter::IsChineseLanguage();
    chinese.chosenMark->SetActive(isChinese);
    english.chosenMark->SetActive(!isChinese);
    languageText->SetText((isChinese ? chinese : english).name->Text());
    // Each opening of the panel passes here, so it begins with the list closed.
    OpenLanguageList(false);
}

void MainMenuSettings::OpenLanguageList(bool isOpen) {
    languageList->SetActive(isOpen);
    languageArrow->SetLocalScale({1, isOpen ? -1.0f : 1.0f, 1});
}

void MainMenuSettings::OnLanguageToggleClicked() { OpenLanguageList(!languageList->IsActiveSelf()); }

void MainMenuSettings::ChooseLanguage(std::string_view column) {
    LanguageTable::SetCurrentLanguageColumnName(column);
    OpenLanguageList(false);
}

void MainMenuSettings::OnLanguageChanged() {
    ShowLanguage();
    Menu().RefreshDisplayValues();
}

}
