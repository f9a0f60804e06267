/*
 * Cuts a rect into textured pieces and writes them as quads. The Add methods fill the list first,
 * CutByRect may then narrow it, and Write or WriteTurn, which leave the list alone, put it into a
 * mesh. Place and source are cut in step, so what is left of a picture stays where it was.
 */
#include "engine/ui/ImageShape.h"

#include <array>
#include <cmath>

#include "engine/ui/Sprite.h"

namespace Engine {

namespace {

constexpr int MostTiles = 64;  // along one side

// The four lines that cut a length into border, middle and border, on the picture and on its source.
struct Lines {
    std::array<float, 4> place, source;
};

// Source lines ignore the shrinking, so a border is squeezed and not cropped: borders of 40 and 40
// on a length of 60 give a room of 0.75 and take 30 each, which leaves nothing for the middle.
Lines SliceLine(float start, float length, float lowBorder, float highBorder, float sourceLow, float sourceHigh,
                float spriteLength) {
    // Borders give way when there is no room for both.
    float room = lowBorder + highBorder > length && lowBorder + highBorder > 0
                     ? std::max(0.0f, length) / (lowBorder + highBorder)
                     : 1;
    float sourceStep = (sourceHigh - sourceLow) / spriteLength;
    return {{start, start + lowBorder * room, start + length - highBorder * room, start + length},
            {sourceLow, sourceLow + lowBorder * sourceStep, sourceHigh - highBorder * sourceStep, sourceHigh}};
}

using Corner = UiMesh::Corner;
using Polygon = std::vector<Corner>;

// What lies to the left of a line through a point.
Polygon Clip(const Polygon& polygon, Vector2 point, Vector2 direction) {
    Polygon rest;
    // Positive on the left, 0 on the line itself, which counts as kept.
    auto side = [&](const Corner& v) { return direction.x * (v.y - point.y) - direction.y * (v.x - point.x); };
    for (std::size_t i = 0; i < polygon.size(); ++i) {
        const Corner& a = polygon[i];
        const Corner& b = polygon[(i + 1) % polygon.size()];
        float sideA = side(a), sideB = side(b);
        if (sideA >= 0) rest.push_back(a);
        if ((sideA >= 0) == (sideB >= 0)) continue;
        // The sides differ here, so the divisor is not 0. With 3 at a and -1 at b the crossing
        // lies at 0.75 of the way, and the texture is read at the same share.
        float t = sideA / (sideA - sideB);
        Corner crossing = a;
        crossing.x += (b.x - a.x) * t;
        crossing.y += (b.y - a.y) * t;
        crossing.u += (b.u - a.u) * t;
        crossing.v += (b.v - a.v) * t;
        rest.push_back(crossing);
    }
    return rest;
}

// A fan of quads around the first corner, which needs a convex polygon. Five corners give 0 1 2 3
// and 0 3 4 4, the last one folded into a triangle; fewer than three give nothing.
void Write(UiMesh& mesh, const Polygon& polygon, const Color& color) {
    for (std::size_t i = 1; i + 1 < polygon.size(); i += 2) {
        std::size_t last = std::min(i + 2, polygon.size() - 1);
        mesh.AddQuad(std::array{polygon[0], polygon[i], polygon[i + 1], polygon[last]}, color);
    }
}

}

void ImageShape::AddWhole(const TextureArea& source) {
    if (place.width > 0 && place.height > 0) pieces.push_back({place, source});
}

void ImageShape::AddSlices(Sprite& sprite) {
    const TextureArea& area = sprite.Area();
    const Insets& borders = sprite.Borders();
    Vector2 size = sprite.PixelSize() / sprite.PixelsPerUnit();
    Lines across = SliceLine(place.x, place.width, borders.left, borders.right, area.left, area.right, size.x);
    Lines up = SliceLine(place.y, place.height, borders.bottom, borders.top, area.bottom, area.top, size.y);
    for (std::size_t y = 0; y < 3; ++y)
        for (std::size_t x = 0; x < 3; ++x) {
            Rect piece = Rect::Between({across.place[x], up.place[y]}, {across.place[x + 1], up.place[y + 1]});
            if (piece.width <= 0 || piece.height <= 0) continue;
            pieces.push_back({piece, {across.source[x], up.source[y + 1], across.source[x + 1], up.source[y]}});
        }
}

void ImageShape::AddTiles(Sprite& sprite, Vector2 shift) {
    Vector2 tile = sprite.PixelSize() / sprite.PixelsPerUnit();
    if (!sprite.TilesAcross()) tile.x = place.width;
    if (!sprite.TilesUp()) tile.y = place.height;
    if (tile.x <= 0 || tile.y <= 0 || place.width <= 0 || place.height <= 0) return;
    // Larger tiles keep the number of pieces down: a width of 1000 with tiles of 10 would take
    // 100, so they grow to 15.625.
    tile.x = std::max(tile.x, place.width / MostTiles);
    tile.y = std::max(tile.y, place.height / MostTiles);
    // The first tile begins up to its own length before the edge.
    auto before = [](float way, float length) { return way - std::ceil(way / length) * length; };
    // For a length of 100, a shift of 30 starts at -70 and one of -30 at -30, so the edge is
    // covered either way. The vertical shift changes sign because rows run from the top down.
    float left = place.x + (sprite.TilesAcross() ? before(shift.x, tile.x) : 0);
    float top = place.Top() - (sprite.TilesUp() ? before(-shift.y, tile.y) : 0);
    // The small margin keeps rounding from adding a row or column that is hardly there.
    for (float y = top - tile.y; y + tile.y > place.y + 0.01f; y -= tile.y)
        for (float x = left; x < place.Right() - 0.01f; x += tile.x)
            pieces.push_back({{x, y, tile.x, tile.y}, sprite.Area()});
    CutByRect(place);
}

void ImageShape::CutByRect(const Rect& window) {
    std::vector<Piece> rest;
    for (const Piece& piece : pieces) {
        Rect seen = piece.place.CutBy(window);
        if (seen.width <= 0 || seen.height <= 0) continue;
        const TextureArea& all = piece.source;
        // Source per unit of place. A piece 100 wide with source 0 to 1 that loses 40 on the left
        // starts at 0 + 40 * 0.01 = 0.4.
        float stepX = (all.right - all.left) / piece.place.width, stepY = (all.bottom - all.top) / piece.place.height;
        rest.push_back(
            {seen,
             {all.left + (seen.x - piece.place.x) * stepX, all.top + (piece.place.Top() - seen.Top()) * stepY,
              all.right - (piece.place.Right() - seen.Right()) * stepX,
              all.bottom - (seen.y - piece.place.y) * stepY}});
    }
    pieces = std::move(rest);
}

void ImageShape::Write(UiMesh& mesh, const Color& color) const {
    for (const Piece& piece : pieces) mesh.AddQuad(piece.place, piece.source, color);
}

void ImageShape::WriteTurn(UiMesh& mesh, const Color& color, const Rect& rect, float turn, bool isClockwise) const {
    if (turn >= 1) return Write(mesh, color);
    if (turn <= 0) return;
    // Clockwise from the top, as the start and the end of the wedge.
    float start = isClockwise ? 0 : 1 - turn, end = isClockwise ? turn : 1;
    auto direction = [](float part) { return Vector2{std::sin(part * 2 * Pi), std::cos(part * 2 * Pi)}; };
    Vector2 middle = rect.Center();
    auto write = [&](float from, float to) {  // at most half a turn
        for (const Piece& piece : pieces) {
            const Rect& r = piece.place;
            const TextureArea& s = piece.source;
            Polygon polygon{{r.x, r.y, s.left, s.bottom},
                            {r.x, r.Top(), s.left, s.top},
                            {r.Right(), r.Top(), s.right, s.top},
                            {r.Right(), r.y, s.right, s.bottom}};
            // The minus turns the first line round, so what lies clockwise of the start stays.
            // Engine:: is needed because the member Write hides the free function.
            Engine::Write(mesh, Clip(Clip(polygon, middle, -direction(from)), middle, direction(to)), color);
        }
    };
    // Two cuts leave half a turn at most, so 0.75 is written as 0 to 0.5 and 0.5 to 0.75.
    if (end - start > 0.5f) {
        write(start, start + 0.5f);
        write(start + 0.5f, end);
    } else write(start, end);
}

}
