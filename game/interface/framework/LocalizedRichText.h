#pragma once

#include <boost/describe/enum.hpp>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Tolvane {

using namespace Engine;

enum class LocalizedTextArgumentType { String = 0, Integer = 1, Float = 2 };
BOOST_DESCRIBE_ENUM(LocalizedTextArgumentType, String, Integer, Float)

struct LocalizedTextArgument {
    LocalizedTextArgumentType argumentType = LocalizedTextArgumentType::String;
    std::string stringValue;
    int intValue = 0;
    float floatValue = 0;
    BOOST_DESCRIBE_CLASS(LocalizedTextArgument, (), (argumentType, stringValue, intValue, floatValue), (), ())
};

// Keeps a label in the player's language, the one on its own object unless targetText names another:
//
//     <Label size="40"/>
//     <LocalizedRichText textId="ui_Button_OK"/>
class LocalizedRichText : public Component {
public:
    const std::string& TextId() const { return textId; }
    void SetTextId(const std::string& newTextId);
    void SetTextId(const std::string& newTextId, const std::string& newFallback);
    void ApplyLocalizedText();
    // What it would show in another language: "cn", "en".
    std::string GetPreviewText(const std::string& columnName) const;
    // The same with its placeholders as they are written.
    std::string GetTemplateText(const std::string& columnName) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<Label> targetText;
    std::string textId;
    std::string fallbackText;
    bool applyOnEnable = true;
    std::vector<LocalizedTextArgument> arguments;  // for {0}, {1} ... in the text
    BOOST_DESCRIBE_CLASS(LocalizedRichText, (Component), (), (),
                         (targetText, textId, fallbackText, applyOnEnable, arguments))
};

}
