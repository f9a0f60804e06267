#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// A button at the side of a menu that opens a page, and moves up and down while something can be done there. The page
// that has such buttons sets them up once and tells them when it opens and closes.
class MenuPanelButton : public Component {
public:
    void Init();
    bool IsActive() const { return isActive; }
    virtual bool IsHighlightRequired() const = 0;

    void OnWindowOpened();
    void OnWindowClosed();

    // Greyed out it can't be pressed and says nothing.
    void Disable();
    void Activate();

protected:
    virtual void OpenPage() = 0;

private:
    void OnButtonClicked();
    Routine Highlight();

    Ref<Button> button;
    Ref<Image> tabImage;
    Color defaultColor, notificationColor, disabledColor;
    Ref<SceneObject> notificationObject;
    Ref<CanvasGroup> canvasGroup;

    Vector2 defaultAnchoredPosition;
    bool isActive = false;
    RoutineHandle movement;
    BOOST_DESCRIBE_CLASS(MenuPanelButton, (Component), (), (),
                         (button, tabImage, defaultColor, notificationColor, disabledColor, notificationObject,
                          canvasGroup))
};

class MenuStoreButton : public MenuPanelButton {
public:
    bool IsHighlightRequired() const override { return false; }  // nothing in the store is free

private:
    void OpenPage() override;
    BOOST_DESCRIBE_CLASS(MenuStoreButton, (MenuPanelButton), (), (), ())
};

class MenuCharacterButton : public MenuPanelButton {
public:
    bool IsHighlightRequired() const override;

private:
    void OpenPage() override;
    BOOST_DESCRIBE_CLASS(MenuCharacterButton, (MenuPanelButton), (), (), ())
};

class MenuWeaponButton : public MenuPanelButton {
public:
    bool IsHighlightRequired() const override;

private:
    void OpenPage() override;
    BOOST_DESCRIBE_CLASS(MenuWeaponButton, (MenuPanelButton), (), (), ())
};

}
