/*
 * Shows a long list with a few pooled cells. A rebuild returns the cells, sums up where each item
 * ends and sizes the content to match. Scrolling then searches these sums for the items in view,
 * returns cells outside that range to the pool of their kind, and rents, places and binds the
 * missing ones. prefixSum and the kind chosen for an item have to agree between rebuilds, as both
 * decide where a cell lies and how long it is.
 */
#include "game/interface/widgets/UIRecyclerScrollView.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/layout/Layout.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIRecyclerScrollView)

void UIRecyclerScrollView::OnCreated() {
    if (!scrollRect) scrollRect = GetComponent<ScrollView>();
}

void UIRecyclerScrollView::OnEnabled() {
    if (scrollRect) scrollRect->Changed.Add(this, &UIRecyclerScrollView::OnScrolled);
    RebuildLayoutAndVisible();
}

void UIRecyclerScrollView::OnDisabled() {
    if (scrollRect) scrollRect->Changed.Remove(this, &UIRecyclerScrollView::OnScrolled);
    RecycleAll();
}

void UIRecyclerScrollView::OnRectChanged() {
    // A new viewport size changes which items are seen, but cell lengths stay as they are until
    // the next rebuild.
    if (IsActiveAndEnabled()) UpdateVisibleWindow();
}

void UIRecyclerScrollView::SetItemCount(int count) {
    itemCount = std::max(count, 0);
    RebuildLayoutAndVisible();
}

void UIRecyclerScrollView::Refresh() { RebuildLayoutAndVisible(); }

void UIRecyclerScrollView::RefreshVisible() {
    // Listeners may change the list.
    for (const auto& [item, cell] : std::map(activeByIndex))
        if (item < itemCount && cell.Rect) OnBindItem.Raise(item, *cell.Rect);
}

void UIRecyclerScrollView::RebuildLayoutAndVisible() {
    // The order matters: measuring needs the pool root for its copies, the content takes its
    // length from the sums, and the window needs both. On the first run no cell is out, so
    // recycling can precede the pool root.
    RecycleAll();
    EnsurePoolRoot();
    ComputeSizesAndPrefix();
    ApplyContentSize();
    UpdateVisibleWindow();
}

void UIRecyclerScrollView::EnsurePoolRoot() {
    if (poolRoot) return;
    poolRoot = &SceneObject::Create("RecyclerPool", &Object());
    RectTransform::Ensure(*poolRoot);
    poolRoot->SetActive(false);
}

void UIRecyclerScrollView::ComputeSizesAndPrefix() {
    // The leading 0 keeps back() valid for an empty list and after the early return below.
    prefixSum.assign(1, 0);
    templatePrimarySizeCache.clear();
    if (templates.empty() || !scrollRect || !scrollRect->Content()) return;
    // StartOf reads the entry added in the pass before. Lengths 100, 50 and 100 with a spacing of
    // 10 give the sums 0, 100, 160, 270.
    for (int item = 0; item < itemCount; ++item)
        prefixSum.push_back(StartOf(item) + GetPrimarySizeForTemplate(ResolveTemplateIndex(item)));
}

void UIRecyclerScrollView::ApplyContentSize() {
    RectTransform* content = scrollRect ? scrollRect->Content() : nullptr;
    if (!content) return;
    Vector2 size = content->SizeDifference();
    (axis == ScrollAxis::Vertical ? size.y : size.x) = prefixSum.back();
    content->SetSizeDifference(size);
}

float UIRecyclerScrollView::StartOf(int item) const {
    return prefixSum[static_cast<std::size_t>(item)] + (item > 0 ? spacing : 0);
}

int UIRecyclerScrollView::ResolveTemplateIndex(int item) const {
    int kinds = static_cast<int>(templates.size());
    if (kinds == 0) return 0;
    // A provider's answer is forced into range, so with three kinds a 5 becomes 2. Without a
    // provider item 7 gets kind 7 % 3 = 1.
    return templateIndexProvider ? std::clamp(templateIndexProvider(item), 0, kinds - 1) : item % kinds;
}

float UIRecyclerScrollView::GetPrimarySizeForTemplate(int kind) {
    const RecyclerScrollTemplate& cell = templates[static_cast<std::size_t>(kind)];
    // An item whose template is missing still takes up a length of 1, though Rent gives it no
    // cell.
    if (!cell.CellTemplate) return 1;
    if (float fixed = Primary(cell.OverrideSize); fixed > 0) return fixed;
    // A kind is measured once and then remembered until the next rebuild clears the cache.
    auto known = templatePrimarySizeCache.find(kind);
    if (known == templatePrimarySizeCache.end())
        known = templatePrimarySizeCache.emplace(kind, MeasureTemplatePrimarySize(kind)).first;
    return known->second;
}

// On a fresh copy, since the cells in the pool still hold what they last showed.
float UIRecyclerScrollView::MeasureTemplatePrimarySize(int kind) {
    const RectTransform& original = *templates[static_cast<std::size_t>(kind)].CellTemplate;
    RectTransform& cell = MakeCell(original);
    // Measured below the content, so that the cell gets the same width across the list as it will
    // have when shown.
    cell.Object().SetParentKeepingLocal(&scrollRect->Content()->Object());
    cell.Object().SetActive(true);
    float authored = Primary(original.SizeDifference());
    // A stretched original can have a size difference of 0 or less along the axis; its actual size
    // is the starting point then.
    Stretch(cell, authored > 0 ? authored : Primary(original.Size()));
    Layout::LayOutNow(cell);
    float measured = std::max(Primary(cell.Size()), 1.0f);
    // The copy becomes the first pooled cell of its kind. If the pool has some already it is
    // destroyed, so that repeated rebuilds do not pile up copies.
    if (pools[kind].empty()) ReturnToPool({&cell, kind});
    else Destroy(&cell.Object());
    return measured;
}

float UIRecyclerScrollView::ScrollOffset() const {
    float range = std::max(prefixSum.back() - viewportPrimarySize, 0.0f);
    Vector2 position = scrollRect->Position();
    if (axis == ScrollAxis::Horizontal) return scrollRect->IsHorizontal() ? range * Clamp01(position.x) : 0;
    // The vertical position runs from 1 at the top to 0 at the bottom. With a content of 1000 and
    // a viewport of 400 the range is 600, and a position of 0.25 means an offset of 450.
    return scrollRect->IsVertical() ? range * (1 - Clamp01(position.y)) : 0;
}

void UIRecyclerScrollView::UpdateVisibleWindow() {
    if (!scrollRect || !scrollRect->Content() || !scrollRect->Viewport() || templates.empty()) return;
    // Has to be set before ScrollOffset, which reads it.
    viewportPrimarySize = std::max(Primary(scrollRect->Viewport()->Size()), 1.0f);
    float offset = ScrollOffset();

    auto ends = prefixSum.begin() + 1;
    // Finds the first item that ends after the offset. With the sums 0, 100, 160, 270 and an
    // offset of 100, item 0 ends exactly there and is left out, so first is 1.
    auto first = static_cast<int>(std::upper_bound(ends, prefixSum.end(), offset) - ends);
    first = std::clamp(first, 0, std::max(itemCount - 1, 0));
    // Finds the first item whose predecessor ends at or after the far edge; the item before that
    // is the last one seen. For the same sums and a viewport of 60 the edge is 160, so last is 1.
    // The final sum is excluded because no item follows it.
    auto beyond = std::lower_bound(prefixSum.begin(), prefixSum.end() - 1, offset + viewportPrimarySize);
    auto last = static_cast<int>(beyond - prefixSum.begin()) - 1;
    // An empty list ends up here with first 0 and last -1.
    if (last < first) {
        RecycleAll();
        return;
    }
    first = std::max(first - visiblePadding, 0);
    last = std::min(last + visiblePadding, itemCount - 1);
    // Done before spawning, so that cells leaving the view can serve the items coming into it.
    RecycleOutside(first, last);
    // A listener may shorten the list meanwhile.
    for (int item = first; item <= std::min(last, itemCount - 1); ++item)
        if (!activeByIndex.contains(item)) SpawnAndBind(item);
}

void UIRecyclerScrollView::SpawnAndBind(int item) {
    int kind = ResolveTemplateIndex(item);
    RectTransform* cell = Rent(kind);
    if (!cell) return;
    cell->Object().SetParentKeepingLocal(&scrollRect->Content()->Object());
    cell->Object().SetActive(true);
    Stretch(*cell, GetPrimarySizeForTemplate(kind));
    float start = StartOf(item);
    // Up is positive, so a vertical list runs into negative values: an item starting at 170 lies
    // at -170.
    cell->SetAnchoredPosition(axis == ScrollAxis::Vertical ? Vector2{0, -start} : Vector2{start, 0});
    Layout::LayOutNow(*cell);
    // Entered before the event, so that a listener that rebuilds the list finds this cell and
    // recycles it.
    activeByIndex[item] = {cell, kind};
    OnBindItem.Raise(item, *cell);
}

// Across the list, hanging on its start.
void UIRecyclerScrollView::Stretch(RectTransform& cell, float primarySize) const {
    bool isVertical = axis == ScrollAxis::Vertical;
    cell.SetAnchors(isVertical ? Vector2{0, 1} : Vector2{0, 0}, isVertical ? Vector2{1, 1} : Vector2{0, 1});
    cell.SetPivot(isVertical ? Vector2{0.5f, 1} : Vector2{0, 0.5f});
    // With the anchors apart across the list, a difference of 0 makes the cell as wide as the
    // content.
    cell.SetSizeDifference(isVertical ? Vector2{0, primarySize} : Vector2{primarySize, 0});
}

RectTransform* UIRecyclerScrollView::Rent(int kind) {
    auto& pool = pools[kind];
    while (!pool.empty()) {
        RectTransform* cell = pool.back().Get();
        pool.pop_back();
        // Cells destroyed while in the pool are dropped on the way to a usable one.
        if (cell) return cell;
    }
    const RectTransform* original = templates[static_cast<std::size_t>(kind)].CellTemplate.Get();
    return original ? &MakeCell(*original) : nullptr;
}

RectTransform& UIRecyclerScrollView::MakeCell(const RectTransform& original) {
    SceneObject& copy = Clone(original.Object(), poolRoot.Get());
    copy.SetName(original.Object().Name() + "(Pooled)");
    return *RectTransform::Of(copy);
}

void UIRecyclerScrollView::ReturnToPool(const ActiveCell& cell) {
    if (!cell.Rect) return;
    cell.Rect->Object().SetActive(false);
    cell.Rect->Object().SetParentKeepingLocal(poolRoot.Get());
    // Pooled by kind, as a cell can stand in only for items of the same template.
    pools[cell.TemplateIndex].push_back(cell.Rect);
}

void UIRecyclerScrollView::RecycleOutside(int first, int last) {
    std::erase_if(activeByIndex, [&](const auto& shown) {
        if (shown.first >= first && shown.first <= last) return false;
        ReturnToPool(shown.second);
        return true;
    });
}

// The range from 0 to -1 holds no index, so each cell lies outside it.
void UIRecyclerScrollView::RecycleAll() { RecycleOutside(0, -1); }

}
