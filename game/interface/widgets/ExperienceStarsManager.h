#pragma once

#include <functional>
#include <memory>

#include "game/interface/widgets/ExperienceStarsFlightData.h"
#include "game/interface/widgets/particles/UIParticleTrail.h"

namespace Tolvane {

using namespace Engine;

// Lets stars fly to the middle of its object, which lies where the bar's star is.
class ExperienceStarsManager : public Component {
public:
    static constexpr int MostStars = 10;

    void Init(std::function<void()> newOnStarHitted);
    // From a point of the screen, given in fractions. Calls back when the last star has arrived.
    void PlayXpGainedAnimation(int starsAmount, Vector2 screenView, std::function<void()> newOnComplete);

    void OnDisabled() override;

private:
    struct Way {
        Vector2 start, middle, key1, key2;
        float firstSeconds = 0, secondSeconds = 0;
    };
    Way ChooseWay(Vector2 start) const;
    Routine Fly(RectTransform& star, UIParticleTrail& trail, Way way);

    Ref<ExperienceStarsFlightData> starsData;
    Ref<SceneObject> starTemplate, trailTemplate, particleTemplate;
    std::unique_ptr<Pool> starPool, trailPool;
    std::shared_ptr<Pool> particlePool;
    std::function<void()> onStarHitted, onComplete;
    int flying = 0;
    BOOST_DESCRIBE_CLASS(ExperienceStarsManager, (Component), (), (),
                         (starsData, starTemplate, trailTemplate, particleTemplate))
};

}
