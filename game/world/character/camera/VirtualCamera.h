#pragma once

#include <boost/describe/enum.hpp>

#include "engine/scene/Component.h"
#include "game/world/character/camera/CameraLocalData.h"

namespace Tolvane {

using namespace Engine;

enum class CameraType { Gameplay = 0, Preview = 1 };
BOOST_DESCRIBE_ENUM(CameraType, Gameplay, Preview)

// Works out one view of the scene: follows its target softly, leans towards a boss and shakes on demand. The
// CameraController shows it.
class VirtualCamera : public Component {
public:
    static constexpr int CallOrder = 100;  // after everything that bends bones, before the CameraController

    void Activate();
    void Disable() { isActive = false; }
    bool IsActive() const { return isActive; }
    // While the view is on its way to this camera, it waits at its place behind the target.
    void StartTransition() { isBlending = true; }
    void StopTransition() { isBlending = false; }
    bool IsBlending() const { return isBlending; }

    CameraType Type() const { return cameraType; }
    const CameraLocalData& CameraData() const { return cameraData; }

    SceneObject* Target() const { return target.Get(); }
    void SetTarget(SceneObject* newTarget);
    // Stands at its place behind the target at once, for jumps that nobody should see.
    void SnapToTarget() { followInitialized = false; }

    void SetFollowSpeedOffset(float offset) { followSpeedOffset = offset; }
    void SetFallbackFollowSpeedWhenMoving(float speed);
    void SetFollowOffset(Vector3 offset) { cameraData.followOffset = offset; }
    void SetSimpleRotation(Vector3 euler) { cameraData.simpleRotation = euler; }
    void SetFov(float fov) { cameraData.fieldOfView = fov; }

    // A short knock that fades, for shots and hits. It is felt at once: fadeInTime changes nothing.
    void Shake(float fadeInTime, float fadeOutTime, float duration, float gain);
    // A blow that also rolls the view, with waves that follow it.
    void ShakeExplosion(float mainDuration, float positionGain, float rollIntensity, int aftershockWaves,
                        float aftershockDecay);

    void OnAfterFrame() override;

private:
    void Follow();
    float FollowSpeed() const;
    Vector3 TowardsBoss() const;
    void BeginShake(Routine routine);
    void EndShake();
    Routine Knock(float total, float gain);
    Routine Explode(float mainDuration, float positionGain, float rollIntensity, int aftershockWaves,
                    float aftershockDecay);

    CameraType cameraType = CameraType::Gameplay;
    CameraLocalData cameraData;
    float fallbackFollowSpeedWhenMoving = 6;
    float followSpeedOffset = 2;  // this much less than the hero's own speed
    float followSpeedWhenStopped = 1.8f;
    float playerMoveThreshold = 0.002f;  // metres a frame that count as moving
    float stoppedDelay = 0.08f;

    Ref<SceneObject> target;
    bool isActive = false, isBlending = false;
    bool followInitialized = false;
    Vector3 smoothedFollowPosition, lastTargetPosition, lean;
    float lastTargetMoveTime = 0;

    RoutineHandle shake;
    Vector3 shakeOffset;
    float shakeRoll = 0;
    BOOST_DESCRIBE_CLASS(VirtualCamera, (Component), (), (),
                         (cameraType, cameraData, fallbackFollowSpeedWhenMoving, followSpeedOffset,
                          followSpeedWhenStopped, playerMoveThreshold, stoppedDelay))
};

}
