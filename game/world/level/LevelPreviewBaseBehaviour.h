/*
 * Gives the level strip one interface for markers with different looks. The caller puts a marker
 * into one of three states, and the concrete type decides what that changes: the default one
 * switches images, the others change nothing.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// A level's marker on the menu's level strip.
class LevelPreviewBaseBehaviour : public Component {
public:
    virtual void Init() = 0;
    // A marker may ignore animate, and all those below do.
    virtual void Activate(bool animate) = 0;  // the level to play next
    virtual void Lock() = 0;
    virtual void Complete() = 0;
    BOOST_DESCRIBE_CLASS(LevelPreviewBaseBehaviour, (Component), (), (), ())
};

class LevelPreviewDefaultBehaviour : public LevelPreviewBaseBehaviour {
public:
    void Init() override {}
    void Activate(bool animate) override;
    void Lock() override;
    void Complete() override;

private:
    // The states map to two flags: active is open and selected, complete is open only, locked is
    // neither.
    void Show(bool isOpen, bool isSelected);

    Ref<Image> circleDefaultImage, circleLockedImage, selectedImage;
    BOOST_DESCRIBE_CLASS(LevelPreviewDefaultBehaviour, (LevelPreviewBaseBehaviour), (), (),
                         (circleDefaultImage, circleLockedImage, selectedImage))
};

// Markers whose authored look stands for every state.
class LevelPreviewSimpleBehaviour : public LevelPreviewBaseBehaviour {
public:
    void Init() override {}
    void Activate(bool) override {}
    void Lock() override {}
    void Complete() override {}
    BOOST_DESCRIBE_CLASS(LevelPreviewSimpleBehaviour, (LevelPreviewBaseBehaviour), (), (), ())
};
// Takes over the empty overrides, so a boss marker also keeps its authored look in every state.
class LevelPreviewBossBehaviour : public LevelPreviewSimpleBehaviour {
    BOOST_DESCRIBE_CLASS(LevelPreviewBossBehaviour, (LevelPreviewSimpleBehaviour), (), (), ())
};

}
