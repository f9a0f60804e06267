#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Asset.h"

namespace Engine {

// How letters are dressed. content/settings/Fonts.xml lists the styles by name. All lengths are parts of the font size.
class TextStyle final : public Asset {
public:
    struct Entry {
        std::string name;
        Color outline = Color::Clear;
        float outlineWidth = 0.1f;
        float shadow = 0.08f;     // how far a copy of the outline lies below the letters,
        float shadowFrom = 60;    // from this font size on
        float tracking = 0.02f;   // more room between letters
        BOOST_DESCRIBE_CLASS(Entry, (), (name, outline, outlineWidth, shadow, shadowFrom, tracking), (), ())
    };
    explicit TextStyle(const Entry& entry) : entry(entry) {}

    Color Outline() const { return entry.outline; }
    float OutlineWidth() const { return entry.outlineWidth; }
    float ShadowAt(float fontSize) const { return fontSize >= entry.shadowFrom ? entry.shadow : 0; }
    float Tracking() const { return entry.tracking; }

private:
    Entry entry;
};

}
