#include "game/interface/bubbles/FreeGround.h"

#include <algorithm>
#include <limits>

#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float HeightOfGround = 800;  // large things are the ground on which everything else lies

// What is written on the card itself, or on the panel that its button belongs to.
std::vector<Label*> FindValues(const SceneObject& control) {
    for (const SceneObject* part = &control; part && RectTransform::Of(*part); part = part->Parent()) {
        if (RectTransform::Of(*part)->Height() > HeightOfGround) break;
        std::vector<Label*> labels = part->GetComponentsInChildren<Label>();
        if (labels.size() > 1) return labels;
    }
    return {};
}

}

std::size_t FreeGround::Choose(const std::vector<Rect>& frames) const {
    std::size_t best = 0;
    int fewestHidden = std::numeric_limits<int>::max(), fewestCovered = fewestHidden;
    for (std::size_t i = 0; i < frames.size(); ++i) {
        int hidden = CountHiddenValues(frames[i]), covered = CountCovered(frames[i]);
        // Later ones lie further away, so they have to uncover a good deal.
        if (hidden > fewestHidden || (hidden == fewestHidden && covered > fewestCovered / 2)) continue;
        best = i;
        if (hidden + covered == 0) break;
        fewestHidden = hidden;
        fewestCovered = covered;
    }
    return best;
}

int FreeGround::CountHiddenValues(Rect frame) const {
    return static_cast<int>(std::ranges::count_if(FindValues(control), [&](const Label* label) {
        return frame.Overlaps(canvas.BoundsOf(*RectTransform::Of(label->Object())));
    }));
}

// On a grid across the frame.
int FreeGround::CountCovered(Rect frame) const {
    constexpr int Columns = 7, Rows = 3;
    int covered = 0;
    for (int i = 0; i < Columns * Rows; ++i)
        covered += WeightAt(
            frame.At({static_cast<float>(i % Columns) / (Columns - 1), static_cast<float>(i / Columns) / (Rows - 1)}));
    return covered;
}

// What can be pressed weighs more than what can be read, except another card of the same list, and what is written on
// it weighs most. What lies beyond the screen's edge can't be read.
int FreeGround::WeightAt(Vector2 place) const {
    constexpr int Text = 1, Control = 3, ItsValue = 9, BeyondTheScreen = 3;
    if (!canvas.LocalRect().Contains(place)) return BeyondTheScreen;
    std::vector<EventSystem::Hit> hits = EventSystem::HitsAt(RectTransform::WorldToScreen(
        canvas.Object().LocalToWorld({place.x, place.y, 0}), canvas.GetComponent<Canvas>()->CurrentCamera()));
    if (hits.empty()) return 0;
    auto isThere = [&](const Label* label) {
        return canvas.BoundsOf(*RectTransform::Of(label->Object())).Contains(place);
    };
    SceneObject& front = *hits.front().object;
    SceneObject* button = EventSystem::FindHandler(&front, {PointerEventKind::Click});
    if (button && RectTransform::Of(*button)->Height() < HeightOfGround) {
        if (button->Parent() == control.Parent() && control.GetComponentInParents<ScrollView>()) return Text;
        return std::ranges::any_of(FindValues(*button), isThere) ? ItsValue : Control;
    }
    return front.GetComponent<Label>() ? Text : 0;
}

}
