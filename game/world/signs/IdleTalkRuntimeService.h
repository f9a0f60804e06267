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
        Ref<SceneObject> object;
        IdleTalkRole role{};
        bool HasFallen() const;
    };
    Routine Talk();
    void Say();
    Routine HideOnceRead(Ref<TutorialDialogBoxBehaviour> bubble, Speaker speaker);
    Speaker PickSpeaker() const;
    std::vector<SceneObject*> FindTalkativeEnemies(const SceneObject& hero) const;
    bool HasSpoken(const SceneObject& object) const;
    void BeQuiet();

    std::vector<Ref<SceneObject>> roomTalkedSpeakers;
    std::vector<Ref<TutorialDialogBoxBehaviour>> bubbles;  // of those who speak at this moment
    BOOST_DESCRIBE_CLASS(IdleTalkRuntimeService, (Component), (), (), ())
};

}
