#pragma once

#include <vector>

#include "engine/ui/RectTransform.h"

namespace Tolvane {

// Three ways to become stronger. Their cards slide in one after the other; then the badges pop up and the labels
// breathe.
class StrengthenHub : public Engine::Component {
public:
    void ComeIn();
    void Hide() { Object().SetActive(false); }

    void OnCreated() override;
    void OnFrame() override;

private:
    struct Card {
        Engine::Ref<Engine::RectTransform> rect;
        Engine::Vector2 place;
        Engine::Ref<Engine::SceneObject> tip, goText;
    };
    Engine::Routine BringCards();
    Engine::Routine SlideIn(Card card, float delay);
    Engine::Routine PopTip(Card card, float delay);

    std::vector<Engine::Ref<Engine::RectTransform>> cardRects;
    std::vector<Card> cards;
    BOOST_DESCRIBE_CLASS(StrengthenHub, (Engine::Component), (), (), (cardRects))
};

}
