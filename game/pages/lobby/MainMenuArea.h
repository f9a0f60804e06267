#pragma once

#include "engine/scene/Component.h"
#include "game/pages/start/MainMenuFlowService.h"

namespace Tolvane {

using namespace Engine;

class UIMainMenu;

// A part of the lobby with a job of its own: the top bar, the task, the parcels. The page finds every area below it and
// tells it what happens, so an area knows the page, never another area.
class MainMenuArea : public Component {
public:
    // Once, before the lobby is first shown: find the children, listen to the buttons.
    virtual void Init(UIMainMenu& page) { menu = &page; }

    virtual void OnMenuShown() {}
    virtual void OnMenuHidden() {}
    // The player is back from another tab, whose page has slid away.
    virtual void OnMainTabOpened() {}
    // The player's numbers may be others: at every show, and whenever somebody calls UIMainMenu::RefreshDisplayValues.
    // Only a show is animated: what was gained since the last one may fly in.
    virtual void RefreshDisplay(const MainMenuDisplayState&, bool /*isAnimated*/) {}

    // Something of this area lies over the lobby: settings, a parcel being opened.
    virtual bool CoversMenu() const { return false; }

protected:
    UIMainMenu& Menu() const { return *menu; }

private:
    Ref<UIMainMenu> menu;
    BOOST_DESCRIBE_CLASS(MainMenuArea, (Component), (), (), ())
};

}
