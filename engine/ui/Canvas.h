#pragma once

#include <boost/describe/enum.hpp>
#include <memory>

#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"

namespace Engine {

class CanvasPicture;

// Shows the graphics below it. One without a canvas above it is a root: an overlay covers the screen, and its world is
// the screen in pixels; a camera canvas covers the view of its camera, so that things of the scene can stand before it;
// a world canvas stands in the scene with its own size and scale. A canvas below another one belongs to that one's
// picture unless it has its own order.
//
// Higher orders are in front; equal ones by hierarchy, later in front. A canvas that is off hides everything below it,
// other canvases included, and nothing below it catches presses.
class Canvas final : public Component {
public:
    enum class Mode { Overlay, Camera, World };
    BOOST_DESCRIBE_NESTED_ENUM(Mode, Overlay, Camera, World)

    // Modes, cameras and scales of nested canvases are those of their root.
    Canvas& Root() const;
    bool IsRoot() const { return &Root() == this; }
    Mode CurrentMode() const { return Root().mode; }
    void SetMode(Mode newMode);
    // Empty for an overlay. Without one of their own, the others take the main camera.
    Camera* CurrentCamera() const;

    int Order() const { return order; }  // -32768 to 32767
    void SetOrder(int newOrder);
    // A nested canvas with its own order also escapes the masks above it.
    bool HasOwnOrder() const { return hasOwnOrder; }
    void SetOwnOrder(bool own);

    // Pixels of one unit. An overlay is as large as the screen allows while at least the design size fits below a
    // notch.
    float ScaleFactor() const;
    // What pages are drawn for, in units; and the pixels of their unit, for what keeps clear of them.
    static constexpr Vector2 PageSize{1080, 1920};
    static float PageScaleFactor();
    Vector2 PixelSize() const;
    Vector2 DesignSize() const { return designSize; }
    void SetDesignSize(Vector2 size);  // 0, 0: units are pixels

    // Whether it is seen: itself, its object and all canvases above are on.
    bool IsShown() const;
    // A root that is as large as the screen.
    bool CoversScreen() const { return mode != Mode::World && IsRoot(); }

    // The nearest canvas at or above an object, switched on or not.
    static Canvas* Of(const SceneObject& object);
    // Something at or below the object looks different, stands elsewhere or has another order.
    static void MarkChanged(const SceneObject& object);

    // What it shows, when it doesn't belong to another canvas's picture.
    CanvasPicture& Picture() const { return *picture; }
    bool HasPicture() const { return hasOwnOrder || IsRoot(); }

    Canvas();
    ~Canvas() override;
    void OnAttached() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    friend class Interface;
    void MarkScreenChanged();  // its rect is that of the screen
    void StandBeforeCamera();

    Mode mode = Mode::Overlay;
    Ref<Camera> camera;
    float distance = 10;  // of a camera canvas
    int order = 0;
    bool hasOwnOrder = false;
    Vector2 designSize = PageSize;

    std::unique_ptr<CanvasPicture> picture;
    BOOST_DESCRIBE_CLASS(Canvas, (Component), (), (), (mode, camera, distance, order, hasOwnOrder, designSize))
};

}
