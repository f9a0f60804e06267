/*
 * Formats a gained amount through the "ui-reward-plus" language entry and puts it on the label.
 */
#include "game/pages/results/ResourceCardPanel.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

ENGINE_COMPONENT(ResourceCardPanel)

void ResourceCardPanel::Init(int amount) { countText->SetText(LanguageTable::Format("ui-reward-plus", amount)); }

}
