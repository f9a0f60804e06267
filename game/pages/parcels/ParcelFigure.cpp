/*
 * Turns one picture into a small animated figure by writing width, height, tilt and lift relative
 * to the position it had when it was created. Move ends whatever is running and starts the next
 * routine, whose stages call Show with new values as they go. Hop and Burst switch to the open
 * picture that FallIn stored, so FallIn has to come first.
 */
#include "game/pages/parcels/ParcelFigure.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ParcelFigure)

void ParcelFigure::OnCreated() { restPosition = image->Transform().AnchoredPosition(); }

void ParcelFigure::Show(const Pose& pose) {
    image->Transform().SetAnchoredPosition(restPosition + Vector2{0, pose.lift});
    image->Object().SetLocalScale({pose.width, pose.height, 1});
    image->Object().SetLocalEulerAngles({0, 0, pose.degrees});
}

void ParcelFigure::Move(Routine movement) {
    moving.Stop();
    // A movement that was cut short may leave the picture squashed, tilted or in the air, so the
    // next one begins from the default pose.
    Show({});
    moving = StartRoutine(std::move(movement));
}

Routine ParcelFigure::Change(float seconds, Pose from, Pose to, float (*ease)(float)) {
    // The poses and the ease function are captured by copy, because Change returns before the
    // movement has run.
    return Motion::PlayUnscaled(seconds, [=, this](float part) {
        float eased = ease(part);
        Show({Lerp(from.width, to.width, eased), Lerp(from.height, to.height, eased),
              Lerp(from.degrees, to.degrees, eased), Lerp(from.lift, to.lift, eased)});
    });
}

void ParcelFigure::FallIn(Sprite* newClosedPicture, Sprite* newOpenPicture) {
    image->SetSprite(newClosedPicture);
    openPicture = newOpenPicture;
    Move(Fall());
}

Routine ParcelFigure::Fall() {
    constexpr float Seconds = 0.25f, ThrowHeight = 480, StartScale = 0.3f, PopHeight = 0.3f;
    // With a height of 200 the fall starts 0.6 * 200 + 1180 = 1300 above the resting place.
    float start = image->Transform().Height() * 0.6f + 1180;  // above the screen
    co_await Motion::Play(Seconds, [=, this](float part) {
        float scale = StartScale + (1 - StartScale) * part;
        // The second term is zero at both ends and adds 480 * 0.25 = 120 half way, so the fall
        // still starts at full height and ends exactly at rest.
        Show({scale, scale, 0, start * (1 - part) + ThrowHeight * part * (1 - part)});
    });
    AudioController::PlaySound(AudioController::AudioClips().uiChestDropAfterClear);
    co_await Motion::Play(Seconds, [this](float part) {
        // Grows from 1 to 1.3 half way and comes back to 1, so no reset is needed afterwards.
        float scale = 1 + PopHeight * std::sin(Pi * part);
        Show({scale, scale});
    });
}

void ParcelFigure::Hop() {
    image->SetSprite(openPicture.Get());
    Move(HopOnce());
}

Routine ParcelFigure::HopOnce() {
    co_await Change(0.1f, {}, {0.84f, 1.26f, 0, 200}, &Motion::EaseOut);
    // Each stage starts from the pose in which the one before it ended; change both together or
    // the picture jumps.
    co_await Change(0.15f, {0.84f, 1.26f, 0, 200}, {1.18f, 0.82f}, &Motion::Smooth);
    co_await Change(0.16f, {1.18f, 0.82f}, {}, &Motion::Smooth);
}

Routine ParcelFigure::Burst() {
    co_await Change(0.08f, {}, {0.92f, 1.08f, -6}, &Motion::Smooth);
    image->SetSprite(openPicture.Get());
    AudioController::PlaySound(AudioController::AudioClips().openBox);
    co_await Change(0.14f, {0.92f, 1.08f, -6}, {1.14f, 0.92f, 4}, &Motion::EaseOut);
    co_await Change(0.1f, {1.14f, 0.92f, 4}, {}, &Motion::Smooth);
}

}
