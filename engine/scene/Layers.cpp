#include "engine/scene/Layers.h"

#include <array>

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/scene/Resources.h"

namespace Engine {

namespace {

struct Table {
    std::array<std::string, 32> names;
    std::array<std::uint32_t, 32> meets{};
};
Table table;

}

int Layers::Number(std::string_view name) {
    for (std::size_t i = 0; i < table.names.size(); ++i)
        if (!name.empty() && table.names[i] == name) return static_cast<int>(i);
    return -1;
}

const std::string& Layers::Name(int number) { return table.names[static_cast<std::size_t>(number) % 32]; }

std::uint32_t Layers::Mask(std::initializer_list<std::string_view> names) {
    std::uint32_t mask = 0;
    for (std::string_view name : names)
        if (int number = Number(name); number >= 0) mask |= 1u << number;
    return mask;
}

std::uint32_t Layers::MeetingMask(int layer) { return table.meets[static_cast<std::size_t>(layer) % 32]; }

void Layers::Read() {
    std::optional<std::string> text = Resources::LoadText("layers.xml");
    if (!text) return Log::Warning("[Layers] no layers.xml in {}", Resources::Folder().string());
    table = {};
    XmlElement file = XmlElement::Read(*text, "layers.xml");
    for (const XmlElement& layer : file.Children()) {
        int number = -1;
        if (!ParseText(layer.Attribute("number"), number) || number < 0 || number > 31)
            Log::Error("[Content] layers.xml:{}: a layer's number is 0 to 31", layer.Line());
        else table.names[static_cast<std::size_t>(number)] = layer.Attribute("name");
    }
    for (const XmlElement& layer : file.Children())
        for (std::string_view other : SplitList(layer.Attribute("meets"))) {
            int a = Number(layer.Attribute("name")), b = Number(other);
            if (a < 0 || b < 0) {
                Log::Error("[Content] layers.xml:{}: no layer \"{}\"", layer.Line(), other);
                continue;
            }
            table.meets[static_cast<std::size_t>(a)] |= 1u << b;
            table.meets[static_cast<std::size_t>(b)] |= 1u << a;
        }
}

}
