#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// Coins, diamonds, level and experience at the upper edge of a page. The two currencies follow the inventory by
// themselves; level and experience are what the page says. Pages that show only some of them leave the others out.
class UICurrencyView : public Component {
public:
    void SetLevel(int level);
    void SetExpFraction(int current, int max);
    // The bar alone. It hides at 0 and is never thinner than its round ends.
    void ApplyFillRatio(float ratio);
    void SetFillImmediate(int currentExp, int nextLevelExp);

    // Where gains fly to.
    Image* CoinIcon() const { return coinIcon.Get(); }
    Image* DiamondIcon() const { return diamondIcon.Get(); }
    Image* StarIcon() const { return starIcon.Get(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowCurrencies();
    void OnItemUpdated(int itemId, int count);

    Ref<Label> goldCountText, diamondCountText, levelText, expCountText;
    Ref<Image> coinIcon, diamondIcon, starIcon;
    Ref<Image> leveFill;  // hangs on its left edge
    float leveFillMaxWidth = 0;
    BOOST_DESCRIBE_CLASS(UICurrencyView, (Component), (), (),
                         (goldCountText, diamondCountText, levelText, expCountText, coinIcon, diamondIcon, starIcon,
                          leveFill))
};

}
