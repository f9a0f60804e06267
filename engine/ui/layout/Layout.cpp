/*
 * Collects rects whose layout or size has changed in two lists and works them off in rounds. The
 * mark calls fill the lists, climbing through driven parents. UpdateAllNow empties them, fits and
 * places through LayOut, then calls the components through TellResized, whose callbacks may mark
 * more for the next round. The lists and the group being placed are shared without a lock, so all
 * of this has to run on one thread.
 */
#include "engine/ui/layout/Layout.h"

#include <algorithm>

#include "engine/scene/Lifecycle.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/layout/SizeFitter.h"

namespace Engine {

namespace {

std::vector<Ref<RectTransform>> changed, resized;
const LayoutGroup* placing = nullptr;  // its own moves are no news to it

// Laying out one thing may change another; a layout that never settles is given up after a few rounds.
constexpr int MostRounds = 8;

template <class T>
T* Working(const Ref<T>& component) {
    T* found = component.Get();
    return found && found->IsEnabled() ? found : nullptr;
}

bool IsDriven(const RectTransform& rect) {
    return Working(rect.companions.layoutGroup) || Working(rect.companions.sizeFitter);
}

int DepthOf(const RectTransform& rect) {
    int depth = 0;
    for (const SceneObject* object = &rect.Object(); object; object = object->Parent()) ++depth;
    return depth;
}

}

void Layout::MarkChanged(RectTransform& rect) {
    auto mark = [](RectTransform& node) {
        if (node.isLayoutStale) return;
        node.isLayoutStale = true;
        changed.push_back(&node);
    };
    if (IsDriven(rect)) mark(rect);
    // What a group or a fitter needs may have changed with it, and so on upwards.
    for (RectTransform* node = rect.Parent(); node && IsDriven(*node); node = node->Parent()) {
        // While a group places its children, their changes stop here. Marking the group or its
        // parents would start another round for sizes it has just given out.
        if (placing && node->companions.layoutGroup == placing) return;
        mark(*node);
    }
}

void Layout::MarkResized(RectTransform& rect) {
    if (!rect.isResizeUntold) {
        rect.isResizeUntold = true;
        resized.push_back(&rect);
    }
    MarkChanged(rect);
}

void Layout::MarkChildrenChanged(RectTransform* parent) {
    if (!parent) return;
    // The group may compare equal to its last placing, and would then leave the children as they
    // are.
    if (LayoutGroup* group = parent->companions.layoutGroup.Get()) group->ForgetPlacing();
    MarkChanged(*parent);
}

float Layout::PreferredLength(const RectTransform& rect, int axis) {
    if (const LayoutElement* element = Working(rect.companions.layoutElement)) {
        float wish = axis == 0 ? element->PreferredSize().x : element->PreferredSize().y;
        // A wish of 0 counts too. At -1, a group needing 120 and a graphic needing 80 give 120.
        if (wish >= 0) return wish;
    }
    float length = 0;
    if (const LayoutGroup* group = Working(rect.companions.layoutGroup)) length = group->PreferredLength(axis);
    if (Graphic* graphic = Working(rect.companions.graphic))
        length = std::max(length, axis == 0 ? graphic->PreferredWidth() : graphic->PreferredHeight());
    return length;
}

// Widths come first, since the height of a wrapped text depends on them. Sizes are fitted from the inside out, places
// given from the outside in.
void Layout::LayOut(std::vector<RectTransform*>& rects) {
    // Parents come before their children, so running backwards fits a child before the parent that
    // measures it.
    std::ranges::stable_sort(rects, {}, [](const RectTransform* rect) { return DepthOf(*rect); });
    for (int axis : {0, 1}) {
        for (auto rect = rects.rbegin(); rect != rects.rend(); ++rect)
            if (SizeFitter* fitter = Working((*rect)->companions.sizeFitter)) fitter->Fit(axis);
        for (RectTransform* rect : rects)
            if (LayoutGroup* group = Working(rect->companions.layoutGroup)) {
                placing = group;
                group->PlaceIfChanged(axis);
                placing = nullptr;
            }
    }
}

void Layout::TellResized() {
    // Taking the list first lets callbacks sign rects up for the next round without disturbing
    // this loop.
    for (const Ref<RectTransform>& rect : std::exchange(resized, {})) {
        if (!rect) continue;
        rect->isResizeUntold = false;
        if (!rect->Object().IsActive()) continue;
        // A callback may destroy or add components, so the loop runs over references of its own
        // and checks each before the call.
        std::vector<Ref<Component>> components;
        for (const auto& component : rect->Object().Components()) components.push_back(component.get());
        for (const Ref<Component>& component : components)
            if (component && component->HasBeenCreated())
                Lifecycle::Guard(*component, "OnRectChanged", [&] { component->OnRectChanged(); });
    }
}

void Layout::UpdateAllNow() {
    // What is still marked after the last round stays in the lists for the next call.
    for (int round = 0; round < MostRounds && !(changed.empty() && resized.empty()); ++round) {
        std::vector<RectTransform*> due;
        for (const Ref<RectTransform>& rect : std::exchange(changed, {})) {
            if (!rect) continue;
            // Cleared before the work, or a change made during it would not be recorded.
            rect->isLayoutStale = false;
            due.push_back(rect.Get());
        }
        LayOut(due);
        TellResized();
    }
}

void Layout::LayOutNow(RectTransform& rect) {
    // Parts that were never active have not signed up yet.
    auto mark = [](auto& self, RectTransform& node) -> void {
        if (IsDriven(node)) MarkChanged(node);
        for (int i = 0; i < node.Object().ChildCount(); ++i)
            if (RectTransform* child = RectTransform::Of(node.Object().Child(i))) self(self, *child);
    };
    mark(mark, rect);
    // Works off everything pending, not just what lies below this rect.
    UpdateAllNow();
}

}
