#pragma once

#include "engine/scene/Asset.h"
#include "engine/ui/text/Typeface.h"

namespace Engine {

// Letters to write with: a font file and how it fits in with the others. content/settings/Fonts.xml lists the fonts by
// name. Letters that one lacks come from the first in the list that has them.
class Font final : public Asset {
public:
    struct Entry {
        std::string name;
        std::string file;    // below one of the folders that the list names
        float baseline = 0;  // from the middle of the line; puts capitals of all fonts in its middle
        float growth = 0;    // makes the letters bolder on all sides; both are parts of the font size
        BOOST_DESCRIBE_CLASS(Entry, (), (name, file, baseline, growth), (), ())
    };
    Font(const Entry& entry, const Typeface& face) : entry(entry), face(face) {}

    // The first one of the list; empty when none can be read.
    static Font* Default();
    static constexpr float LineHeight = 1.1f;

    const Typeface& Face() const { return face; }
    float Baseline() const { return entry.baseline; }
    float Growth() const { return entry.growth; }

    // The font that has this letter: itself if possible, and also when none has it.
    const Font& For(char32_t letter) const;

private:
    Entry entry;
    const Typeface& face;
};

}
