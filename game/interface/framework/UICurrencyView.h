#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

// Coins, diamonds, level and experience at the upper edge of a page. The two currencies follow the inventory by
// themselves; level and experience are what the page says. Pages that show only some of them leave the others out.
class UICurrencyView : public Engine::Component {
public:
    void SetLevel(int level);
    void SetExpFraction(int current, int max);
    // The bar alone. It hides at 0 and is never thinner than its round ends.
    void ApplyFillRatio(float ratio);
    void SetFillImmediate(int currentExp, int nextLevelExp);

    // Where gains fly to.
    Engine::Image* CoinIcon() const { return coinIcon.Get(); }
    Engine::Image* DiamondIcon() const { return diamondIcon.Get(); }
    Engine::Image* StarIcon() const { return starIcon.Get(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnItemUpdated(int itemId, int count);

    Engine::Ref<Engine::Label> goldCountText, diamondCountText, levelText, expCountText;
    Engine::Ref<Engine::Image> coinIcon, diamondIcon, starIcon;
    Engine::Ref<Engine::Image> leveFill;  // hangs on its left edge
    float leveFillMaxWidth = 0;
    BOOST_DESCRIBE_CLASS(UICurrencyView, (Engine::Component), (), (),
                         (goldCountText, diamondCountText, levelText, expCountText, coinIcon, diamondIcon, starIcon,
                          leveFill))
};

}
