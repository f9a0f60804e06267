#pragma once

#include <optional>
#include <string>

#include "game/services/Pool.h"

namespace Engine {
class RectTransform;
}

namespace Tolvane {

class ITutorial;
class LineNavigationArrowCase;
enum class TutorialID;
class TutorialDialogBoxBehaviour;
class TutorialLabelBehaviour;

// Hands out whatever explains the game to the player: speech bubbles, labels over heads, arrows on the ground. All of
// them are gone with the scene. Every answer may be empty.
//
//     if (auto* bubble = TutorialController::CreateTutorialDialogBox("Hm?", enemy.Object(), {0, 2.4f, 0})) ...
class TutorialController : public Engine::Component {
public:
    // Bubbles lie in front of the page that the target belongs to; targets in the room have theirs on the page of the
    // level, so there are none without it.
    static TutorialDialogBoxBehaviour* CreateTutorialDialogBox(const std::string& text, Engine::SceneObject& target,
                                                               Engine::Vector3 offset = {});
    static TutorialDialogBoxBehaviour* CreateTutorialDialogBoxLocalized(const std::string& textId,
                                                                        const std::string& fallback,
                                                                        Engine::SceneObject& target,
                                                                        Engine::Vector3 offset = {});
    // Says what is written in the bubble's template.
    static TutorialDialogBoxBehaviour* CreateTutorialDialogBoxWithTemplateLocalization(Engine::SceneObject& target,
                                                                                       Engine::Vector3 offset = {});

    static TutorialLabelBehaviour* CreateTutorialLabelLocalized(const std::string& textId, const std::string& fallback,
                                                                Engine::SceneObject& parent, Engine::Vector3 offset);
    static LineNavigationArrowCase* RegisterLineArrow(Engine::SceneObject& start, Engine::Vector3 target);

    // Lessons that lie in the scene. One that is asked for is ready; empty when there is none with this number.
    static ITutorial* GetTutorial(TutorialID id);
    static void ActivateTutorial(ITutorial& tutorial);
    static void RegisterTutorial(ITutorial* tutorial);
    static void RemoveTutorial(ITutorial* tutorial);

    // What a bubble for this target has to lie on.
    static Engine::RectTransform* ResolveTutorialOverlayRoot(const Engine::SceneObject& target);

    // The page of a running level hands over the layer for what points at things in the room, as long as it is shown.
    static void SetRoomLayer(Engine::SceneObject* layer) { roomLayer = layer; }

    void OnCreated() override;
    void OnDestroyed() override;

private:
    static TutorialDialogBoxBehaviour* TakeDialogBox(const Engine::SceneObject& target);

    Engine::Ref<Engine::SceneObject> dialogBoxTemplate, labelTemplate, lineArrowTemplate;
    std::optional<Pool> dialogBoxPool, labelPool, lineArrowPool;

    static inline Engine::Ref<TutorialController> tutorialController;
    static inline std::vector<ITutorial*> registeredTutorials;
    static inline Engine::Ref<Engine::SceneObject> roomLayer;
    BOOST_DESCRIBE_CLASS(TutorialController, (Engine::Component), (), (),
                         (dialogBoxTemplate, labelTemplate, lineArrowTemplate))
};

}
