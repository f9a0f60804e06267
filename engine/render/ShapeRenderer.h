#pragma once

#include <boost/describe/enum.hpp>

#include "engine/render/Renderer.h"

namespace Engine {

// A flat, see-through shape without light: rings and discs on the floor, glows, beams, shots. It lies in its object's x
// and z, so on the floor unless the object is turned. "_BaseColor" of its material or its own properties tints it.
class ShapeRenderer final : public Renderer {
public:
    enum class Shape {
        Disc,    // fades from the middle to the rim as the inner and outer strength say
        Ring,    // as wide as the width, its outer edge at the radius
        Dashes,  // a ring of dashes
        Arrow,   // a chevron pointing forward
        Beam,    // from the object forward, as long as the radius and as wide as the width, with round ends
        Star     // with points as long as the radius and as short as the width
    };
    BOOST_DESCRIBE_NESTED_ENUM(Shape, Disc, Ring, Dashes, Arrow, Beam, Star)

    float Radius() const { return radius; }
    void SetRadius(float newRadius) { radius = newRadius; }
    const Color& ShapeColor() const { return color; }
    void SetColor(const Color& newColor) { color = newColor; }

    Bounds WorldBounds() const override;
    void AddTo(SeeThroughList& list) const override;

private:
    Shape shape = Shape::Disc;
    float radius = 1, width = 0.1f;
    Color color;
    float inner = 1, outer = 0;  // strength in the middle and at the rim of a disc
    float hole = 0;              // part of the radius that a disc leaves free
    int count = 36;              // dashes, or points of a star
    float filled = 0.56f;        // part of a dash and its gap that is drawn
    bool isGlow = false;         // adds its colour to what is behind
    bool facesCamera = false;    // stands in the picture instead of lying on the floor, as balls and sparkles do
    BOOST_DESCRIBE_CLASS(ShapeRenderer, (Renderer), (), (),
                         (shape, radius, width, color, inner, outer, hole, count, filled, isGlow, facesCamera))
};

}
