#pragma once

#include <string>
#include <vector>

#include "engine/ui/text/Label.h"
#include "game/interface/cards/ImageSwitcher.h"

namespace Tolvane {

using namespace Engine;

struct ChestInfoTableRow;

// Something that a parcel may hold.
struct PreviewRewardItem {
    std::string name{};  // may be missing
    std::string icon{};
    int quality = 1;
    std::string count{};
    std::string level{};
    int stars = 0;

    // As the parcel's row lists them; what is written wrong is left out. Special are those that are always in it, and a
    // rare weapon with its odds.
    static std::vector<PreviewRewardItem> Random(const ChestInfoTableRow& info);
    static std::vector<PreviewRewardItem> Special(const ChestInfoTableRow& info);
};

// The card of one of them.
class ChestPreviewCard : public Component {
public:
    void Show(const PreviewRewardItem& item);

private:
    Ref<ImageSwitcher> face, mark;
    Ref<Image> icon;
    Ref<Label> nameText, countText, levelText;
    Ref<SceneObject> foot, starList;
    BOOST_DESCRIBE_CLASS(ChestPreviewCard, (Component), (), (),
                         (face, mark, icon, nameText, countText, levelText, foot, starList))
};

}
