#pragma once

#include <functional>
#include <map>
#include <vector>

#include "engine/ui/ScrollView.h"

namespace Tolvane {

using namespace Engine;

enum class ScrollAxis { Vertical, Horizontal };
BOOST_DESCRIBE_ENUM(ScrollAxis, Vertical, Horizontal)

// A kind of cell.
struct RecyclerScrollTemplate {
    Ref<RectTransform> CellTemplate;
    Vector2 OverrideSize;  // along the axis, when positive; otherwise the cell is measured
    BOOST_DESCRIBE_CLASS(RecyclerScrollTemplate, (), (CellTemplate, OverrideSize), (), ())
};

// A list of any length that has cells only for what is seen. Its owner fills a cell whenever one is bound, and must not
// keep it: after the next scroll it may show another item.
//
//     list->OnBindItem.Add(this, &Page::FillCell);
//     list->SetItemCount(500);
class UIRecyclerScrollView : public Component {
public:
    WidgetEvent<int, RectTransform&> OnBindItem;  // item, cell

    void SetItemCount(int count);
    int ItemCount() const { return itemCount; }
    // Chooses the kind of each item's cell. Without it the kinds take turns. Takes effect with the next rebuild.
    void SetTemplateIndexProvider(std::function<int(int item)> choose) { templateIndexProvider = std::move(choose); }
    void ClearTemplateIndexProvider() { templateIndexProvider = nullptr; }

    void Refresh();         // sizes or kinds have changed
    void RefreshVisible();  // only what the items show has changed

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnRectChanged() override;

private:
    struct ActiveCell {
        Ref<RectTransform> Rect;
        int TemplateIndex = 0;
    };

    void OnScrolled(Vector2) { UpdateVisibleWindow(); }
    void RebuildLayoutAndVisible();
    void EnsurePoolRoot();
    void ComputeSizesAndPrefix();
    void ApplyContentSize();
    void UpdateVisibleWindow();
    float ScrollOffset() const;

    int ResolveTemplateIndex(int item) const;
    float GetPrimarySizeForTemplate(int kind);
    float MeasureTemplatePrimarySize(int kind);
    float StartOf(int item) const;

    void SpawnAndBind(int item);
    void Stretch(RectTransform& cell, float primarySize) const;
    RectTransform* Rent(int kind);
    RectTransform& MakeCell(const RectTransform& original);
    void ReturnToPool(const ActiveCell& cell);
    void RecycleOutside(int first, int last);
    void RecycleAll();

    float Primary(Vector2 size) const { return axis == ScrollAxis::Vertical ? size.y : size.x; }

    Ref<ScrollView> scrollRect;  // the one on the same object when unset
    ScrollAxis axis = ScrollAxis::Vertical;
    std::vector<RecyclerScrollTemplate> templates;
    float spacing = 0;
    int visiblePadding = 2;  // items kept beyond each end of what is seen

    Ref<SceneObject> poolRoot;
    std::function<int(int item)> templateIndexProvider;
    int itemCount = 0;
    std::map<int, std::vector<Ref<RectTransform>>> pools;
    std::map<int, float> templatePrimarySizeCache;
    std::vector<float> prefixSum{0};  // where each item's predecessor ends, and at last the end of all
    float viewportPrimarySize = 0;
    std::map<int, ActiveCell> activeByIndex;
    BOOST_DESCRIBE_CLASS(UIRecyclerScrollView, (Component), (OnBindItem), (),
                         (scrollRect, axis, templates, spacing, visiblePadding))
};

}
