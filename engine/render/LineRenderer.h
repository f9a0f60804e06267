#pragma once

#include "engine/render/Renderer.h"

namespace Engine {

// A see-through band through two or more points, always turned to the camera.
class LineRenderer final : public Renderer {
public:
    void SetPoints(std::vector<Vector3> newPoints) { points = std::move(newPoints); }
    void SetColor(const Color& start, const Color& end);

    Bounds WorldBounds() const override;
    void AddTo(SeeThroughList& list) const override;

private:
    std::vector<Vector3> points;
    bool isInWorld = false;  // points stay where they are when the object moves
    float startWidth = 0.1f, endWidth = 0.1f;
    Color startColor, endColor;
    bool isGlow = false;
    BOOST_DESCRIBE_CLASS(LineRenderer, (Renderer), (), (),
                         (points, isInWorld, startWidth, endWidth, startColor, endColor, isGlow))
};

}
