/*
 * Parses XML with pugixml and copies it into a tree of elements that needs neither the document
 * nor the text afterwards. Read hands the root to XmlBuilder, which takes parents before children
 * and so meets offsets in rising order; that lets it count lines in one pass. The lookups search
 * in order, and the first match wins.
 */
#include "engine/core/XmlElement.h"

#include <algorithm>
#include <pugixml.hpp>

#include "engine/core/Log.h"

namespace Engine {

// Turns pugixml's document into our elements, whose lines are counted while walking.
class XmlBuilder {
public:
    explicit XmlBuilder(std::string_view text) : text(text) {}

    XmlElement Build(const pugi::xml_node& node) {
        XmlElement element;
        element.name = node.name();
        element.line = LineAt(node.offset_debug());
        element.text = node.child_value();
        for (const pugi::xml_attribute& attribute : node.attributes())
            element.attributes.emplace_back(attribute.name(), attribute.value());
        for (const pugi::xml_node& child : node.children())
            if (child.type() == pugi::node_element) element.children.push_back(Build(child));
        return element;
    }
    int LineAt(std::ptrdiff_t offset) {
        auto end = static_cast<std::size_t>(std::max<std::ptrdiff_t>(offset, 0));
        for (; counted < end && counted < text.size(); ++counted) line += text[counted] == '\n';
        return line;
    }

private:
    std::string_view text;
    std::size_t counted = 0;
    int line = 1;
};

XmlElement XmlElement::Read(std::string_view text, std::string_view fileName) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (!result) {
        // A fresh builder, so that counting starts at the first line.
        Log::Error("[Content] {}:{}: {}", fileName, XmlBuilder(text).LineAt(result.offset), result.description());
        return {};
    }
    return XmlBuilder(text).Build(document.document_element());
}

bool XmlElement::Has(std::string_view attribute) const {
    return std::ranges::any_of(attributes, [&](const auto& entry) { return entry.first == attribute; });
}

const std::string& XmlElement::Attribute(std::string_view attribute) const {
    // Static, because the reference has to outlive the call.
    static const std::string none;
    for (const auto& [key, value] : attributes)
        if (key == attribute) return value;
    return none;
}

// The pointer leads into this element's own children and is good only as long as they stay in
// place.
const XmlElement* XmlElement::Child(std::string_view childName) const {
    for (const XmlElement& child : children)
        if (child.name == childName) return &child;
    return nullptr;
}

}
