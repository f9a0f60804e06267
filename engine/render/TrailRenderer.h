#pragma once

#include <deque>

#include "engine/render/Renderer.h"

namespace Engine {

// A band that its object draws behind itself. A reused object clears it before it is seen again.
class TrailRenderer final : public Renderer {
public:
    void Clear() { points.clear(); }

    Bounds WorldBounds() const override;
    void AddTo(SeeThroughList& list) const override;
    void OnDisabled() override;

    static void UpdateAll(float seconds);

private:
    void Update(float seconds);

    struct Point {
        Vector3 position;
        float age;
    };
    std::deque<Point> points;  // the newest first

    float lifetime = 0.1f;  // seconds until a point of it is gone
    float startWidth = 0.3f, endWidth = 0;
    Color startColor, endColor = Color::Clear;
    bool isGlow = false;
    BOOST_DESCRIBE_CLASS(TrailRenderer, (Renderer), (), (),
                         (lifetime, startWidth, endWidth, startColor, endColor, isGlow))
};

}
