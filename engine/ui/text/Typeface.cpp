/*
 * Loads font files through HarfBuzz and turns letters into glyph numbers, placed glyphs and
 * outlines, measured in parts of the font size. Find hands out the one Typeface kept for a path,
 * and the other methods read the font it has set up. Shape reuses the single buffer of its
 * Typeface although it is const, so two calls on the same Typeface must not run at once.
 */
#include "engine/ui/text/Typeface.h"

#include <hb.h>

#include <map>

namespace Engine {

namespace {

// The destroy function is part of the type, so the smart pointers below store nothing but the
// object itself.
template <auto Destroy>
struct Destroyer {
    template <class T>
    void operator()(T* object) const {
        Destroy(object);
    }
};
using LibraryFont = std::unique_ptr<hb_font_t, Destroyer<hb_font_destroy>>;
using Buffer = std::unique_ptr<hb_buffer_t, Destroyer<hb_buffer_destroy>>;
using Pen = std::unique_ptr<hb_draw_funcs_t, Destroyer<hb_draw_funcs_destroy>>;

// The library counts in whole numbers: this many for the font size.
constexpr int Units = 1 << 14;
// An advance of 8192 units becomes 8192 / 16384 = 0.5, half the font size.
float ToSize(float units) { return units / Units; }
Vector2 Point(float x, float y) { return {ToSize(x), ToSize(y)}; }

Outline& On(void* outline) { return *static_cast<Outline*>(outline); }

// The library hands each callback the pointer that was passed along with the glyph. The pen itself
// therefore knows no outline, and one pen can serve all fonts.
Pen MakePen() {
    using Functions = hb_draw_funcs_t*;
    using State = hb_draw_state_t*;
    Pen pen(hb_draw_funcs_create());
    auto move = [](Functions, void* to, State, float x, float y, void*) { On(to).MoveTo(Point(x, y)); };
    auto line = [](Functions, void* to, State, float x, float y, void*) { On(to).LineTo(Point(x, y)); };
    auto curve = [](Functions, void* to, State, float cx, float cy, float x, float y, void*) {
        On(to).CurveTo(Point(cx, cy), Point(x, y));
    };
    auto longCurve = [](Functions, void* to, State, float cx, float cy, float dx, float dy, float x, float y, void*) {
        On(to).CurveTo(Point(cx, cy), Point(dx, dy), Point(x, y));
    };
    auto close = [](Functions, void* to, State, void*) { On(to).Close(); };
    hb_draw_funcs_set_move_to_func(pen.get(), move, nullptr, nullptr);
    hb_draw_funcs_set_line_to_func(pen.get(), line, nullptr, nullptr);
    hb_draw_funcs_set_quadratic_to_func(pen.get(), curve, nullptr, nullptr);
    hb_draw_funcs_set_cubic_to_func(pen.get(), longCurve, nullptr, nullptr);
    hb_draw_funcs_set_close_path_func(pen.get(), close, nullptr, nullptr);
    return pen;
}

}

struct Typeface::Library {
    LibraryFont font;
    Buffer buffer{hb_buffer_create()};
};

Typeface::Typeface() : library(std::make_unique<Library>()) {}
Typeface::~Typeface() = default;

const Typeface* Typeface::Find(const std::filesystem::path& file) {
    static std::map<std::filesystem::path, std::unique_ptr<Typeface>> known;
    // A new path gets an empty entry before anything is opened. A file that fails keeps that
    // entry, so later calls return null without touching the disk again. Paths are compared as
    // they are written.
    auto [place, isNew] = known.try_emplace(file);
    hb_blob_t* bytes = isNew ? hb_blob_create_from_file_or_fail(file.c_str()) : nullptr;
    // Null here means either a known path or a file that could not be read; in both cases the
    // entry already holds the answer.
    if (!bytes) return place->second.get();
    hb_face_t* face = hb_face_create(bytes, 0);
    // The library makes a face even from bytes that are no font, but such a face has no glyphs.
    if (hb_face_get_glyph_count(face) > 0) {
        place->second.reset(new Typeface);
        hb_font_t* font = hb_font_create(face);
        hb_font_set_scale(font, Units, Units);
        place->second->library->font.reset(font);
    }
    // The font holds its own reference to the face, and the face one to the bytes. Letting go here
    // keeps both alive as long as the font, and frees them at once when no font was made.
    hb_face_destroy(face);
    hb_blob_destroy(bytes);
    return place->second.get();
}

std::uint32_t Typeface::GlyphFor(char32_t letter) const {
    hb_codepoint_t glyph = Missing;
    return hb_font_get_nominal_glyph(library->font.get(), letter, &glyph) ? glyph : Missing;
}

void Typeface::Shape(std::u32string_view text, std::size_t first, std::size_t end, std::vector<Glyph>& glyphs) const {
    hb_buffer_t* buffer = library->buffer.get();
    hb_buffer_clear_contents(buffer);
    // The whole text goes in, so that the letters around the range count as context. The letter
    // numbers that come back are therefore counted from the start of the text: first 3 and end 5
    // give an offset of 3, a length of 2 and letters from 3 on.
    hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(text.data()), static_cast<int>(text.size()),
                        static_cast<unsigned>(first), static_cast<int>(end - first));
    hb_buffer_guess_segment_properties(buffer);
    // This comes after the guess, so that it also wins for scripts that run from right to left.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    // Joined letters would not follow colours and spacing.
    static const hb_feature_t noJoining{HB_TAG('l', 'i', 'g', 'a'), 0, 0, static_cast<unsigned>(-1)};
    hb_shape(library->font.get(), buffer, &noJoining, 1);
    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({infos[i].codepoint, infos[i].cluster, ToSize(static_cast<float>(places[i].x_advance)),
                          Point(static_cast<float>(places[i].x_offset), static_cast<float>(places[i].y_offset))});
}

Outline Typeface::OutlineOf(std::uint32_t glyph) const {
    // Made at the first call and then shared by all typefaces.
    static const Pen pen = MakePen();
    Outline outline;
    hb_font_get_glyph_shape(library->font.get(), glyph, pen.get(), &outline);
    return outline;
}

}
