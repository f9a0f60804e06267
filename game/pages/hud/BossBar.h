#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/rules/campaign/EnemyType.h"

namespace Tolvane {

class BaseEnemyBehavior;

// Name and health of the boss, in the place of title and counters. It comes with a bang when he is found. What he has
// just lost stays to be seen for a moment.
class BossBar : public Engine::Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    // As if no boss had been met yet.
    void Reset();

private:
    enum class Stage { Waiting, Intro, Live };

    BaseEnemyBehavior* FindBoss() const;
    void Bind(BaseEnemyBehavior& newBoss);
    void HideParts();
    Engine::Routine PlayIntro();
    float Health() const;  // as a part of the whole
    void ShowFills(float part);
    void Follow();
    Engine::Routine CatchUp(float health);

    Engine::Ref<Engine::Image> icon, background, fill, secondFill;
    Engine::Ref<Engine::Label> nameText, skillText;

    Stage stage = Stage::Waiting;
    Engine::Ref<BaseEnemyBehavior> boss;
    Engine::Vector2 iconPlace;
    Engine::RoutineHandle intro, catchingUp;
    BOOST_DESCRIBE_CLASS(BossBar, (Engine::Component), (), (),
                         (icon, background, fill, secondFill, nameText, skillText))
};

}
