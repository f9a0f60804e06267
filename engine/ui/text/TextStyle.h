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
        float shadow = 0;        // how far the outline reaches down beyond its width
        float tracking = 0.02f;  // more room between letters
        BOOST_DESCRIBE_CLASS(Entry, (), (name, outline, outlineWidth, shadow, tracking), (), ())
    };
    explicit TextStyle(const Entry& entry) : entry(entry) {}

    Color Outline() const { return entry.outline; }
    float OutlineWidth() const { return entry.outlineWidth; }
    float Shadow() const { return entry.shadow; }
    float Tracking() const { return entry.tracking; }

private:
    Entry entry;
};

}
