#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// The parcel that is being opened: it drops in, hops when it is tapped and bursts open. A new movement ends the last.
class ParcelFigure : public Component {
public:
    void FallIn(Sprite* newClosedPicture, Sprite* newOpenPicture);
    void BurstOpen() { Move(Burst()); }
    void Hop();  // open

    void OnCreated() override;

private:
    struct Pose {
        float width = 1, height = 1, degrees = 0, lift = 0;
    };
    void Show(const Pose& pose);
    void Move(Routine movement);
    // Smoothly from one pose to the next.
    Routine Change(float seconds, Pose from, Pose to, float (*ease)(float));
    Routine Fall();
    Routine HopOnce();
    Routine Burst();

    Ref<Image> image;
    Ref<Sprite> openPicture;
    Vector2 restPosition;
    RoutineHandle moving;
    BOOST_DESCRIBE_CLASS(ParcelFigure, (Component), (), (), (image))
};

}
