/*
 * Fills the character page with a card for each database entry and plays a queued presentation
 * when the page opens. The base class opens the cards during PlayShowAnimation; animations added
 * through AddAnimation by then are played by Present, which scrolls to each card in turn, waits
 * its delay and calls it back. Scrolling by the player is off meanwhile.
 */
#include "game/pages/spare/upgrades/UICharactersPanel.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/characters/CharactersController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UICharactersPanel)

namespace {

constexpr float PresentDelay = 0.4f;
constexpr float ShortWay = 80, ScrollSpeed = 2500;
constexpr Vector2 StageStarSize{19.4f, 19.4f};

}

void UICharactersPanel::Init() {
    UICharactersPanelBase::Init();
    // AddStageStar uses the pool without a null check, so it is built before any card receives
    // this page.
    stageStarPool = std::make_unique<Pool>(stageStarTemplate.Get(), 0, &Object());
    if (!CharactersController::GetDatabase()) return;
    for (const Ref<CharacterData>& character : CharactersController::GetDatabase()->Characters())
        if (CharacterPanelUI* card = AddNewPanel()) card->Init(*character, *this);
}

void UICharactersPanel::AddStageStar(SceneObject& mark) {
    SceneObject* star = stageStarPool->GetPooledObject();
    if (!star) return;
    star->SetParentKeepingLocal(&mark);
    RectTransform::Ensure(*star).SetAnchoredPosition({});
    RectTransform::Ensure(*star).SetSize(StageStarSize);
}

CharacterPanelUI* UICharactersPanel::CardAt(std::size_t index) const {
    return static_cast<CharacterPanelUI*>(itemPanels[index].Get());
}

void UICharactersPanel::PlayShowAnimation() {
    // Present holds a reference into animations while it waits, so it has to stop before the
    // vector is cleared. The base call then opens the cards, which is why emptiness is tested
    // after it.
    presenting.Stop();
    animations.clear();
    UICharactersPanelBase::PlayShowAnimation();
    if (!animations.empty()) presenting = StartRoutine(Present());
}

void UICharactersPanel::PlayHideAnimation() {
    UICharactersPanelBase::PlayHideAnimation();
    // A routine stopped midway doesn't reach its last line, so the scroll view is enabled here as
    // well.
    presenting.Stop();
    if (ScrollView()) ScrollView()->SetEnabled(true);
}

Routine UICharactersPanel::Present() {
    if (ScrollView()) ScrollView()->SetEnabled(false);
    co_await Seconds(PresentDelay);
    for (const CharacterDynamicAnimation& animation : animations) {
        co_await ScrollSmoothlyTo(*animation.CharacterPanel);
        co_await Seconds(animation.Delay);
        animation.OnAnimationStarted();
    }
    if (ScrollView()) ScrollView()->SetEnabled(true);
}

Routine UICharactersPanel::ScrollSmoothlyTo(const CharacterPanelUI& card) {
    if (!ScrollView() || !ScrollView()->Content()) co_return;
    float start = -ScrollView()->Content()->AnchoredPosition().x, way = ScrollPositionOf(card) - start;
    if (std::abs(way) <= ShortWay) co_return;
    // Time grows with distance: 1000 units take 0.4 s. Cubing the part makes a slow start, with an
    // eighth of the way covered at half time.
    co_await Motion::Play(std::abs(way) / ScrollSpeed,
                          [=, this](float part) { ScrollTo(start + way * part * part * part); });
}

void UICharactersPanel::EnableGamepadButtonTag() { UIGamepadButton::EnableTag(UIGamepadButtonTag::Characters); }

void UICharactersPanel::HidePage(const std::function<void()>& onFinish) {
    UIController::HidePage<UICharactersPanel>(onFinish);
}

int UICharactersPanel::SelectedIndex() const {
    // A negative index becomes 0, the first card. The number is used as a position in itemPanels,
    // so cards must stand in the controller's order.
    return std::max(CharactersController::GetCharacterIndex(CharactersController::SelectedCharacter()), 0);
}

CharacterPanelUI* UICharactersPanel::GetPanel(const CharacterData& character) const {
    for (std::size_t i = 0; i < itemPanels.size(); ++i)
        if (&CardAt(i)->Character() == &character) return CardAt(i);
    return nullptr;
}

bool UICharactersPanel::IsAnyActionAvailable() const {
    for (std::size_t i = 0; i < itemPanels.size(); ++i)
        if (CardAt(i)->IsNewCharacterOpened() || CardAt(i)->IsNextUpgradeCanBePurchased()) return true;
    return false;
}

}
