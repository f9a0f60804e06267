/*
 * Connects the buttons of the settings with the services behind them. The base hooks up the click
 * once, and each kind supplies its own OnClick. Toggles don't redraw in their click: they wait for
 * the service's change event, so the picture also follows changes made elsewhere.
 */
#include "game/pages/spare/settings/SettingsButtonBase.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/scene/ComponentType.h"
#include "game/services/DeviceSettings.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(SettingsLinkButton)
ENGINE_COMPONENT(SettingsSoundToggleButton)
ENGINE_COMPONENT(SettingsHapticToggleButton)

void SettingsButtonBase::OnCreated() {
    if (auto* button = GetComponent<Button>()) button->Clicked.Add(this, [this] { OnClick(); });
}

void SettingsLinkButton::OnClick() { Device::OpenAddress(url); }

void SettingsToggleButton::Redraw() { imageRef->SetSprite((IsOn() ? activeSprite : disableSprite).Get()); }

void SettingsSoundToggleButton::OnCreated() {
    // The base call hooks up the click; without it the button would only follow the volume.
    SettingsToggleButton::OnCreated();
    AudioController::VolumeChanged.Add(this, [this](AudioType, float) { Redraw(); });
}

std::vector<AudioType> SettingsSoundToggleButton::Types() const {
    if (universal) return {AudioType::Music, AudioType::Sound};
    return {type};
}

bool SettingsSoundToggleButton::IsOn() const {
    return std::ranges::any_of(Types(), &AudioController::IsAudioTypeActive);
}

void SettingsSoundToggleButton::OnClick() {
    // Chosen once before the loop, as the first SetVolume may change what IsOn says. If music is
    // on and sound is off, a universal button counts as on, and a click silences both.
    float volume = IsOn() ? 0 : 1;
    for (AudioType changed : Types()) AudioController::SetVolume(changed, volume);
}

void SettingsHapticToggleButton::OnCreated() {
    SettingsToggleButton::OnCreated();
    TouchHapticSettings::Changed.Add(this, [this](bool) { Redraw(); });
}

bool SettingsHapticToggleButton::IsOn() const { return TouchHapticSettings::IsEnabled(); }
void SettingsHapticToggleButton::OnClick() { TouchHapticSettings::Toggle(); }

}
