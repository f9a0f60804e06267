/*
 * Ties the volume sliders and the switches for picture quality and touch to the device's settings.
 * Clicks change a setting first, and the check marks are then drawn from what the settings say.
 */
#include "game/interface/framework/DeviceSettingsControls.h"

#include "engine/core/Numbers.h"
#include "engine/scene/ComponentType.h"
#include "game/services/DeviceSettings.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DeviceSettingsControls)

void DeviceSettingsControls::OnCreated() {
    sound.slider->Changed.Add(this, &DeviceSettingsControls::OnSoundMoved);
    music.slider->Changed.Add(this, &DeviceSettingsControls::OnMusicMoved);
    hdSwitch->Clicked.Add(this, &DeviceSettingsControls::OnHdClicked);
    touchSwitch->Clicked.Add(this, &DeviceSettingsControls::OnTouchClicked);
    AudioController::VolumeChanged.Add(this, &DeviceSettingsControls::ShowVolume);
    GraphicsQualitySettings::Changed.Add(this, [this](bool) { ShowSwitches(); });
}

void DeviceSettingsControls::OnEnabled() {
    // The events tell only of changes, so the present values are fetched whenever the controls
    // appear.
    for (AudioType type : {AudioType::Sound, AudioType::Music}) ShowVolume(type, AudioController::GetVolume(type));
    ShowSwitches();
}

void DeviceSettingsControls::ShowVolume(AudioType type, float volume) {
    const VolumeField& field = type == AudioType::Sound ? sound : music;
    // Silent, else showing a volume would count as a move of the slider.
    field.slider->SetValueSilently(volume);
    // A volume of 0.5 reads 50%, and one above 1 still reads 100%.
    field.value->SetText(fmt::format("{}%", Numbers::ToInteger(Clamp01(volume) * 100)));
}

void DeviceSettingsControls::ShowSwitches() {
    hdCheck->SetActive(GraphicsQualitySettings::IsHighQuality());
    touchCheck->SetActive(TouchHapticSettings::IsEnabled());
}

void DeviceSettingsControls::OnHdClicked() {
    GraphicsQualitySettings::Toggle();
    ShowSwitches();
}

void DeviceSettingsControls::OnTouchClicked() {
    TouchHapticSettings::Toggle();
    // OnCreated listens to no event of the touch setting, so its check mark depends on this call.
    ShowSwitches();
}

}
