#pragma once

#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// The player's level, as the one label of a menu that everybody may show and hide.
class UILevelNumberText : public Component {
public:
    static void Show() { SetDisplayed(true); }
    static void Hide() { SetDisplayed(false); }
    static bool IsDisplayed() { return instance && instance->Label().IsEnabled(); }

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }

private:
    static void SetDisplayed(bool isDisplayed);
    Engine::Label& Label() const { return *GetComponent<Engine::Label>(); }
    void Refresh();

    static inline Ref<UILevelNumberText> instance;
    BOOST_DESCRIBE_CLASS(UILevelNumberText, (Component), (), (), ())
};

}
