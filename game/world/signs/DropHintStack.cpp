/*
 * Keeps a stack of short hint lines on pooled objects. Show adds to a recent line with the same
 * key or opens a new one at the front; OnFrame drops the lines whose time is over and has Place
 * move, grow and fade the rest, with their index as the goal. Times come from the unscaled clock.
 * Init must come before the first Show, which needs the template and the layout.
 */
#include "game/world/signs/DropHintStack.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DropHintStack)

namespace {

// Seconds on the real clock: hints go on in a pause.
constexpr float PopIn = 0.2f, Hold = 1.5f, FadeOut = 0.3f, BumpUp = 0.1f, MergeWindow = 1;

}

void DropHintStack::Init(SceneObject& newLineTemplate, const Layout& newLayout) {
    lineTemplate = &newLineTemplate;
    layout = newLayout;
}

void DropHintStack::Show(const std::string& mergeKey, const std::string& name, int amount) {
    float now = Time::UnscaledNow();
    auto isOpen = [&](const Line& line) {
        return line.mergeKey == mergeKey && now - line.lastMergeTime <= MergeWindow;
    };
    // Each addition renews the time, so amounts at 0, 0.9 and 1.8 s all land in one line. The
    // window is shorter than Hold, so a line that still takes more has not begun to fade.
    auto line = std::ranges::find_if(lines, isOpen);
    if (line == lines.end()) {
        while (!lines.empty() && static_cast<int>(lines.size()) >= layout.maxVisible) DropOldest();
        SceneObject* object = PoolManager::PoolOf(*lineTemplate).GetPooledObject();
        object->SetParentKeepingLocal(&Object());
        object->MoveToBack();
        line = lines.insert(lines.begin(), {object, mergeKey, name, 0, now, now});
        // Placed at once, so that the pooled object starts small and see-through instead of
        // keeping its last look until the next frame.
        Place(*line, 0);
    }
    line->amount += amount;
    line->lastMergeTime = now;
    Write(*line);
}

// A parcel takes the remark about it along.
void DropHintStack::DropOldest() {
    // Needs at least one line. The oldest goes in any case; then newer lines with amount 0 go with
    // it, up to the next one with an amount.
    do {
        lines.back().object->SetActive(false);
        lines.pop_back();
    } while (!lines.empty() && lines.back().amount == 0);
}

void DropHintStack::Write(const Line& line) const {
    std::string text = LanguageTable::Get("text_GetItems_tips", "获得 {0} x{1}");
    if (line.amount > 0)
        text = LanguageTable::ApplyFormat(text, {line.name, LocalizedNumberFormatter::Format(line.amount)});
    else text = line.name;
    line.object->GetComponentInChildren<Label>()->SetText(text);
}

void DropHintStack::OnFrame() {
    float now = Time::UnscaledNow();
    std::erase_if(lines, [=](const Line& line) {
        bool isOver = !line.object || now - line.lastMergeTime >= Hold + FadeOut;
        if (isOver && line.object) line.object->SetActive(false);
        return isOver;
    });
    for (std::size_t i = 0; i < lines.size(); ++i) Place(lines[i], layout.step * static_cast<float>(i));
}

void DropHintStack::Place(Line& line, float goal) const {
    constexpr float StartScale = 0.4f;
    // Fast at first, then slowing: halfway through PopIn left is 0.5, shown 0.875 and the scale
    // 0.925.
    float left = 1 - Clamp01((Time::UnscaledNow() - line.startTime) / PopIn), shown = 1 - left * left * left;
    float faded = Clamp01((Time::UnscaledNow() - line.lastMergeTime - Hold) / FadeOut);
    // Several at once make room for each other as quickly as one.
    float way = std::max(goal - line.height, layout.step);
    line.height = MoveTowards(line.height, goal, way * Time::UnscaledDelta() / BumpUp);
    RectTransform& rect = RectTransform::Ensure(*line.object);
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetPivot({0, 0});
    rect.SetAnchoredPosition({0, line.height});
    line.object->SetLocalScale(Lerp(StartScale, 1, shown));
    line.object->GetComponent<CanvasGroup>()->SetAlpha(shown * (1 - faded));
}

void DropHintStack::Clear() {
    for (const Line& line : lines)
        if (line.object) line.object->SetActive(false);
    lines.clear();
}

}
