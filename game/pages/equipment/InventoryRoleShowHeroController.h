#pragma once

#include "engine/ui/PointerEvents.h"
#include "game/interface/widgets/ModelPicture.h"
#include "game/pages/equipment/OutlineRemoval.h"
#include "game/world/character/CharacterGraphics.h"
#include "game/world/weapons/BaseGunBehavior.h"

namespace Tolvane {

using namespace Engine;

// The hero on the equipment page. He holds the weapon that he would carry into a run, and a finger turns him. His model
// lies below "heroRoot"; nobody calls this component, it lives with its page.
//
// He is seen in a picture that a camera of his own draws. Without one the model stays where the page puts it, and a
// finger turns the model itself.
class InventoryRoleShowHeroController : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnAfterFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    // ---- the hero and his gun: InventoryRoleShowHeroController.cpp ----

    static int ResolveShowcaseWeaponIndex();
    static WeaponData* ResolveShowcaseWeaponData(int weaponIndex);
    void OnWeaponSelectionChanged();
    void ShowPresentWeapon();
    bool RefreshShowcaseWeapon();  // true when there is a new gun
    bool MakeShowcaseGun(WeaponData& weapon);
    void ClearShowcaseWeapon();
    void PlayShowcaseWeaponScalePop();
    void CacheAnimatorRefs();
    void SetHandWeights(float left, float right);
    enum class Fades { On, Off };
    void ApplyShowcaseAnimation(float shootingLayerCrossFadeSeconds, Fades fades);
    void ApplyIdleParameters();
    void CrossFade(int layer, const std::string& state, float seconds);
    void ApplyUiDepthAndSiblingOrder();
    void ListenForDrags(SceneObject& surface);
    static void StopListening(SceneObject& surface);
    void OnDrag(const PointerEvent& event);

    // ---- his picture: HeroPreviewRendering.cpp ----

    bool OrbitsCamera() const { return rtPreviewStarted && rtOrbitCameraInsteadOfCharacter; }
    bool BeginRenderTexturePreview();
    void EndRenderTexturePreview();
    void RenderPreview();
    void RememberLayers(SceneObject& part);
    void InvalidateFraming();
    void TryRefreshFraming();
    void UpdatePreviewCamera();
    Vector3 GetOrbitAxisWorldUp() const;
    Quaternion UnturnedRotation() const;
    Vector3 GetHorizontalBackWorld(Vector3 up) const;
    void TryApplyOutlineSuppression();

    // ---- authored ----

    Ref<RectTransform> dragArea, rotateRoot;  // "click" and "heroRoot"
    Ref<SceneObject> orbitUpReference;        // its up is the axis; empty: that of "heroRoot"
    float degreesPerPixel = 0.35f;
    std::string shotIdleStateName = "Shot Idle";
    int reinforcePoseFrames = 12;  // for so long nothing else changes his pose
    float crossFadeDuration = 0.08f, showcaseWeaponSwapShotCrossFade = 0.22f;
    int showcaseWeaponSwapRenderWarmupFrames = 1;  // a new gun is seen when his hands have reached it
    Vector3 shiftForBothHands;  // so close to him that both arms reach the gun; this is the largest picture of him
    float previewLeftHandIkWeight = 0.86f, previewRightHandIkWeight = 0.94f;
    bool showcaseWeaponSwapScalePop = true;
    float showcaseWeaponSwapPopStartScale = 0.8f, showcaseWeaponSwapPopDuration = 0.15f;
    bool moveToFirstSiblingForUiOverlap = false, useNestedCanvasLowerSorting = false;
    int nestedCanvasSortingOrder = -12;

    bool useRenderTexturePreview = true;
    Ref<RawImage> previewRawImage;
    Ref<Camera> previewCamera;  // empty: one is made
    int renderTextureWidth = 720, renderTextureHeight = 1080;
    bool useBoundsFraming = true;
    float boundsDistanceMultiplier = 2.15f;  // from the camera to him, in halves of his size
    float framingFillFactor = 0.86f;
    bool rtOrbitCameraInsteadOfCharacter = true;
    float previewCameraInitialYawDegrees = 180;  // 0: behind him
    bool addPreviewFillLight = true;
    bool suppressUniversalOutlineInPreview = true;
    std::string inventoryPreviewNoOutlineShader;  // empty: the usual one
    float boundsVerticalBias = 0.14f;             // looks above his middle, by that part of his height
    Vector3 cameraLocalOffset{0, 0.6f, 3.5f}, lookAtLocalOffset{0, 0.5f, 0};  // without his size
    Color previewClearColor = Color::Clear;
    float previewFieldOfView = 34, previewNearClip = 0.15f, previewFarClip = 100;

    // ---- state ----

    Quaternion initialRotateRootLocalRotation;
    float spinY = 0;  // degrees
    Ref<CharacterGraphics> cachedGraphics;
    Ref<Animator> cachedAnimator;
    Ref<BaseGunBehavior> showcaseGun;
    std::optional<int> lastShowcaseWeaponIndex;
    RoutineHandle showcaseWeaponPop;
    int reinforceRemaining = 0;

    bool rtPreviewStarted = false;
    ModelPicture picture;
    Ref<Camera> ownCamera;
    std::vector<std::pair<Ref<SceneObject>, int>> formerLayers;
    OutlineRemoval outlineRemoval;
    float orbitYawDegrees = 0;
    int pendingPreviewRenderWarmupFrames = 0;
    struct Framing {
        Vector3 localAim;  // below "heroRoot"
        float radius;
    };
    std::optional<Framing> framing;
    int framingFailFrames = 0;

    BOOST_DESCRIBE_CLASS(InventoryRoleShowHeroController, (Component), (), (),
                         (dragArea, rotateRoot, orbitUpReference, degreesPerPixel, shotIdleStateName,
                          reinforcePoseFrames, crossFadeDuration, showcaseWeaponSwapShotCrossFade,
                          showcaseWeaponSwapRenderWarmupFrames, shiftForBothHands, previewLeftHandIkWeight,
                          previewRightHandIkWeight, showcaseWeaponSwapScalePop, showcaseWeaponSwapPopStartScale,
                          showcaseWeaponSwapPopDuration, moveToFirstSiblingForUiOverlap, useNestedCanvasLowerSorting,
                          nestedCanvasSortingOrder, useRenderTexturePreview, previewRawImage, previewCamera,
                          renderTextureWidth, renderTextureHeight, useBoundsFraming, boundsDistanceMultiplier,
                          framingFillFactor, rtOrbitCameraInsteadOfCharacter, previewCameraInitialYawDegrees,
                          addPreviewFillLight, suppressUniversalOutlineInPreview, inventoryPreviewNoOutlineShader,
                          boundsVerticalBias, cameraLocalOffset, lookAtLocalOffset, previewClearColor,
                          previewFieldOfView, previewNearClip, previewFarClip))
};

}
