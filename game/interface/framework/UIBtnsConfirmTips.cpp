/*
 * Fills one shared dialog page with a question, shows it above the open pages and passes the
 * player's choice back. Open writes the texts to the labels and keeps the Question in asked; the
 * buttons wired in Init lead to Answer, which closes the page and then runs the chosen callback.
 * Warn is Open with the two answers exchanged and the warning look switched on. As there is one
 * page and one asked, a second Open replaces the first question without calling it back.
 */
#include "game/interface/framework/UIBtnsConfirmTips.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sight.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIBtnsConfirmTips)

void UIBtnsConfirmTips::Init() {
    auto listen = [this](const char* path, auto operation) {
        SceneObject* child = Object().FindChild(path);
        if (auto* button = child ? child->GetComponent<Button>() : nullptr) button->Clicked.Add(this, operation);
    };
    listen("OK/abandonbg", &UIBtnsConfirmTips::OnOKClicked);
    listen("Cancel/abandonbg", &UIBtnsConfirmTips::OnCancelClicked);
    listen("Mask", &UIBtnsConfirmTips::Close);
}

void UIBtnsConfirmTips::Open(Question question) {
    // Taken before ShowPage, which would put the dialog itself into the list. ShowPage also sets
    // the order to 290, so raising it has to come afterwards: over a page at 300 it becomes 301,
    // over one at 100 it stays 290.
    std::vector<UIPage*> below = UIController::DisplayedPages();
    UIController::ShowPage<UIBtnsConfirmTips>();
    auto* page = UIController::GetPage<UIBtnsConfirmTips>();
    if (!page) return;
    // Some pages lie higher than a dialog usually does, and may ask as well.
    if (Engine::Canvas* canvas = page->Canvas();
        canvas && !below.empty() && below.back() != page && below.back()->Canvas())
        canvas->SetOrder(std::max(page->SortingOrder(), below.back()->Canvas()->Order() + 1));
    auto orUsual = [](const std::string& text, const char* textId) {
        return text.empty() ? LanguageTable::Get(textId) : text;
    };
    page->SetLabel("SpoilsOfWarBG/TitlBG/TitlTipsText", orUsual(question.title, "ui_CommonTitle_Note"));
    page->SetWarning(false);
    page->SetLabel("SpoilsOfWarBG/Des", question.description);
    page->SetLabel("SpoilsOfWarBG/Warning/Text", question.description);
    page->SetLabel("OK/Text", orUsual(question.okText, "ui_Button_OK"));
    page->SetLabel("Cancel/Text", orUsual(question.cancelText, "WorkShop-Cancel"));
    if (SceneObject* mask = page->Object().FindChild("Mask"))
        mask->GetComponent<Button>()->SetInteractable(question.closesBeside);
    // Comes last, because the move empties the question that the lines above still read.
    page->asked = std::move(question);
}

void UIBtnsConfirmTips::Warn(Question question) {
    // Has to be filled in before the swaps, which carry this text over to the OK button.
    if (question.cancelText.empty()) question.cancelText = LanguageTable::Get("label_keep");
    // From here on OK runs the caller's onCancel, and Cancel runs onConfirm.
    std::swap(question.onConfirm, question.onCancel);
    std::swap(question.okText, question.cancelText);
    Open(std::move(question));
    auto* page = UIController::GetPage<UIBtnsConfirmTips>();
    if (!page) return;
    // Has to follow Open, which switches the warning look off.
    page->SetWarning(true);
    Sight::ForgetUntilPause(page->Object());  // whoever taps on must not lose it
}

void UIBtnsConfirmTips::SetWarning(bool isWarning) {
    for (const char* usual : {"SpoilsOfWarBG/Des", "Cancel/abandonbg/B"})
        if (SceneObject* part = Object().FindChild(usual)) part->SetActive(!isWarning);
    for (const char* warning : {"SpoilsOfWarBG/Warning", "Cancel/abandonbg/X", "OK/abandonbg/B"})
        if (SceneObject* part = Object().FindChild(warning)) part->SetActive(isWarning);
}

void UIBtnsConfirmTips::Close() {
    asked = {};
    UIController::HidePage<UIBtnsConfirmTips>();
}

// UIController::Show switches the object on again the next time.
void UIBtnsConfirmTips::PlayHideAnimation() { Object().SetActive(false); }

void UIBtnsConfirmTips::OnOKClicked() { Answer(asked.onConfirm); }
void UIBtnsConfirmTips::OnCancelClicked() { Answer(asked.onCancel); }

void UIBtnsConfirmTips::Answer(const std::function<void()>& action) {
    // The copy is needed: action refers into asked, which Close empties.
    std::function<void()> remembered = action;
    Close();
    if (remembered) remembered();
}

void UIBtnsConfirmTips::SetLabel(std::string_view path, const std::string& text) {
    SceneObject* child = Object().FindChild(path);
    if (auto* label = child ? child->GetComponent<Label>() : nullptr) label->SetText(text);
}

}
