/*
 * Writes one statistic row: icon, name, value and, where there is one, a rise with a plus sign.
 * Both Refresh overloads turn their numbers into text and pass it to Show, which sets each part
 * anew, so a reused row keeps nothing of its last statistic. An empty rise string tells Show that
 * there is nothing to announce.
 */
#include "game/pages/equipment/details/ItemDetailsAttrView.h"

#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/core/Utf8.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/cards/ItemPicture.h"
#include "game/rules/tables/AttributeTable.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ItemDetailsAttrView)

void ItemDetailsAttrView::Refresh(std::string_view attributeId, int currentValue, int upValue) {
    const AttributeTableRow* row = AttributeTable::Get(attributeId);
    // An attribute without a table row is still formatted, as kind Unknown.
    auto text = [kind = row ? row->ValueKind : AttributeTableValueKind::Unknown](int value) {
        return AttributeTable::FormatValue(static_cast<float>(value), kind);
    };
    Show(attributeId, text(currentValue), upValue > 0 ? text(upValue) : "");
}

void ItemDetailsAttrView::Refresh(std::string_view attributeId, float currentValue, float upValue, int times) {
    std::string value = TruncateToOneDecimal(currentValue);
    if (times > 1) value += " " + LanguageTable::Format("ui-count-times", times);
    Show(attributeId, value, upValue > 0 ? TruncateToOneDecimal(upValue) : "");
}

void ItemDetailsAttrView::Show(std::string_view attributeId, const std::string& value, const std::string& rise) {
    const AttributeTableRow* row = AttributeTable::Get(attributeId);
    bool hasName = row && !row->TextId.empty();
    // Brings back a row that Clear had switched off.
    Object().SetActive(true);
    ItemPicture::Show(*iconImage, row ? row->Icon : "");
    // Without a row or a text id, the attribute's id itself serves as the name.
    statisticsText->SetText(std::string(hasName ? Utf8::Trim(LanguageTable::Get(row->TextId)) : attributeId));
    countText->SetText(value);
    upRoot->SetActive(!rise.empty());
    newUpText->SetText(rise.empty() ? "" : "+" + rise);
}

void ItemDetailsAttrView::Clear() { Object().SetActive(false); }

std::string ItemDetailsAttrView::TruncateToOneDecimal(float value) {
    // Products of single precision end up a hair below what they should be: 104.99999 is 105.
    constexpr double Hair = 1e-4;
    // 104.99999 becomes about 1049.9999, the allowance of about 0.001 lifts it past 1050, and the
    // result is 105; 12.39 stays at 12.3. The allowance grows with the value because the error of
    // a float does too.
    return Numbers::Print(std::floor(value * 10.0 + Hair * std::max(1.0, std::abs(value * 0.1))) / 10, 0, 1);
}

}
