#pragma once

#include "engine/ui/text/Label.h"
#include "game/interface/cards/ImageSwitcher.h"
#include "game/rules/inventory/TermEntry.h"

namespace Tolvane {

// A talent of a piece of gear: its name, what it does, and its grade as the ground.
class TalentTermSkillEntryView : public Engine::Component {
public:
    void Refresh(const TermEntry& term);

private:
    Engine::Ref<Engine::Image> iconImage;
    Engine::Ref<Engine::Label> nameText, describeText;
    Engine::Ref<ImageSwitcher> qualityBackgroundSwitcher;
    BOOST_DESCRIBE_CLASS(TalentTermSkillEntryView, (Engine::Component), (), (),
                         (iconImage, nameText, describeText, qualityBackgroundSwitcher))
};

}
