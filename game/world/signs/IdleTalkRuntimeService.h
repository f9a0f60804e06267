#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/rules/tables/IdleTalkTable.h"

namespace Tolvane {

using namespace Engine;

class TutorialDialogBoxBehaviour;

// In about half of the rooms somebody says a few words after a while: the hero, or an enemy whom the player can see.
// Nobody speaks twice in a room.
class IdleTalkRuntimeService : public Component {
public:
    static void OnRoomStarted();
    static void StopRoom();

    // Short lines for a bubble: eight words each, or ten signs where a language has no blanks.
    static std::string WrapTalkText(std::string_view text);

private:
    struct Speaker {
        SceneObject* object = nullptr;
        IdleTalkRole role{};
    };
    struct Bubble {
        Ref<TutorialDialogBoxBehaviour> box;
        float endTime;  // then it may say something for somebody else
    };
    Routine Talk();
    void Say();
    Speaker PickSpeaker() const;
    std::vector<SceneObject*> FindTalkativeEnemies(const SceneObject& hero) const;
    bool HasSpoken(const SceneObject& object) const;
    void BeQuiet();

    std::vector<Ref<SceneObject>> roomTalkedSpeakers;
    std::vector<Bubble> bubbles;
    BOOST_DESCRIBE_CLASS(IdleTalkRuntimeService, (Component), (), (), ())
};

}
