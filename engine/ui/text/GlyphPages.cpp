/*
 * Gives each glyph a cell in a texture page and fills the cells later. Find works out the place on
 * the first request and only packs the cell; Prepare then draws the cells added since the last
 * time, so it must run after the Finds and before the pages are shown. Pages and places are kept
 * for good and are not locked; threads are used only within DrawAll.
 */
#include "engine/ui/text/GlyphPages.h"

#include <stb_rect_pack.h>

#include <atomic>
#include <thread>
#include <unordered_map>

#include "engine/render/Texture.h"

namespace Engine {

namespace {

struct Cell {
    const Typeface* face;
    std::uint32_t glyph;
    int x, y;
};

struct Drawing {
    Outline outline;
    DistanceField field;
};

// A page full of new letters would hold up the frame, so several threads share the work.
void DrawAll(std::vector<Drawing>& drawings) {
    constexpr std::size_t worthAThread = 8, mostThreads = 4;
    std::atomic<std::size_t> next = 0;
    auto work = [&] {
        for (std::size_t i = next++; i < drawings.size(); i = next++)
            drawings[i].field.Draw(std::move(drawings[i].outline));
    };
    // 20 drawings give one helper beside the caller, 32 or more give three. The helpers are joined
    // when this vector goes, so the fields are finished on return.
    std::vector<std::jthread> helpers;
    for (std::size_t i = 1; i < std::min(drawings.size() / worthAThread, mostThreads); ++i) helpers.emplace_back(work);
    work();
}

class Page : public Texture {
public:
    // The packer keeps pointers into nodes and into itself, so a page must not be moved; Pages
    // therefore holds them by pointer.
    Page() : Texture(GlyphPages::PageSize, GlyphPages::PageSize, Format::Gray), nodes(GlyphPages::PageSize) {
        stbrp_init_target(&packer, GlyphPages::PageSize, GlyphPages::PageSize, nodes.data(),
                          static_cast<int>(nodes.size()));
    }

    bool Add(const Typeface& face, std::uint32_t glyph, const DistanceField& field, stbrp_rect& place) {
        place = {0, field.width, field.height, 0, 0, 0};
        if (!stbrp_pack_rects(&packer, &place, 1)) return false;
        cells.push_back({&face, glyph, place.x, place.y});
        return true;
    }

    void DrawNewCells() {
        if (drawn == cells.size()) return;
        std::vector<Drawing> drawings;
        for (std::size_t i = drawn; i < cells.size(); ++i) {
            Outline outline = cells[i].face->OutlineOf(cells[i].glyph);
            DistanceField field = DistanceField::Around(outline);
            drawings.push_back({std::move(outline), std::move(field)});
        }
        DrawAll(drawings);
        for (Drawing& drawing : drawings) {
            const Cell& cell = cells[drawn++];
            Write(cell.x, cell.y, drawing.field.width, drawing.field.height, std::move(drawing.field.pixels));
        }
    }

protected:
    void Restore() override {
        // Cells keep their places, so drawing them all again leaves the areas already handed out
        // valid.
        drawn = 0;
        DrawNewCells();
    }

private:
    std::vector<stbrp_node> nodes;
    stbrp_context packer;
    std::vector<Cell> cells;
    std::size_t drawn = 0;
};

std::vector<std::unique_ptr<Page>>& Pages() {
    static std::vector<std::unique_ptr<Page>> pages;
    return pages;
}

GlyphPages::Place MakePlace(const Typeface& face, std::uint32_t glyph) {
    Outline outline = face.OutlineOf(glyph);
    // Letters without an outline, such as a space, take no room in a page.
    if (outline.IsEmpty()) return {};
    DistanceField field = DistanceField::Around(outline);
    stbrp_rect cell;
    // Only the last page is tried; when the cell does not fit there, a new page is opened.
    if (Pages().empty() || !Pages().back()->Add(face, glyph, field, cell))
        Pages().emplace_back(std::make_unique<Page>())->Add(face, glyph, field, cell);
    auto share = [](int pixels) { return static_cast<float>(pixels) / GlyphPages::PageSize; };
    auto length = [](int pixels) { return static_cast<float>(pixels) / DistanceField::PixelsPerSize; };
    // The last value shrinks with the outline's length: 1 up to 6.6, 0.6 at 11 and 0.2 from 15.4
    // on.
    return {Pages().back().get(),
            {share(cell.x), share(cell.y), share(cell.x + field.width), share(cell.y + field.height)},
            {length(field.left), length(field.bottom), length(field.width), length(field.height)},
            Clamp(1.6f - outline.Length() / 11, 0.2f, 1)};
}

}

GlyphPages::Place GlyphPages::Place::CutTo(float margin) const {
    constexpr float present = DistanceField::Margin / DistanceField::PixelsPerSize;
    // The field has 12 / 64 = 0.1875 around the letter. A margin of 0.125 cuts 0.0625, or 4
    // pixels, off each side; a margin wider than what is present cuts nothing.
    float cut = std::max(0.0f, present - margin), areaCut = cut * DistanceField::PixelsPerSize / PageSize;
    return {page,
            {area.left + areaCut, area.top + areaCut, area.right - areaCut, area.bottom - areaCut},
            Insets::All(cut).Inside(box),
            roomToGrow};
}

const GlyphPages::Place& GlyphPages::Find(const Typeface& face, std::uint32_t glyph) {
    // References into an unordered_map outlast later insertions, so the returned place stays
    // valid.
    static std::unordered_map<const Typeface*, std::unordered_map<std::uint32_t, Place>> places;
    auto [place, isNew] = places[&face].try_emplace(glyph);
    if (isNew) place->second = MakePlace(face, glyph);
    return place->second;
}

void GlyphPages::Prepare() {
    for (const auto& page : Pages()) page->DrawNewCells();
}

}
