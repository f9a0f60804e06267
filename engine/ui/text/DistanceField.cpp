/*
 * Turns a letter's outline into pixels that hold the distance to its edge. Around sets position
 * and size from the bounds and must come before Draw, which builds a Sheet of that size. The Sheet
 * enters the lines and corners of the rings into two grids, one with the smallest squared distance
 * and one with the winding changes; Pixels takes the amount from the first and the sign from the
 * second. Overlapping rings would show their hidden edges, so Draw unites them and starts over.
 */
#include "engine/ui/text/DistanceField.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace Engine {

DistanceField DistanceField::Around(const Outline& outline) {
    Rect bounds = outline.Bounds();
    DistanceField field;
    // Bounds from 0.1 to 0.6 are 6.4 to 38.4 pixels, so the field runs from 6 - 12 = -6 to 39 + 12
    // = 51 and is 57 wide.
    field.left = static_cast<int>(std::floor(bounds.x * PixelsPerSize)) - Margin;
    field.bottom = static_cast<int>(std::floor(bounds.y * PixelsPerSize)) - Margin;
    field.width = static_cast<int>(std::ceil(bounds.Right() * PixelsPerSize)) + Margin - field.left;
    field.height = static_cast<int>(std::ceil(bounds.Top() * PixelsPerSize)) + Margin - field.bottom;
    return field;
}

namespace {

constexpr float Reach = DistanceField::Reach, LongestCorner = DistanceField::LongestCorner;

// Four neighbouring pixels at once.
using Four = float __attribute__((vector_size(16)));
Four Lower(Four a, Four b) { return a < b ? a : b; }
Four Higher(Four a, Four b) { return a > b ? a : b; }
constexpr Four Steps{0, 1, 2, 3};

float Cross(Vector2 a, Vector2 b) { return a.x * b.y - a.y * b.x; }
Vector2 ToTheRight(Vector2 way) { return {way.y, -way.x}; }

// The same picture as numbers, its first row the lower one.
class Sheet {
public:
    // Rows are padded to whole fours: 57 pixels take 15. Squares start at Reach squared, which
    // caps the distances at Reach.
    Sheet(const DistanceField& field, const Outline& outline)
        : field(field),
          foursInRow((static_cast<std::size_t>(field.width) + 3) / 4),
          squares(foursInRow * Height(), Four{} + Reach * Reach),
          turns(foursInRow * 4 * Height() + 1) {
        // Shifts the points so that whole numbers are pixel centres, which lets pixel indices
        // serve as coordinates.
        Vector2 origin{static_cast<float>(field.left) + 0.5f, static_cast<float>(field.bottom) + 0.5f};
        std::vector<Vector2> points;
        for (const std::vector<Vector2>& ring : outline.Rings()) {
            points.clear();
            for (Vector2 point : ring) points.push_back(point * DistanceField::PixelsPerSize - origin);
            for (std::size_t i = 0; i < points.size(); ++i) {
                Vector2 next = points[(i + 1) % points.size()];
                AddLine(points[i], next);
                AddCorner(points[(i + points.size() - 1) % points.size()], points[i], next);
            }
        }
    }

    bool HasOverlaps() const {
        for (std::size_t y = 0; y < Height(); ++y) {
            int turn = 0;
            // An outer ring and its hole turn opposite ways and cancel to 0; a sum beyond 1 means
            // that rings cover each other.
            for (std::size_t x = 0; x < foursInRow * 4; ++x)
                if (turn += turns[y * foursInRow * 4 + x]; std::abs(turn) > 1) return true;
        }
        return false;
    }

    std::vector<std::uint8_t> Pixels() const {
        auto width = static_cast<std::size_t>(field.width);
        std::vector<std::uint8_t> pixels(width * Height());
        constexpr float half = 127.5f;
        for (std::size_t y = 0; y < Height(); ++y) {
            std::uint8_t* target = &pixels[(Height() - 1 - y) * width];
            int turn = 0;
            for (std::size_t x = 0; x < width; ++x) {
                turn += turns[y * foursInRow * 4 + x];
                float distance = std::sqrt(squares[y * foursInRow + x / 4][x % 4]) * (half / Reach);
                // Each pixel of distance is worth 12.75: 4 pixels inside give 179, 4 outside give
                // 77, and Reach gives 255 or 0.
                target[x] = static_cast<std::uint8_t>(half + (turn ? distance : -distance) + 0.5f);
            }
        }
        return pixels;
    }

private:
    // What lies beside a line is as far away as the line.
    void AddLine(Vector2 from, Vector2 to) {
        Vector2 way = to - from, slope = way / way.SquaredLength(), aside = ToTheRight(way.Normalized()) * Reach;
        ForFours({from - aside, from + aside, to - aside, to + aside}, [&](Four& square, Four x, float y) {
            Four dx = x - from.x, dy = Four{} + (y - from.y);
            // How far along the line the nearest point lies, held between 0 and 1 so that pixels
            // past an end measure to that end.
            Four along = Lower(Higher(dx * slope.x + dy * slope.y, Four{}), Four{} + 1);
            dx -= along * way.x;
            dy -= along * way.y;
            square = Lower(square, dx * dx + dy * dy);
        });
        AddTurns(from, to);
    }

    // On the outer side of a corner lines would end round. The two lines are continued until they meet instead.
    void AddCorner(Vector2 before, Vector2 corner, Vector2 after) {
        Vector2 in = (corner - before).Normalized(), out = (after - corner).Normalized();
        // A left turn has its outer side on the right.
        float side = Cross(in, out) > 0 ? 1 : -1;
        Vector2 firstAside = ToTheRight(in) * side, secondAside = ToTheRight(out) * side;
        Vector2 tip = (firstAside + secondAside).Normalized() * (Reach * LongestCorner);
        ForFours({corner, corner + firstAside * Reach, corner + secondAside * Reach, corner + tip},
                 [&](Four& square, Four x, float y) {
                     Four dx = x - corner.x, dy = Four{} + (y - corner.y);
                     Four distance =
                         Higher(dx * firstAside.x + dy * firstAside.y, dx * secondAside.x + dy * secondAside.y);
                     // Cuts the tip off: 15 pixels from the corner the limit is 225 / 2.25 = 100,
                     // which is Reach squared.
                     Four limit = (dx * dx + dy * dy) * (1 / (LongestCorner * LongestCorner));
                     // Only pixels past the end of the first line and before the start of the
                     // second lie in the wedge between them.
                     auto isBetween = (dx * in.x + dy * in.y >= 0) & (dx * out.x + dy * out.y <= 0);
                     square = isBetween ? Lower(square, Higher(distance * distance, limit)) : square;
                 });
    }

    std::size_t Height() const { return static_cast<std::size_t>(field.height); }

    // All pixels in the box around some points.
    template <class Operation>
    void ForFours(const std::array<Vector2, 4>& points, Operation operation) {
        Vector2 low = points[0], high = low;
        for (Vector2 point : points) {
            low = {std::min(low.x, point.x), std::min(low.y, point.y)};
            high = {std::max(high.x, point.x), std::max(high.y, point.y)};
        }
        auto first = [](float edge) { return std::max(0, static_cast<int>(edge)); };
        // A box from 5.3 to 9.8 covers pixels 5 to 10, widened to the fours 1 and 2, that is
        // pixels 4 to 11.
        auto end = [](float edge, int size) { return std::min(size, static_cast<int>(edge) + 2); };
        int left = first(low.x) / 4, right = (end(high.x, field.width) + 3) / 4, top = end(high.y, field.height);
        for (int y = first(low.y); y < top; ++y) {
            Four* row = &squares[static_cast<std::size_t>(y) * foursInRow];
            for (int x = left; x < right; ++x)
                operation(row[x], Steps + static_cast<float>(x * 4), static_cast<float>(y));
        }
    }

    // Where a row crosses the line going up or down, everything to the right is one turn further in or out.
    void AddTurns(Vector2 from, Vector2 to) {
        int turn = from.y < to.y ? 1 : -1;
        // The lower end counts and the upper one does not, so a row through a point shared by two
        // rising lines is counted once. Level lines get no rows, which also avoids dividing by
        // zero.
        int first = static_cast<int>(std::ceil(std::min(from.y, to.y))),
            end = static_cast<int>(std::ceil(std::max(from.y, to.y)));
        for (int y = first; y < end; ++y) {
            float x = from.x + (static_cast<float>(y) - from.y) * (to.x - from.x) / (to.y - from.y);
            turns[static_cast<std::size_t>(y) * foursInRow * 4 + static_cast<std::size_t>(std::ceil(x))] += turn;
        }
    }

    // This and foursInRow must stay declared before the grids, whose sizes are computed from them
    // during construction.
    const DistanceField& field;
    std::size_t foursInRow;
    std::vector<Four> squares;
    std::vector<int> turns;
};

}

void DistanceField::Draw(Outline outline) {
    Sheet sheet(*this, outline);
    if (!sheet.HasOverlaps()) {
        pixels = sheet.Pixels();
        return;
    }
    // Only few letters need this, and it takes as long as the rest.
    outline.Unite();
    pixels = Sheet(*this, outline).Pixels();
}

}
