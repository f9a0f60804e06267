#pragma once

#include <optional>
#include <string>

#include "game/services/Pool.h"

namespace Engine {
class RectTransform;
}

namespace Tolvane {

using namespace Engine;

class ITutorial;
class LineNavigationArrowCase;
enum class TutorialID;
class TutorialDialogBoxBehaviour;
class TutorialLabelBehaviour;

// Hands out whatever explains the game to the player: speech bubbles, labels over heads, arrows on the ground. All of
// them are gone with the scene. Every answer may be empty.
//
//     if (auto* bubble = TutorialController::CreateTutorialDialogBox("Hm?", enemy.Object(), {0, 2.4f, 0})) ...
class TutorialController : public Component {
public:
    // Bubbles lie in front of the page that the target belongs to; targets in the room have theirs on the page of the
    // level, so there are none without it.
    static TutorialDialogBoxBehaviour* CreateTutorialDialogBox(const std::string& text, SceneObject& target,
                                                               Vector3 offset = {});
    static TutorialDialogBoxBehaviour* CreateTutorialDialogBoxLocalized(const std::string& textId,
                                                                        const std::string& fallback,
                                                                        SceneObject& target, Vector3 offset = {});
    // Says what is written in the bubble's template.
    static TutorialDialogBoxBehaviour* CreateTutorialDialogBoxWithTemplateLocalization(SceneObject& target,
                                                                                       Vector3 offset = {});

    static TutorialLabelBehaviour* CreateTutorialLabel(const std::string& text, SceneObject& parent, Vector3 offset);
    static TutorialLabelBehaviour* CreateTutorialLabelLocalized(const std::string& textId, const std::string& fallback,
                                                                SceneObject& parent, Vector3 offset);
    static LineNavigationArrowCase* RegisterLineArrow(SceneObject& start, Vector3 target);

    // Lessons that lie in the scene. One that is asked for is ready; empty when there is none with this number.
    static ITutorial* GetTutorial(TutorialID id);
    static void ActivateTutorial(ITutorial& tutorial);
    static void RegisterTutorial(ITutorial* tutorial);
    static void RemoveTutorial(ITutorial* tutorial);

    // What a bubble for this target has to lie on.
    static RectTransform* ResolveTutorialOverlayRoot(const SceneObject& target);

    // The page of a running level hands over the layer for what points at things in the room, as long as it is shown.
    static void SetRoomLayer(SceneObject* layer) { roomLayer = layer; }

    void OnCreated() override;
    void OnDestroyed() override;

private:
    static TutorialDialogBoxBehaviour* TakeDialogBox(const SceneObject& target);
    static TutorialLabelBehaviour* TakeLabel();

    Ref<SceneObject> dialogBoxTemplate, labelTemplate, lineArrowTemplate;
    std::optional<Pool> dialogBoxPool, labelPool, lineArrowPool;

    static inline Ref<TutorialController> tutorialController;
    static inline std::vector<ITutorial*> registeredTutorials;
    static inline Ref<SceneObject> roomLayer;
    BOOST_DESCRIBE_CLASS(TutorialController, (Component), (), (), (dialogBoxTemplate, labelTemplate, lineArrowTemplate))
};

}
