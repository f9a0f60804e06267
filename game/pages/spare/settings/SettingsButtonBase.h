#pragma once

#include <boost/describe/enum.hpp>
#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

BOOST_DESCRIBE_ENUM(AudioType, Music, Sound)

// A button of the settings page. It sits on the button's object and needs nobody to set it up.
class SettingsButtonBase : public Component {
public:
    void OnCreated() override;

private:
    virtual void OnClick() = 0;
    BOOST_DESCRIBE_CLASS(SettingsButtonBase, (Component), (), (), ())
};

// Opens a page of the web.
class SettingsLinkButton : public SettingsButtonBase {
private:
    void OnClick() override;

    std::string url;
    BOOST_DESCRIBE_CLASS(SettingsLinkButton, (SettingsButtonBase), (), (), (url))
};

// Base of those that are on or off and show it by their picture.
class SettingsToggleButton : public SettingsButtonBase {
public:
    void OnEnabled() override { Redraw(); }

protected:
    void Redraw();

private:
    virtual bool IsOn() const = 0;

    Ref<Image> imageRef;
    Ref<Sprite> activeSprite, disableSprite;
    BOOST_DESCRIBE_CLASS(SettingsToggleButton, (SettingsButtonBase), (), (), (imageRef, activeSprite, disableSprite))
};

// Music, sounds, or both. Switched on again they are at full volume.
class SettingsSoundToggleButton : public SettingsToggleButton {
public:
    void OnCreated() override;

private:
    void OnClick() override;
    bool IsOn() const override;
    std::vector<AudioType> Types() const;

    bool universal = false;
    AudioType type = AudioType::Music;
    BOOST_DESCRIBE_CLASS(SettingsSoundToggleButton, (SettingsToggleButton), (), (), (universal, type))
};

class SettingsHapticToggleButton : public SettingsToggleButton {
public:
    void OnCreated() override;

private:
    void OnClick() override;
    bool IsOn() const override;
    BOOST_DESCRIBE_CLASS(SettingsHapticToggleButton, (SettingsToggleButton), (), (), ())
};

}
