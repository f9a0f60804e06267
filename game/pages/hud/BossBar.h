#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;

// Name and health of the boss, in the place of title and counters. It comes with a bang when he is found. What he has
// just lost stays to be seen for a moment. When he has lost all of it, the bar leaves.
class BossBar : public Component {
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
    Routine PlayIntro();
    float Health() const;  // as a part of the whole
    void ShowFills(float part);
    void Follow();
    Routine CatchUp();
    Routine Leave();

    Ref<Image> icon, background, fill, secondFill;
    Ref<Label> nameText, skillText;

    Stage stage = Stage::Waiting;
    Ref<BaseEnemyBehavior> boss;
    Vector2 iconPlace;
    RoutineHandle intro, catchingUp;
    BOOST_DESCRIBE_CLASS(BossBar, (Component), (), (), (icon, background, fill, secondFill, nameText, skillText))
};

}
