/*
 * Turns a parcel's table row into a list of what it may hold, and shows one entry of that list on
 * a card. Random and Special cut the packed text columns of the row into fields and copy them into
 * PreviewRewardItem values, which don't depend on the row afterwards. Show then puts one such
 * value on the card, using its quality, picture name and texts as they are. An entry with too few
 * fields is skipped, and a number that can't be read falls back to a default.
 */
#include "game/pages/parcels/ChestPreviewCard.h"

#include "engine/core/Numbers.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/ChestInfoTable.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ChestPreviewCard)

namespace {

// Pictures of items are named after them.
int QualityOf(std::string_view icon) {
    // An icon that isn't a number is looked up as item 0. Without a row the quality is 1, the
    // lowest that Show can turn into an index.
    const ItemTableRow* row = ItemTable::Get(ParseInt(icon).value_or(0));
    return row ? row->Quality : 1;
}

std::string Times(std::string_view count) { return LanguageTable::Format("ui-count-times", count); }

Sprite* FindPicture(const std::string& name) {
    // The first folder that has the picture wins. The empty one comes last, so the name may also
    // be a whole path.
    for (const char* folder : {"Res/ItemIcon/items/", "Res/ItemIcon/", ""})
        if (auto* picture = Resources::Load<Sprite>(folder + name)) return picture;
    return nullptr;
}

}

std::vector<PreviewRewardItem> PreviewRewardItem::Random(const ChestInfoTableRow& info) {
    std::vector<PreviewRewardItem> items;
    // Entries are parted by ';' and their fields by '+': text id of the name, icon, least and
    // most. "x+101+2+5" gives the count "2-5", while "x+101+3+3" gives plain "3".
    for (std::string_view entry : Split(info.ShowRandomItem, ';')) {
        std::vector<std::string_view> fields = Split(entry, '+');
        if (fields.size() < 4) continue;
        std::string least(fields[2]), most(fields[3]);
        items.push_back({.name = LanguageTable::Get(fields[0]),
                         .icon = std::string(fields[1]),
                         .quality = QualityOf(fields[1]),
                         .count = least == most ? least : least + "-" + most});
    }
    return items;
}

std::vector<PreviewRewardItem> PreviewRewardItem::Special(const ChestInfoTableRow& info) {
    std::vector<PreviewRewardItem> items;
    // The fields are item id, level and count. The id serves for the name, the picture and the
    // quality alike.
    if (auto fields = Split(info.ShowMustDropItem, '+'); fields.size() >= 3)
        items.push_back({.name = ItemTable::GetLocalizedNameByItemId(ParseInt(fields[0]).value_or(0)),
                         .icon = std::string(fields[0]),
                         .quality = QualityOf(fields[0]),
                         .count = Times(fields[2]),
                         .level = std::string(fields[1])});
    // Reads the fields 0 to 2 (id, quality, stars) unchecked, so callers must test the size first.
    auto addWeapon = [&items](const std::vector<std::string_view>& fields, std::string name, std::string count) {
        items.push_back({.name = std::move(name),
                         .icon = std::string(fields[0]),
                         .quality = ParseInt(fields[1]).value_or(1),
                         .count = std::move(count),
                         .stars = ParseInt(fields[2]).value_or(0)});
    };
    if (auto fields = Split(info.ShowMustDropWeapon, '+'); fields.size() >= 4)
        addWeapon(fields, LanguageTable::Get("preview_weapon"), Times(fields[3]));
    // The last field holds the odds in hundredths of a percent: 250 is 2.5%.
    if (auto fields = Split(info.ShowRareWeapon, '+'); fields.size() >= 4)
        addWeapon(fields, ItemTable::GetLocalizedNameByItemId(ParseInt(fields[0]).value_or(0)),
                  LanguageTable::Format("label_chance",
                                        Numbers::Print(ParseInt(fields.back()).value_or(0) / 100.0, 0, 4) + "%"));
    return items;
}

void ChestPreviewCard::Show(const PreviewRewardItem& item) {
    // Qualities count from 1, the switchers from 0.
    face->SetIndex(item.quality - 1);
    mark->SetIndex(item.quality - 1);
    Sprite* picture = FindPicture(item.icon);
    icon->SetSprite(picture);
    // Without a picture the image is switched off, so nothing is left of the item shown before.
    icon->SetEnabled(picture);
    nameText->SetText(item.name);
    foot->SetActive(!item.count.empty());
    countText->SetText(item.count);
    levelText->SetText(item.level);
    RepeatedChild::Show(*starList, item.stars);
}

}
