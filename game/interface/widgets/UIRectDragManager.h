#pragma once

#include <vector>

#include "game/interface/widgets/UIRectDragHandler.h"

namespace Tolvane {

// Tells which of the rects below it a dragged one was dropped on: the one it covers most of on the screen.
//
//     drags->DragCompleted.Add(this, &WeaponBar::OnDropped);   // (dragged, target); without a target it is empty
class UIRectDragManager : public Engine::Component {
public:
    Engine::WidgetEvent<Engine::SceneObject*, Engine::SceneObject*> DragCompleted;
    // The same with the identifiers of both; that of no target is empty.
    Engine::WidgetEvent<Engine::SceneObject*, Engine::SceneObject*, const std::string&, const std::string&>
        DragCompletedWithIdentifiers;

    // After the content below it was built anew. Changes of its own children it notices by itself.
    void RefreshHandlers();
    const std::vector<Engine::Ref<UIRectDragHandler>>& DragHandlers() const { return dragHandlers; }

    // What the last drag came to.
    Engine::Ref<Engine::SceneObject> LastDraggedObject, LastBestOverlapObject;
    std::string LastDraggedIdentifier, LastBestOverlapIdentifier;

    void OnEnabled() override { RefreshHandlers(); }
    void OnDisabled() override { DetachHandlers(); }
    void OnChildrenChanged() override;

private:
    void DetachHandlers();
    void OnHandlerDragEnded(UIRectDragHandler& handler, Engine::RectTransform* dragged, Engine::Camera* camera);
    Engine::SceneObject* ResolveBestOverlapTarget(const UIRectDragHandler& handler,
                                                  const Engine::RectTransform* dragged,
                                                  const Engine::Camera* camera) const;
    bool CanBeTarget(const UIRectDragHandler& handler) const;

    Engine::Ref<Engine::SceneObject> collectRoot;        // the own object when empty
    Engine::Ref<Engine::SceneObject> overlapSearchRoot;  // targets lie below it; the collect root when empty
    bool includeInactiveHandlers = true;
    std::vector<Engine::Ref<UIRectDragHandler>> dragHandlers;
    BOOST_DESCRIBE_CLASS(UIRectDragManager, (Engine::Component), (DragCompleted, DragCompletedWithIdentifiers), (),
                         (collectRoot, overlapSearchRoot, includeInactiveHandlers))
};

}
