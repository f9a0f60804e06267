#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Asset.h"
#include "game/services/Duo.h"

namespace Tolvane {

using namespace Engine;

// How stars of experience fly: first outwards, then along a curve to the bar. Ranges give another value for each star.
class ExperienceStarsFlightData : public SettingsAsset {
public:
    Curve pathCurve1 = Curve::Line(0, 0, 1, 1), starsScale1 = Curve::Line(0, 0, 1, 1);
    DuoFloat firstStageDistance{150, 250};
    DuoFloat firstStageDuration{0.3f, 0.4f};
    Curve pathCurve2 = Curve::Line(0, 0, 1, 1), starsScale2 = Curve::Line(0, 1, 1, 1);
    DuoFloat key1{300, 400};  // the curve leaves in the star's direction, so far from its start
    DuoVector3 key2;          // and arrives by way of this point, counted from the end
    DuoFloat secondStageDuration{0.5f, 0.7f};
    BOOST_DESCRIBE_CLASS(ExperienceStarsFlightData, (SettingsAsset),
                         (pathCurve1, starsScale1, firstStageDistance, firstStageDuration, pathCurve2, starsScale2,
                          key1, key2, secondStageDuration),
                         (), ())
};

}
