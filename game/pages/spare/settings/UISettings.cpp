/*
 * Fits the settings panel to its active elements each time before the pop-up opens. The close
 * button and the background lead to the same handler, which hides the page through UIController.
 */
#include "game/pages/spare/settings/UISettings.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(SettingsElementsGroup)
ENGINE_COMPONENT(UISettings)
ENGINE_COMPONENT(SettingsPanelButton)

bool SettingsElementsGroup::IsGroupActive() const {
    // Asks for the children's own flags, so a group that was switched off can still find an active
    // child and come back.
    return std::ranges::any_of(Object().Children(), &SceneObject::IsActiveSelf);
}

void UISettings::Init() {
    closeButton->Clicked.Add(this, &UISettings::OnCloseButtonClicked);
    background->Clicked.Add(this, &UISettings::OnCloseButtonClicked);
}

void UISettings::PlayShowAnimation() {
    FitPanel();
    popUp->Open();
}

void UISettings::FitPanel() {
    float height = contentRectTransform->Height();
    for (SceneObject* element : contentRectTransform->Object().Children()) {
        auto* group = element->GetComponent<SettingsElementsGroup>();
        // Has to be settled before the height is added. Content 40 high with active elements of
        // 100 and 60 makes a panel of 200.
        if (group) element->SetActive(group->IsGroupActive());
        if (element->IsActiveSelf()) height += RectTransform::Of(*element)->Height();
    }
    panelRectTransform->SetHeight(height);
}

void UISettings::OnCloseButtonClicked() { UIController::HidePage<UISettings>(); }

void SettingsPanelButton::OnCreated() {
    GetComponent<Button>()->Clicked.Add(this, [] { UIController::ShowPage<UISettings>(); });
}

}
