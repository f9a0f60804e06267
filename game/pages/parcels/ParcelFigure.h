#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

// The parcel that is being opened: it drops in, hops when it is tapped and bursts open. A new movement ends the last.
class ParcelFigure : public Engine::Component {
public:
    void FallIn(Engine::Sprite* newClosedPicture, Engine::Sprite* newOpenPicture);
    void BurstOpen() { Move(Burst()); }
    void Hop();  // open

    void OnCreated() override;

private:
    struct Pose {
        float width = 1, height = 1, degrees = 0, lift = 0;
    };
    void Show(const Pose& pose);
    void Move(Engine::Routine movement);
    // Smoothly from one pose to the next.
    Engine::Routine Change(float seconds, Pose from, Pose to, float (*ease)(float));
    Engine::Routine Fall();
    Engine::Routine HopOnce();
    Engine::Routine Burst();

    Engine::Ref<Engine::Image> image;
    Engine::Ref<Engine::Sprite> openPicture;
    Engine::Vector2 restPosition;
    Engine::RoutineHandle moving;
    BOOST_DESCRIBE_CLASS(ParcelFigure, (Engine::Component), (), (), (image))
};

}
