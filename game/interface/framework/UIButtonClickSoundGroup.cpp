#include "game/interface/framework/UIButtonClickSoundGroup.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIButtonClickSoundGroup)

void UIButtonClickSoundGroup::RefreshBindings() {
    OnDisabled();
    for (Button* button : GetComponentsInChildren<Button>(Include::Inactive))
        button->Clicked.Add(this, &UIButtonClickSoundGroup::PlayButtonSound);
}

void UIButtonClickSoundGroup::OnDisabled() {
    for (Button* button : GetComponentsInChildren<Button>(Include::Inactive))
        button->Clicked.Remove(this, &UIButtonClickSoundGroup::PlayButtonSound);
}

void UIButtonClickSoundGroup::PlayButtonSound() { AudioController::PlayButtonSound(); }

}
