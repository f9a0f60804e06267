#pragma once

#include "engine/core/Matrix.h"
#include "engine/core/Rect.h"

namespace Engine {

class Image;

// The program that draws canvases. It knows pictures, letters from distance fields, and plain colours.
class CanvasShader {
public:
    static constexpr int PictureUnit = 0, MaskUnit = 1;  // where it expects their textures

    static CanvasShader Build(bool isMasked);

    // Nothing is drawn outside the bounds, which are in the space of the canvas.
    void Use(const Matrix4& canvasToClip, const Rect& bounds) const;
    void UseMask(const Image& shape, const Matrix4& canvasToShape) const;

private:
    unsigned program = 0;
    int toClip = -1, bounds = -1;
    int toMask = -1, maskPlace = -1, maskBorders = -1, maskSource = -1, maskSourceBorders = -1, hasMaskPicture = -1;
};

}
