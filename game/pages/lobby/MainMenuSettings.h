#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/pages/lobby/MainMenuArea.h"

namespace Tolvane {

using namespace Engine;

// The settings panel of the lobby. Volumes, picture and buzz belong to DeviceSettingsControls; here are the language
// and the way to the privacy policy.
class MainMenuSettings : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    // Five times within five seconds, it also opens UIGM.
    void Open();

    void OnMenuShown() override { popUp->CloseAtOnce(); }
    void OnMenuHidden() override { popUp->CloseAtOnce(); }
    bool CoversMenu() const override { return Object().IsActive(); }

private:
    void CountDeveloperGesture();
    void OnPrivacyPolicyClicked();

    void ShowLanguage();
    void OpenLanguageList(bool isOpen);
    void OnLanguageToggleClicked();
    void OnChineseClicked() { ChooseLanguage("cn"); }
    void OnEnglishClicked() { ChooseLanguage("en"); }
    void ChooseLanguage(std::string_view column);
    void OnLanguageChanged();

    struct Language {
        Ref<SceneObject> chosenMark;
        Ref<Label> name;
        BOOST_DESCRIBE_CLASS(Language, (), (chosenMark, name), (), ())
    };

    Ref<PopUpPanel> popUp;
    Ref<SceneObject> languageList, languageArrow;
    Language chinese, english;
    Ref<Label> languageText, versionText;
    std::string privacyPolicyAddress;

    int openClicks = 0;
    float firstClickTime = 0;
    BOOST_DESCRIBE_CLASS(MainMenuSettings, (MainMenuArea), (), (),
                         (languageList, languageArrow, chinese, english, languageText, versionText,
                          privacyPolicyAddress))
};

}
