#pragma once

#include <filesystem>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/ui/text/Outline.h"

namespace Engine {

// One font file. All lengths are parts of the font size.
class Typeface {
public:
    // The same one for the same file; empty when there is none or it is no font. It stays until the program ends.
    static const Typeface* Find(const std::filesystem::path& file);
    ~Typeface();

    static constexpr std::uint32_t Missing = 0;
    std::uint32_t GlyphFor(char32_t letter) const;

    struct Glyph {
        std::uint32_t id;
        std::size_t letter;  // the first one it stands for
        float advance;       // to the next glyph
        Vector2 offset;
    };
    // Appends the glyphs of some letters of a text, fitted to each other.
    void Shape(std::u32string_view text, std::size_t first, std::size_t end, std::vector<Glyph>& glyphs) const;
    Outline OutlineOf(std::uint32_t glyph) const;

private:
    struct Library;
    Typeface();
    std::unique_ptr<Library> library;
};

}
