/*
 * Times the interface's work for a page that stands still, one label that changes, cards that
 * slide, and letters that are new. The first three share MeasurePage, which builds the page once
 * and then times a change, the layout and the canvas pictures together. NewLetters needs no page
 * and goes straight to the glyph pages.
 */
#include <benchmark/benchmark.h>

#include <functional>

#include "engine/scene/Resources.h"
#include "engine/ui/CanvasPicture.h"
#include "engine/ui/Image.h"
#include "engine/ui/Interface.h"
#include "engine/ui/text/GlyphPages.h"
#include "engine/ui/text/Label.h"
#include "tests/bench/EmptyEngine.h"
#include "tests/bench/Limit.h"

namespace Engine {

namespace {

template <class T>
T& Add(SceneObject& parent, Vector2 place, Vector2 size) {
    T& graphic = SceneObject::Create("Part", &parent).AddComponent<T>();
    graphic.Transform().SetAnchoredPosition(place);
    graphic.Transform().SetSize(size);
    return graphic;
}

// A page of 600 rects in cards of 30: panels, icons and texts. Counts layout and the canvas's picture, not the drawing.
void MeasurePage(benchmark::State& state, double limit,
                 const std::function<void(SceneObject& page, Label& label)>& change) {
    EmptyEngine engine;
    SceneObject& page = SceneObject::Create("Page");
    page.AddComponent<Canvas>();
    // Ends up as the last text made, part 27 of card 19. Parts 3, 6, 9 and so on to 27 are texts,
    // nine on a card.
    Label* label = nullptr;
    for (int card = 0; card < 20; ++card) {
        // Four cards in a row: card 6 is in column 2 of row 1, at 500, 300.
        Image& ground =
            Add<Image>(page, {static_cast<float>(card % 4) * 250, static_cast<float>(card / 4) * 300}, {240, 290});
        ground.SetSprite(Resources::Load<Sprite>("panel"));
        for (int part = 1; part < 30; ++part) {
            Vector2 place{static_cast<float>(part % 5) * 40, static_cast<float>(part / 5) * 40};
            if (part % 3 == 0) {
                label = &Add<Label>(ground.Object(), place, {120, 30});
                label->SetStyle(Resources::Load<TextStyle>("Outlined"));
                label->SetText("Pepper Mill");
            } else
                Add<Image>(ground.Object(), place, {40, 40})
                    .SetSprite(Resources::Load<Sprite>(part % 2 ? "icon_coin" : "btn_main"));
        }
    }
    for (auto _ : state) {
        change(page, *label);
        Interface::UpdateLayout();
        for (Canvas* canvas : Interface::ScreenCanvases()) canvas->Picture().Update();
    }
    SetLimit(state, limit);
}

void Still(benchmark::State& state) {
    MeasurePage(state, 0.3, [](SceneObject&, Label&) {});
}
void OneLabel(benchmark::State& state) {
    int coins = 0;
    // The number grows with each iteration, x12481, then x12482, so the label never gets the text
    // it already has.
    MeasurePage(state, 1, [&](SceneObject&, Label& label) { label.SetText("x" + std::to_string(12480 + ++coins)); });
}
void Sliding(benchmark::State& state) {
    MeasurePage(state, 1, [](SceneObject& page, Label&) {
        // The steps add up, so the cards have new places in each iteration.
        for (SceneObject* card : page.Children()) card->SetLocalPosition(card->LocalPosition() + Vector3{0.1f, 0, 0});
    });
}

// A page opens with a hundred Chinese letters that were never seen before.
void NewLetters(benchmark::State& state) {
    const Typeface& face = Resources::Load<Font>("WenQuanYi Micro Hei")->Face();
    // Static, so that another run goes on where the last one ended instead of meeting its letters
    // again. Ten iterations use up a thousand.
    static char32_t letter = U'一';
    for (auto _ : state) {
        for (int i = 0; i < 100; ++i) GlyphPages::Find(face, face.GlyphFor(letter++));
        GlyphPages::Prepare();
    }
    SetLimit(state, 8);
}
BENCHMARK(Still)->Name("ui/still")->Unit(benchmark::kMillisecond);
BENCHMARK(OneLabel)->Name("ui/one_label")->Unit(benchmark::kMillisecond);
BENCHMARK(Sliding)->Name("ui/sliding")->Unit(benchmark::kMillisecond);
BENCHMARK(NewLetters)->Name("ui/new_letters")->Unit(benchmark::kMillisecond)->Iterations(10);

}

}
