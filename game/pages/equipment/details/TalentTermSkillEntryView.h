#pragma once

#include "engine/ui/text/Label.h"
#include "game/interface/cards/ImageSwitcher.h"
#include "game/rules/inventory/TermEntry.h"

namespace Tolvane {

using namespace Engine;

// A talent of a piece of gear: its name, what it does, and its grade as the ground.
class TalentTermSkillEntryView : public Component {
public:
    // Whatever is no talent leaves the entry empty.
    void Refresh(TermEntry term);
    void Clear();

private:
    Ref<Image> iconImage;
    Ref<Label> nameText, describeText;
    Ref<ImageSwitcher> qualityBackgroundSwitcher;
    BOOST_DESCRIBE_CLASS(TalentTermSkillEntryView, (Component), (), (),
                         (iconImage, nameText, describeText, qualityBackgroundSwitcher))
};

}
