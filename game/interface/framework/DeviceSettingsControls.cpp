#include "game/interface/framework/DeviceSettingsControls.h"

#include "engine/core/Numbers.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "game/services/DeviceSettings.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DeviceSettingsControls)

void DeviceSettingsControls::OnCreated() {
    sound = FindVolume("Sound", "SoundValueText");
    music = FindVolume("Music", "MusicValueText");
    sound.slider->Changed.Add(this, &DeviceSettingsControls::OnSoundMoved);
    music.slider->Changed.Add(this, &DeviceSettingsControls::OnMusicMoved);
    SceneObject &hd = *Object().FindDeep("HD"), &touch = *Object().FindDeep("Touch");
    hd.GetComponentInChildren<Button>(Include::Inactive)->Clicked.Add(this, &DeviceSettingsControls::OnHdClicked);
    touch.GetComponentInChildren<Button>(Include::Inactive)->Clicked.Add(this, &DeviceSettingsControls::OnTouchClicked);
    hdCheck = hd.FindDeep("check");
    touchCheck = touch.FindDeep("check");
    AudioController::VolumeChanged.Add(this, &DeviceSettingsControls::ShowVolume);
    GraphicsQualitySettings::Changed.Add(this, [this](bool) { ShowSwitches(); });
}

void DeviceSettingsControls::OnEnabled() {
    for (AudioType type : {AudioType::Sound, AudioType::Music}) ShowVolume(type, AudioController::GetVolume(type));
    ShowSwitches();
}

DeviceSettingsControls::VolumeField DeviceSettingsControls::FindVolume(std::string_view name,
                                                                       std::string_view valueName) const {
    const SceneObject& field = *Object().FindDeep(name);
    return {field.FindDeep("Sildebar")->GetComponent<Slider>(), field.FindDeep(valueName)->GetComponent<Label>()};
}

void DeviceSettingsControls::ShowVolume(AudioType type, float volume) {
    const VolumeField& field = type == AudioType::Sound ? sound : music;
    field.slider->SetValueSilently(volume);
    field.value->SetText(Numbers::Print(Clamp01(volume), 2, 2));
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
    ShowSwitches();
}

}
