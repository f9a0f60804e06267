#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

// An element of an XML file: a name, attributes, child elements, and the line it stands on.
class XmlElement {
public:
    // Reports a malformed file in the log, with its line, and gives an element without a name.
    static XmlElement Read(std::string_view text, std::string_view fileName);

    const std::string& Name() const { return name; }
    int Line() const { return line; }
    const std::vector<std::pair<std::string, std::string>>& Attributes() const { return attributes; }
    const std::vector<XmlElement>& Children() const { return children; }

    bool Has(std::string_view attribute) const;
    const std::string& Attribute(std::string_view attribute) const;  // empty text when it is missing
    const XmlElement* Child(std::string_view childName) const;
    const std::string& Text() const { return text; }  // what stands between its tags before the first child
    bool IsEmpty() const { return name.empty(); }

private:
    friend class XmlBuilder;
    std::string name;
    int line = 0;
    std::vector<std::pair<std::string, std::string>> attributes;
    std::vector<XmlElement> children;
    std::string text;
};

}
