#include "game/interface/framework/FloatTips.h"

#include <algorithm>
#include <memory>

#include "engine/core/Log.h"
#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/text/Label.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float MoveUpUnits = 140;
constexpr int LowestOrder = 10000, OrderCount = 512;

}

// On the toast's template: "Root" is what rises, with the label in it.
class FloatTipsView : public Component {
public:
    void OnCreated() override {
        if (SceneObject* root = Object().FindChild("Root")) moveRoot = RectTransform::Of(*root);
        if (!moveRoot) return;
        restPosition = moveRoot->AnchoredPosition();
        oneLineHeight = moveRoot->Height();
    }
    bool IsSaying(std::string_view text) const {
        const auto* label = Object().IsActive() ? GetComponentInChildren<Label>() : nullptr;
        return label && label->Text() == text;
    }
    void Play(std::string_view text, float seconds) {
        if (auto* label = GetComponentInChildren<Label>(Include::Inactive)) {
            label->SetText(std::string(text));
            MakeRoomFor(*label);
        }
        rising.Stop();
        rising = StartRoutine(Rise(seconds));
    }

private:
    void MakeRoomFor(Label& label) {
        constexpr float AboveAndBelow = 28;
        if (moveRoot) moveRoot->SetHeight(std::max(oneLineHeight, label.PreferredHeight() + 2 * AboveAndBelow));
    }
    Routine Rise(float seconds) {
        co_await Motion::PlayUnscaled(seconds, [this](float part) {
            if (moveRoot) moveRoot->SetAnchoredPosition(restPosition + Vector2{0, MoveUpUnits * part});
        });
        Object().SetActive(false);
    }

    Ref<RectTransform> moveRoot;
    Vector2 restPosition;
    float oneLineHeight = 0;
    RoutineHandle rising;
    BOOST_DESCRIBE_CLASS(FloatTipsView, (Component), (), (), ())
};
ENGINE_COMPONENT(FloatTipsView)

void FloatTips::Show(std::string_view message, float seconds) {
    static int shown = 0;
    static Ref<FloatTipsView> latest;
    // Who asks again and again gets the same answer, not a pile of them.
    if (latest && latest->IsSaying(message)) return latest->Play(message, seconds);
    const SceneObject* stored = Resources::LoadTemplate("Prefab/FloatTips");
    if (!stored)
        return Log::Warning("[FloatTips] content/templates/Prefab/FloatTips.xml is missing: nobody reads \"{}\"",
                            message);
    SceneObject* toast = PoolManager::PoolOf(*stored).GetPooledObject();
    // The newest in front.
    if (auto* canvas = toast->GetComponent<Canvas>()) canvas->SetOrder(LowestOrder + shown++ % OrderCount);
    latest = &toast->GetOrAddComponent<FloatTipsView>();
    latest->Play(message, seconds);
}

void FloatTips::ShowNotEnough(int itemId) {
    const char* text = itemId == CurrencyController::CoinItemId      ? "ui_NotEnoughCoins"
                       : itemId == CurrencyController::DiamondItemId ? "ui_NotEnoughDiamonds"
                                                                     : "ui_shop_not_enough_cost";
    Show(LanguageTable::Get(text));
}

}
