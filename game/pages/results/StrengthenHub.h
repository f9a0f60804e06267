#pragma once

#include <string>
#include <vector>

#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Three ways to become stronger. Their cards slide in one after the other; then badges pop up where something can be
// done at once, and the labels breathe.
class StrengthenHub : public Component {
public:
    void ComeIn();
    void Hide() { Object().SetActive(false); }

    void OnCreated() override;
    void OnFrame() override;

private:
    struct Card {
        Ref<RectTransform> rect;
        Vector2 place;
        Ref<SceneObject> tip, goText;
        std::string redDotPath;
    };
    Routine BringCards();
    Routine SlideIn(Card card, float delay);
    Routine PopTip(Card card, float delay);

    std::vector<Ref<RectTransform>> cardRects;
    std::vector<std::string> redDotPaths;  // of the pages that they lead to
    std::vector<Card> cards;
    BOOST_DESCRIBE_CLASS(StrengthenHub, (Component), (), (), (cardRects, redDotPaths))
};

}
