/*
 * Lifts the open tab out of the bar, enlarges it and moves the ground behind it. A press is only
 * reported through Pressed; the bar changes when Open or OpenAtOnce is called. Init comes first,
 * because the stands are worked out from the closed positions it records. openTab remembers which
 * tab to set down, so that is done before MoveGroundTo overwrites it.
 */
#include "game/pages/lobby/MainMenuTabBar.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MainMenuTabBar)

namespace {

constexpr float JellySeconds = 0.2f, OpenScale = 1.3f, Lift = 31;

}

void MainMenuTabBar::Init() {
    for (std::size_t i = 0; i < tabs.size(); ++i) {
        // Recorded for a tab without a button too, or the indexes would no longer match those of
        // tabs.
        closedPositions.push_back(tabs[i]->AnchoredPosition());
        if (auto* button = tabs[i]->GetComponent<Button>())
            button->Clicked.Add(this, [this, i] { Pressed.Raise(static_cast<MainMenuTab>(i)); });
    }
}

void MainMenuTabBar::Open(MainMenuTab tab) {
    // A movement still under way would go on placing its tab after that one has been set down.
    jelly.Stop();
    Place(openTab, ClosedStand(openTab));
    MoveGroundTo(tab);
    Stand from = ClosedStand(tab), to = OpenStand(tab);
    jelly = StartRoutine(Motion::Play(JellySeconds, [this, tab, from, to](float part) {
        // The easing runs past 1 before it settles, so the tab rises a little too far and falls
        // back.
        float eased = Motion::EaseOutBack(part);
        Place(tab,
              {from.position + (to.position - from.position) * eased, from.scale + (to.scale - from.scale) * eased});
    }));
}

void MainMenuTabBar::OpenAtOnce(MainMenuTab tab) {
    jelly.Stop();
    Place(openTab, ClosedStand(openTab));
    MoveGroundTo(tab);
    Place(tab, OpenStand(tab));
}

// Nobody sees the rest of the movement.
void MainMenuTabBar::OnDisabled() {
    // Before Init there are no positions, and ClosedStand would throw.
    if (!closedPositions.empty()) Place(openTab, OpenStand(openTab));
}

void MainMenuTabBar::MoveGroundTo(MainMenuTab tab) {
    openTab = tab;
    selectBG->SetAnchoredPosition({ClosedStand(tab).position.x, selectBG->AnchoredPosition().y});
}

MainMenuTabBar::Stand MainMenuTabBar::OpenStand(MainMenuTab tab) const {
    // The icon grows in its place and is then lifted.
    float iconY = Icon(tab).AnchoredPosition().y;
    // Scaling alone already carries the icon away from the tab's origin, so that part is taken off
    // the lift. With an icon at y 20 it is 0.3 * 20 = 6: the tab rises by 25 and the icon by 31.
    return {ClosedStand(tab).position + Vector2{0, Lift - (OpenScale - 1) * iconY}, OpenScale};
}

void MainMenuTabBar::Place(MainMenuTab tab, Stand stand) {
    TabRect(tab).SetAnchoredPosition(stand.position);
    TabRect(tab).Object().SetLocalScale({stand.scale, stand.scale, 1});
}

RectTransform& MainMenuTabBar::Icon(MainMenuTab tab) const {
    const SceneObject* icon = TabRect(tab).Object().FindChild("Icon");
    return icon ? *RectTransform::Of(*icon) : TabRect(tab);
}

void MainMenuTabBar::SetTabEnabled(MainMenuTab tab, bool isEnabled) {
    if (auto* button = TabRect(tab).GetComponent<Button>()) button->SetInteractable(isEnabled);
}

}
