#pragma once

#include <vector>

#include "game/interface/widgets/UIRectDragHandler.h"

namespace Tolvane {

using namespace Engine;

// Tells which of the rects below it a dragged one was dropped on: the one it covers most of on the screen.
//
//     drags->DragCompleted.Add(this, &WeaponBar::OnDropped);   // (dragged, target); without a target it is empty
class UIRectDragManager : public Component {
public:
    WidgetEvent<SceneObject*, SceneObject*> DragCompleted;
    // The same with the identifiers of both; that of no target is empty.
    WidgetEvent<SceneObject*, SceneObject*, const std::string&, const std::string&> DragCompletedWithIdentifiers;

    // After the content below it was built anew. Changes of its own children it notices by itself.
    void RefreshHandlers();
    const std::vector<Ref<UIRectDragHandler>>& DragHandlers() const { return dragHandlers; }

    // What the last drag came to.
    Ref<SceneObject> LastDraggedObject, LastBestOverlapObject;
    std::string LastDraggedIdentifier, LastBestOverlapIdentifier;

    void OnEnabled() override { RefreshHandlers(); }
    void OnDisabled() override { DetachHandlers(); }
    void OnChildrenChanged() override;

private:
    void DetachHandlers();
    void OnHandlerDragEnded(UIRectDragHandler& handler, RectTransform* dragged, Camera* camera);
    SceneObject* ResolveBestOverlapTarget(const UIRectDragHandler& handler, const RectTransform* dragged,
                                          const Camera* camera) const;
    bool CanBeTarget(const UIRectDragHandler& handler) const;

    Ref<SceneObject> collectRoot;        // the own object when empty
    Ref<SceneObject> overlapSearchRoot;  // targets lie below it; the collect root when empty
    bool includeInactiveHandlers = true;
    std::vector<Ref<UIRectDragHandler>> dragHandlers;
    BOOST_DESCRIBE_CLASS(UIRectDragManager, (Component), (DragCompleted, DragCompletedWithIdentifiers), (),
                         (collectRoot, overlapSearchRoot, includeInactiveHandlers))
};

}
