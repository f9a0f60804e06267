#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

class PedestalBehavior;

// The root of the scene "Menu", which has the lobby and no level, and so is there at once. A run that is started there
// begins in the game scene.
class MainMenuController : public Component {
public:
    // Plays on from another level of the campaign.
    static void LoadLevel(int worldIndex, int levelIndex);

    void OnCreated() override;
    void OnDestroyed() override;

private:
    static void ShowMenu();

    Ref<PedestalBehavior> pedestalBehavior;  // where the character stands, if the menu shows him
    BOOST_DESCRIBE_CLASS(MainMenuController, (Component), (), (), (pedestalBehavior))
};

}
