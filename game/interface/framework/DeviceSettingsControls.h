#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/text/Label.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

// The volumes, the picture's quality and the buzz, as the player sets them in the menu and in a pause. It follows
// changes from elsewhere.
class DeviceSettingsControls : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;

private:
    struct VolumeField {
        Ref<Slider> slider;
        Ref<Label> value;
        BOOST_DESCRIBE_CLASS(VolumeField, (), (slider, value), (), ())
    };
    void ShowVolume(AudioType type, float volume);
    void ShowSwitches();

    void OnSoundMoved(float volume) { AudioController::SetVolume(AudioType::Sound, volume); }
    void OnMusicMoved(float volume) { AudioController::SetVolume(AudioType::Music, volume); }
    void OnHdClicked();
    void OnTouchClicked();

    VolumeField sound, music;
    Ref<Button> hdSwitch, touchSwitch;
    Ref<SceneObject> hdCheck, touchCheck;
    BOOST_DESCRIBE_CLASS(DeviceSettingsControls, (Component), (), (),
                         (sound, music, hdSwitch, touchSwitch, hdCheck, touchCheck))
};

}
