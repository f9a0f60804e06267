/*
 * Fades a black image over the whole screen, on a canvas of its own. The static calls all go to
 * one OverlayRunner, which builds its objects in code when it is created. FadeTo stops the running
 * fade, then either starts a new one or applies the final alpha at once. Both ways go through
 * ApplyAlpha, which also decides whether presses are blocked.
 */
#include "game/interface/framework/Overlay.h"

#include "engine/core/Motion.h"
#include "engine/render/Rendering.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Layers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/HitTester.h"
#include "engine/ui/Image.h"
#include "game/services/Lasting.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int AboveEverything = 32767;

class OverlayRunner : public Component {
public:
    static OverlayRunner& Instance() {
        static Lasting<OverlayRunner> instance("[OverlayFader]");
        return instance.Get();
    }

    void OnCreated() override {
        SceneObject& layer = SceneObject::Create("OverlayCanvas", &Object());
        layer.SetLayer(Layers::Number("UI"));
        Canvas& canvas = layer.AddComponent<Canvas>();
        canvas.SetOrder(AboveEverything);
        layer.AddComponent<HitTester>();
        SceneObject& mask = SceneObject::Create("Mask", &layer);
        // Anchors in opposite corners and no offsets stretch the mask over the canvas, whatever
        // its size.
        RectTransform::Ensure(mask).SetAnchors({0, 0}, {1, 1});
        RectTransform::Ensure(mask).SetOffsets({}, {});
        group = &mask.AddComponent<CanvasGroup>();
        group->SetInteractable(false);
        mask.AddComponent<Image>().SetColor(Color::Black);
        ApplyAlpha(0);
    }

    void FadeTo(float alpha, float duration, std::function<void()> onComplete, bool catches = true) {
        fade.Stop();
        // ApplyAlpha reads this, so it is set before the new fade takes its first step.
        catchesPresses = catches;
        if (duration > 0) {
            fade = StartRoutine(Fade(alpha, duration, std::move(onComplete)));
            return;
        }
        // Without a duration the callback runs inside this call, before FadeTo returns.
        ApplyAlpha(alpha);
        if (onComplete) onComplete();
    }

    bool CatchesPresses() const { return group->BlocksHits(); }

private:
    void ApplyAlpha(float alpha) {
        group->SetAlpha(alpha);
        group->SetBlocksHits(catchesPresses && alpha > 0.001f);
    }

    Routine Fade(float alpha, float duration, std::function<void()> onComplete) {
        // Starting from what is seen now avoids a jump: a Hide that interrupts a fade at 0.4 runs
        // from 0.4 to 0.
        float start = group->Alpha();
        // Only a fade out of full black waits for the preparation. The picture stays black for
        // those frames, so the callback comes that much later than the duration says.
        if (start == 1 && alpha < 1) {
            ApplyAlpha(start);  // presses may already go through
            Rendering::PrepareHidden();
            for (int i = 0; i < Rendering::StepsToPrepare; ++i) co_await NextFrame();
        }
        co_await Motion::PlayUnscaled(duration,
                                      [this, start, alpha](float part) { ApplyAlpha(Lerp(start, alpha, part)); });
        if (onComplete) onComplete();
    }

    Ref<CanvasGroup> group;
    RoutineHandle fade;
    bool catchesPresses = true;
    BOOST_DESCRIBE_CLASS(OverlayRunner, (Component), (), (), ())
};
ENGINE_COMPONENT(OverlayRunner)

}

void Overlay::Show(float duration, std::function<void()> onComplete) {
    OverlayRunner::Instance().FadeTo(1, duration, std::move(onComplete));
}

void Overlay::Hide(float duration, std::function<void()> onComplete) {
    OverlayRunner::Instance().FadeTo(0, duration, std::move(onComplete));
}

void Overlay::RiseFromBlack() {
    // Black at once, so that the fade below starts from 1 and takes the way through the
    // preparation in Fade.
    Show(0);
    OverlayRunner::Instance().FadeTo(0, UsualSeconds, {}, false);
}

bool Overlay::CatchesPresses() { return OverlayRunner::Instance().CatchesPresses(); }

}
