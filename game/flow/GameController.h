#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class AudioClip;
}

namespace Tolvane {

using namespace Engine;

// The root of the game scene, which holds the menu and the running level. It brings everything up in order when the
// scene begins, ends and continues runs, and takes everything down again. Every way back to the menu loads the scene
// anew.
class GameController : public Component {
public:
    static GameController* Instance() { return instance.Get(); }
    static bool IsGameActive();

    // How a run ends.
    static void LevelComplete(int experience);
    static void OnLevelExit();
    static void OnFailPanelClosed();
    static void OnLevelFailded();
    // The victory page has been closed.
    static void OnLevelCompleteClosed();

    // Keys for developers: as if the level had been won, or the one before.
    static void NextLevelDev();
    static void PrevLevelDev();

    // The given tune, else the menu's.
    static void PlayCustomMusic(AudioClip* music = nullptr);

    // What every scene with a menu needs, on its root.
    static void StartControllers(Component& root);
    static void StartPages(Component& root);

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void ListenToRuns();
    Routine TellAboutSaves();
    static void ChooseControls();

    static inline Ref<GameController> instance;
    BOOST_DESCRIBE_CLASS(GameController, (Component), (), (), ())
};

}
