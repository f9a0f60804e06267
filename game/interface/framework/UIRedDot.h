#pragma once

#include <boost/describe/enum.hpp>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Tolvane {

using namespace Engine;

enum class RedDotType { Normal = 0, Count = 1, New = 2 };  // the last two show a number above 1
BOOST_DESCRIBE_ENUM(RedDotType, Normal, Count, New)

// The mark on a button that says "something can be done here". It switches its own object on and off.
//
// Children: "RedDot", and "RedDotCount" with "count" for a number.
class UIRedDot : public Component {
public:
    void InitRedDotPath(std::string_view path);
    void ClearRedDotPath();
    void ApplyRedDotCount(int count);
    int CurrentCount() const { return currentCount; }

    void OnEnabled() override;
    void OnDestroyed() override;

private:
    RedDotType redDotType = RedDotType::Normal;
    std::string bindAtEnablePath;  // without "{0}": those are bound by code
    std::string redDotPath;
    int currentCount = 0;
    BOOST_DESCRIBE_CLASS(UIRedDot, (Component), (), (), (redDotType, bindAtEnablePath))
};

}
