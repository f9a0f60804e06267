#pragma once

#include <boost/describe/enum.hpp>
#include <vector>

#include "engine/ui/RectTransform.h"

namespace Engine {

// clang-format off
enum class Alignment {
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight
};
// clang-format on
BOOST_DESCRIBE_ENUM(Alignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
                    LowerCenter, LowerRight)

// Base of the groups that place the rects right below them. They do so only when something they depend on has changed:
// which children are active, their sizes, the own size, the settings. So laid-out cards can be animated. A child's
// scale never changes the room it takes; children that are inactive or ignore layout take none.
class LayoutGroup : public Component {
public:
    const Insets& Padding() const { return padding; }
    void SetPadding(const Insets& insets) { Set(padding, insets); }

    RectTransform& Transform() const { return *transform; }
    virtual float PreferredLength(int axis) const = 0;

    void OnAttached() override;
    void OnEnabled() override;

protected:
    template <class T>
    void Set(T& field, const T& value) {
        if (field == value) return;
        field = value;
        MarkSettingsChanged();
    }
    void MarkSettingsChanged();

    std::vector<RectTransform*> TakingPart() const;
    // What the group asks a child for; it places again when an answer differs.
    virtual float ChildLength(const RectTransform& child, int axis) const = 0;
    // The room a child takes when the group leaves its size alone.
    static float OwnLength(const RectTransform& child, int axis);
    static float PaddingAlong(const Insets& padding, int axis);
    // 0 at the left or upper edge, 1 at the right or lower one.
    float AlignmentAlong(int axis) const;
    // Distances count from the left and upper edges, the padding included.
    static void PutChild(RectTransform& child, int axis, float distance);
    static void PutChild(RectTransform& child, int axis, float distance, float length);

    virtual void Place(const std::vector<RectTransform*>& children, int axis) = 0;

private:
    friend class Layout;
    void PlaceIfChanged(int axis);
    void ForgetPlacing();

    // What the last placing was based on, for each axis.
    struct Basis {
        bool isKnown = false;
        Vector2 size;
        std::vector<std::pair<std::int64_t, float>> lengths;  // with the children's instance ids
        bool operator==(const Basis&) const = default;
    };

    Insets padding;
    Alignment alignment = Alignment::UpperLeft;
    Ref<RectTransform> transform;
    Basis basis[2];
    BOOST_DESCRIBE_CLASS(LayoutGroup, (Component), (), (), (padding, alignment))
};

}
