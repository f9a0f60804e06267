#include <array>

#include "engine/render/ParticleSystem.h"
#include "engine/render/SeeThroughList.h"

namespace Engine {

namespace {

// Values that follow each other evenly over a life.
template <class Value>
Value At(const std::vector<Value>& values, float way) {
    float place = way * static_cast<float>(values.size() - 1);
    auto before = std::min(static_cast<std::size_t>(place), values.size() - 1),
         after = std::min(before + 1, values.size() - 1);
    return Lerp(values[before], values[after], place - static_cast<float>(before));
}

// One particle's picture, spread out over two directions.
class Picture {
public:
    Picture(SeeThroughList& list, Vector3 middle, Vector3 right, Vector3 up, bool isGlow)
        : list(list), middle(middle), right(right), up(up), isGlow(isGlow) {
        list.BeginPart(middle);
        corners = std::clamp(static_cast<int>(3 * std::sqrt(right.Length() / list.PixelAt(middle))), 8, 48);
    }

    Vector3 At(float x, float y) const { return middle + right * x + up * y; }

    void AddDisc(float radius, const Color& inner, const Color& outer, Vector2 offset = {}) {
        std::array<Vector3, 48> rim;
        auto count = static_cast<std::size_t>(corners);
        for (std::size_t i = 0; i < count; ++i) {
            float angle = 2 * Pi * static_cast<float>(i) / static_cast<float>(corners);
            rim[i] = At(offset.x + radius * std::cos(angle), offset.y + radius * std::sin(angle));
        }
        list.AddFan(At(offset.x, offset.y), inner, std::span(rim).first(count), outer, isGlow);
    }

    // A ball of smoke as a toy has it: a thin line around a light body that is darker below.
    void AddPuff(const Color& color) {
        const Color line = color * Color{0.73f, 0.66f, 0.88f, 1}, lower = color * Color{0.9f, 0.86f, 0.98f, 1};
        AddDisc(0.5f, line, line);
        AddDisc(0.465f, lower, lower);
        AddDisc(0.42f, color, color.WithAlpha(0), {-0.03f, 0.05f});
        AddDisc(0.3f, color, color, {-0.05f, 0.1f});
    }

    void AddStar(const Color& color) {
        std::array<Vector3, 8> rim;
        for (std::size_t i = 0; i < rim.size(); ++i) {
            float angle = Pi * static_cast<float>(i) / 4, radius = i % 2 == 0 ? 0.5f : 0.11f;
            rim[i] = At(radius * std::cos(angle), radius * std::sin(angle));
        }
        list.AddFan(middle, color, rim, color, isGlow);
    }

    void AddRing(const Color& color) {
        std::uint32_t first = 0;
        for (int i = 0; i <= corners; ++i) {
            float angle = 2 * Pi * static_cast<float>(i) / static_cast<float>(corners), x = std::cos(angle),
                  y = std::sin(angle);
            std::uint32_t inner = list.AddPoint(At(x * 0.38f, y * 0.38f), color.WithAlpha(0), isGlow);
            list.AddPoint(At(x * 0.47f, y * 0.47f), color, isGlow);
            list.AddPoint(At(x * 0.5f, y * 0.5f), color.WithAlpha(0), isGlow);
            if (i == 0) first = inner;
        }
        for (std::uint32_t i = first; i < first + static_cast<std::uint32_t>(corners) * 3; i += 3)
            for (std::uint32_t row : {i, i + 1}) {
                list.AddTriangle(row, row + 1, row + 3);
                list.AddTriangle(row + 1, row + 4, row + 3);
            }
    }

    void AddSquare(const Color& color, float width) {
        std::uint32_t first = list.AddPoint(At(-width / 2, -0.5f), color, isGlow);
        for (auto [x, y] : {Vector2{-width / 2, 0.5f}, Vector2{width / 2, 0.5f}, Vector2{width / 2, -0.5f}})
            list.AddPoint(At(x, y), color, isGlow);
        list.AddTriangle(first, first + 1, first + 2);
        list.AddTriangle(first, first + 2, first + 3);
    }

    // Pointed at its tail.
    void AddSpark(const Color& color) {
        std::uint32_t first = list.AddPoint(At(0, -0.6f), color.WithAlpha(0), isGlow);
        for (auto [x, y] : {Vector2{-0.1f, 0.3f}, Vector2{0, 0.4f}, Vector2{0.1f, 0.3f}})
            list.AddPoint(At(x, y), color, isGlow);
        list.AddTriangle(first, first + 1, first + 2);
        list.AddTriangle(first, first + 2, first + 3);
    }

private:
    SeeThroughList& list;
    Vector3 middle, right, up;
    bool isGlow;
    int corners;  // of round pictures
};

}

void ParticleSystem::AddTo(SeeThroughList& list) const {
    Color tint = ValueOf("_BaseColor", Color::White);
    bool isOnScreen = IsOnScreen();
    for (const Particle& particle : particles) {
        float way = particle.age / particle.lifetime;
        float width = particle.size * (sizes.empty() ? 1 : At(sizes, way));
        if (width <= 0) continue;
        Color shown = particle.color * tint;
        if (colors.empty()) shown.a *= std::min(4 * (1 - way), 1.0f);
        else if (look != Look::Confetti) shown = shown * At(colors, way);

        Vector3 right = list.Right(), up = list.Up();
        if (liesFlat) {
            right = Object().Right();
            up = Object().Forward();
        }
        Vector3 position = movesWithObject ? Object().LocalToWorld(particle.position) : particle.position;
        // Standing on the floor, its lower half would sink into it.
        if (!liesFlat && !isOnScreen) position += (list.Eye() - position).Normalized() * (width / 2);
        if (look == Look::Spark && particle.velocity.SquaredLength() > 0) {
            Vector3 toEye = Cross(list.Right(), list.Up());
            up = (particle.velocity - toEye * Dot(particle.velocity, toEye)).Normalized();
            right = Cross(up, toEye);
        } else if (particle.angle != 0) {
            float turn = particle.angle * DegreesToRadians, c = std::cos(turn), s = std::sin(turn);
            Vector3 turned = right * c + up * s;
            up = up * c - right * s;
            right = turned;
        }
        Picture picture(list, position, right * width, up * width, isGlow);
        switch (look) {
            case Look::Disc: picture.AddDisc(0.5f, shown, shown); break;
            case Look::Glow: picture.AddDisc(0.5f, shown, shown.WithAlpha(0)); break;
            case Look::Cloud: picture.AddPuff(shown); break;
            case Look::Spark: picture.AddSpark(shown); break;
            case Look::Star: picture.AddStar(shown); break;
            case Look::Ring: picture.AddRing(shown); break;
            case Look::Square: picture.AddSquare(shown, 1); break;
            case Look::Confetti: picture.AddSquare(shown, 0.5f); break;
        }
    }
}

}
