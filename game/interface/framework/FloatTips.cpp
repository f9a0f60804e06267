#include "game/interface/framework/FloatTips.h"

#include <algorithm>
#include <ranges>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float MoveUpUnits = 140, UnitsBetween = 12;
constexpr float PushUnitsPerSecond = 1500;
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
    // Makes room for a newer one that ends there. Answers where it ends itself.
    float RiseAbove(float height) {
        if (!moveRoot) return height;
        push = std::max(push, height + UnitsBetween - (restPosition.y + risen - moveRoot->Height() / 2));
        return Top();
    }
    // It belongs to the page or room that the player has left. One that has only just come tells why he is led
    // elsewhere.
    void EndIfRead() {
        constexpr float SecondsToRead = 0.5f;
        if (Time::UnscaledNow() - shownAt > SecondsToRead) Object().SetActive(false);
    }
    float Top() const { return moveRoot ? restPosition.y + risen + push + moveRoot->Height() / 2 : 0; }
    void Play(std::string_view text, float seconds) {
        risen = push = pushed = 0;
        shownAt = Time::UnscaledNow();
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
            if (!moveRoot) return;
            risen = MoveUpUnits * part;
            pushed = MoveTowards(pushed, push, PushUnitsPerSecond * Time::UnscaledDelta());
            moveRoot->SetAnchoredPosition(restPosition + Vector2{0, risen + pushed});
        });
        Object().SetActive(false);
    }

    Ref<RectTransform> moveRoot;
    Vector2 restPosition;
    float oneLineHeight = 0;
    float shownAt = 0;
    float risen = 0, push = 0, pushed = 0;  // by itself, and by newer ones: how far it has to go, and how far it is
    RoutineHandle rising;
    BOOST_DESCRIBE_CLASS(FloatTipsView, (Component), (), (), ())
};
ENGINE_COMPONENT(FloatTipsView)

namespace {

std::vector<Ref<FloatTipsView>> views;  // from old to new

void OnPageChanged(UIPage* page, std::type_index) {
    const auto* group = page->GetComponent<CanvasGroup>();
    if (!group || group->BlocksHits()) FloatTips::EndWhatWasRead();  // others come and go by themselves
}

}

void FloatTips::Show(std::string_view message, float seconds) {
    static int shown = 0;
    UIController::PageOpened.AddOnce(&OnPageChanged);
    UIController::PageClosed.AddOnce(&OnPageChanged);
    std::erase_if(views, [](const Ref<FloatTipsView>& view) { return !view || !view->Object().IsActive(); });
    // Who asks again and again gets the same answer, not a pile of them.
    if (!views.empty() && views.back()->IsSaying(message)) return views.back()->Play(message, seconds);
    const SceneObject* stored = Resources::LoadTemplate("Prefab/FloatTips");
    if (!stored)
        return Log::Warning("[FloatTips] content/templates/Prefab/FloatTips.xml is missing: nobody reads \"{}\"",
                            message);
    SceneObject* toast = PoolManager::PoolOf(*stored).GetPooledObject();
    // The newest in front.
    if (auto* canvas = toast->GetComponent<Canvas>()) canvas->SetOrder(LowestOrder + shown++ % OrderCount);
    auto& view = toast->GetOrAddComponent<FloatTipsView>();
    view.Play(message, seconds);
    float top = view.Top();
    for (const Ref<FloatTipsView>& older : views | std::views::reverse) top = older->RiseAbove(top);
    views.emplace_back(&view);
}

void FloatTips::EndWhatWasRead() {
    for (const Ref<FloatTipsView>& view : views)
        if (view) view->EndIfRead();
}

void FloatTips::ShowNotEnough(int itemId) {
    const char* text = itemId == CurrencyController::CoinItemId      ? "ui_NotEnoughCoins"
                       : itemId == CurrencyController::DiamondItemId ? "ui_NotEnoughDiamonds"
                                                                     : "ui_shop_not_enough_cost";
    Show(LanguageTable::Get(text));
}

}
