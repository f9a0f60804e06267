#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/rules/inventory/TermEntry.h"

namespace Tolvane {

using namespace Engine;

// A place for one bonus of a piece of gear, filled or empty.
class EquipAttrView : public Component {
public:
    void Refresh(const TermEntry& term);
    // Without a text of its own it says that there is nothing yet.
    void SetEmpty(const std::string& placeholderText = "");

private:
    Ref<SceneObject> attrRoot, emptyRoot;
    Ref<Image> iconImage;
    Ref<Label> statisticsText, countText, emptyPlaceholderText;
    BOOST_DESCRIBE_CLASS(EquipAttrView, (Component), (), (),
                         (attrRoot, emptyRoot, iconImage, statisticsText, countText, emptyPlaceholderText))
};

}
