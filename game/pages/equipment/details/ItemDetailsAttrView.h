#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// A statistic, and what the next level adds to it.
class ItemDetailsAttrView : public Component {
public:
    void Refresh(std::string_view attributeId, int currentValue, int upValue);
    // With one decimal, whatever the attribute is; a shot of several bullets has it so many times.
    void Refresh(std::string_view attributeId, float currentValue, float upValue, int times = 1);
    void Clear();

    // Cut, not rounded: no number promises more than there is.
    static std::string TruncateToOneDecimal(float value);

private:
    void Show(std::string_view attributeId, const std::string& value, const std::string& rise);

    Ref<Image> iconImage;
    Ref<Label> statisticsText, countText;
    Ref<SceneObject> upRoot;
    Ref<Label> newUpText;
    BOOST_DESCRIBE_CLASS(ItemDetailsAttrView, (Component), (), (),
                         (iconImage, statisticsText, countText, upRoot, newUpText))
};

}
