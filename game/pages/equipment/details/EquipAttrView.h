#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/rules/inventory/TermEntry.h"

namespace Tolvane {

// A place for one bonus of a piece of gear, filled or empty.
class EquipAttrView : public Engine::Component {
public:
    void Refresh(const TermEntry& term);
    // Without a text of its own it says that there is nothing yet.
    void SetEmpty(const std::string& placeholderText = "");

private:
    Engine::Ref<Engine::SceneObject> attrRoot, emptyRoot;
    Engine::Ref<Engine::Image> iconImage;
    Engine::Ref<Engine::Label> statisticsText, countText, emptyPlaceholderText;
    BOOST_DESCRIBE_CLASS(EquipAttrView, (Engine::Component), (), (),
                         (attrRoot, emptyRoot, iconImage, statisticsText, countText, emptyPlaceholderText))
};

}
