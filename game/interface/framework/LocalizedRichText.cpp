/*
 * Looks up a text id in the language table, fills in the arguments and writes the result to a
 * label. SetTextId, enabling and a change of language all lead to ApplyLocalizedText, which gets
 * its string from GetPreviewText for the current language's column.
 */
#include "game/interface/framework/LocalizedRichText.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/text/Label.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LocalizedRichText)

void LocalizedRichText::SetTextId(const std::string& newTextId) {
    textId = newTextId;
    ApplyLocalizedText();
}

void LocalizedRichText::SetTextId(const std::string& newTextId, const std::string& newFallback) {
    // The fallback has to be in place first, because the other overload applies the text at once.
    fallbackText = newFallback;
    SetTextId(newTextId);
}

void LocalizedRichText::ApplyLocalizedText() {
    Label* label = targetText ? targetText.Get() : GetComponent<Label>();
    std::string shown = GetPreviewText(LanguageTable::GetCurrentLanguageColumnName());
    // An empty result leaves the label as it is, so setting an empty id doesn't blank it.
    if (label && !shown.empty()) label->SetText(shown);
}

std::string LocalizedRichText::GetPreviewText(const std::string& columnName) const {
    if (textId.empty()) return "";
    std::vector<std::string> values;
    // The order is kept, since a value's position is what {0} or {1} refers to. Numbers go through
    // the formatter, strings are passed on unchanged.
    for (const LocalizedTextArgument& argument : arguments) {
        if (argument.argumentType == LocalizedTextArgumentType::Float)
            values.push_back(LocalizedNumberFormatter::FormatArgumentIfNumber(argument.floatValue));
        else if (argument.argumentType == LocalizedTextArgumentType::Integer)
            values.push_back(LocalizedNumberFormatter::FormatArgumentIfNumber(argument.intValue));
        else values.push_back(argument.stringValue);
    }
    std::string text = LanguageTable::GetByColumn(textId, columnName, fallbackText);
    // Without arguments braces stay as they are written.
    return values.empty() ? text : LanguageTable::ApplyFormat(text, values);
}

std::string LocalizedRichText::GetTemplateText(const std::string& columnName) const {
    return textId.empty() ? std::string() : LanguageTable::GetByColumn(textId, columnName, fallbackText);
}

void LocalizedRichText::OnEnabled() {
    // It listens even if applyOnEnable is off: the label then keeps its own text until the
    // language changes or SetTextId is called.
    LanguageTable::LanguageChanged.Add(this, &LocalizedRichText::ApplyLocalizedText);
    if (applyOnEnable) ApplyLocalizedText();
}

void LocalizedRichText::OnDisabled() {
    LanguageTable::LanguageChanged.Remove(this, &LocalizedRichText::ApplyLocalizedText);
}

}
