/*
 * Binds a mark to a path in RedDotManager and turns the count it is given into a hidden object, a
 * plain dot or a number. The path is remembered, so that binding the same one again does nothing.
 */
#include "game/interface/framework/UIRedDot.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIRedDot)

namespace {

constexpr int MaxShownCount = 99;

}

void UIRedDot::OnEnabled() {
    if (!bindAtEnablePath.empty() && bindAtEnablePath.find('{') == std::string::npos) InitRedDotPath(bindAtEnablePath);
}

void UIRedDot::OnDestroyed() { RedDotManager::Unregister(this); }

void UIRedDot::InitRedDotPath(std::string_view path) {
    // ApplyRedDotCount switches this object on, which can bring OnEnabled back here; without this
    // check each time would register again.
    if (!redDotPath.empty() && redDotPath == path) return;
    redDotPath = path;
    RedDotManager::Register(path, this);
}

void UIRedDot::ClearRedDotPath() {
    if (redDotPath.empty()) return;
    RedDotManager::Unregister(this);
    // Forgotten as well, so that the same path can be bound again later.
    redDotPath.clear();
    ApplyRedDotCount(0);
}

void UIRedDot::ApplyRedDotCount(int count) {
    currentCount = std::max(count, 0);
    Object().SetActive(currentCount > 0);
    // A count of 1 shows the dot for every type. For Count or New, 5 shows "5" and 120 shows
    // "99+".
    bool showsNumber = currentCount > 1 && redDotType != RedDotType::Normal;
    if (SceneObject* dot = Object().FindChild("RedDot")) dot->SetActive(!showsNumber);
    SceneObject* badge = Object().FindChild("RedDotCount");
    if (!badge) return;
    badge->SetActive(showsNumber);
    SceneObject* number = badge->FindChild("count");
    if (Label* label = number ? number->GetComponent<Label>() : nullptr)
        label->SetText(LocalizedNumberFormatter::Format(std::min(currentCount, MaxShownCount)) +
                       (currentCount > MaxShownCount ? "+" : ""));
}

}
