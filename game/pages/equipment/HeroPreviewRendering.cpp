/*
 * Shows the hero model as a picture inside a UI image. BeginRenderTexturePreview readies a camera,
 * moves the model to the picture layer and listens for drags on the image; EndRenderTexturePreview
 * puts all this back. In between, RenderPreview measures the model if needed, places the camera
 * and draws. The measurement is kept in framing until InvalidateFraming drops it, so call that
 * when the model's size changes.
 */
#include <algorithm>

#include "game/pages/equipment/InventoryRoleShowHeroController.h"

namespace Tolvane {

using namespace Engine;

bool InventoryRoleShowHeroController::BeginRenderTexturePreview() {
    // Nothing has been changed yet when this returns false.
    if (!previewRawImage || !rotateRoot || ModelPicture::Layer() < 0) return false;
    // A camera that was already set is used as it is. One made here is also noted in ownCamera, so
    // that only this one is destroyed at the end.
    if (!previewCamera) previewCamera = ownCamera = &ModelPicture::MakeCamera("InventoryPreviewCamera", &Object());
    previewCamera->SetPlanes(previewNearClip, previewFarClip);
    previewCamera->SetFieldOfView(previewFieldOfView);
    // Keeps the texture at 32 pixels or more a side: 0 becomes 32, 512 stays.
    auto sizeOf = [](int pixels) { return static_cast<float>(std::max(pixels, 32)); };
    picture.Show(*previewRawImage, *previewCamera, {sizeOf(renderTextureWidth), sizeOf(renderTextureHeight)});
    if (addPreviewFillLight) ModelPicture::AddFillLight(*previewCamera, "PreviewFillLight", {37.1f, -73.2f, 0}, 0.4f);
    rtPreviewStarted = true;
    // Has to precede the move, or the picture layer would be remembered as the former one.
    RememberLayers(rotateRoot->Object());
    ModelPicture::MoveToLayer(rotateRoot->Object());
    ListenForDrags(previewRawImage->Object());
    return true;
}

void InventoryRoleShowHeroController::EndRenderTexturePreview() {
    // Makes a second call, or one without a begin, do nothing.
    if (!rtPreviewStarted) return;
    rtPreviewStarted = false;
    outlineRemoval.Restore();
    picture.Clear();
    if (ownCamera) {
        Destroy(&ownCamera->Object());
        previewCamera = ownCamera = nullptr;
    }
    if (previewRawImage) StopListening(previewRawImage->Object());
    // Drags are taken from the ordinary area again once the image is given up.
    if (dragArea) ListenForDrags(dragArea->Object());
    // Parts that are gone by now are skipped.
    for (auto& [part, layer] : formerLayers)
        if (part) part->SetLayer(layer);
    formerLayers.clear();
}

void InventoryRoleShowHeroController::RememberLayers(SceneObject& part) {
    // Each part is noted with its own layer, since children may lie on another one than their
    // parent.
    formerLayers.emplace_back(&part, part.Layer());
    for (SceneObject* child : part.Children()) RememberLayers(*child);
}

void InventoryRoleShowHeroController::RenderPreview() {
    if (!previewCamera) return;
    // A new image size drops the framing, which also turns the camera back to its initial yaw.
    if (picture.FollowImageSize()) InvalidateFraming();
    TryRefreshFraming();
    UpdatePreviewCamera();
    previewCamera->SetClearColor(previewClearColor);
    // The camera is already placed during these frames, but nothing is drawn: with 2 pending, the
    // third call draws first.
    if (pendingPreviewRenderWarmupFrames > 0) {
        --pendingPreviewRenderWarmupFrames;
        return;
    }
    if (suppressUniversalOutlineInPreview && outlineRemoval.IsNeededAgain(rotateRoot->Object()))
        TryApplyOutlineSuppression();
    picture.Draw();
}

// ---- where the camera stands ----

void InventoryRoleShowHeroController::InvalidateFraming() {
    framing = {};
    framingFailFrames = 0;
    orbitYawDegrees = previewCameraInitialYawDegrees;
}

void InventoryRoleShowHeroController::TryRefreshFraming() {
    constexpr int MostFailures = 90;
    // Gives up after 91 failed tries, counted 0 to 90, so a model without bounds isn't measured
    // for ever. InvalidateFraming allows new tries.
    if (!useBoundsFraming || framing || framingFailFrames > MostFailures) return;
    std::optional<Bounds> bounds = ModelPicture::BoundsOf(rotateRoot->Object());
    // A diagonal below 0.0001 counts as no size at all.
    if (!bounds || bounds->Size().SquaredLength() < 1e-8f) {
        ++framingFailFrames;
        return;
    }
    // The bias is a share of the height: 0.1 on a model 2 high aims 0.2 above the centre.
    Vector3 aim = bounds->center + GetOrbitAxisWorldUp() * (bounds->Size().y * boundsVerticalBias);
    const Vector3& half = bounds->extents;
    // The aim is kept in the root's own space, so it follows when the root moves. The radius is
    // the largest half extent: 0.5, 1 and 0.4 give 1.
    framing = {rotateRoot->Object().WorldToLocal(aim), std::max({half.x, half.y, half.z, 0.05f})};
}

void InventoryRoleShowHeroController::UpdatePreviewCamera() {
    const SceneObject& root = rotateRoot->Object();
    SceneObject& eye = previewCamera->Object();
    // Without framing the camera uses the fixed offsets, scaled and turned with the root's place
    // but not with a finger's turn.
    if (!framing) {
        auto place = [&, turn = UnturnedRotation()](Vector3 offset) {
            return root.Position() + turn * (offset * root.AccumulatedScale());
        };
        eye.SetPosition(place(cameraLocalOffset));
        eye.LookAt(place(lookAtLocalOffset), root.Up());
        return;
    }
    Vector3 up = GetOrbitAxisWorldUp(), aim = root.LocalToWorld(framing->localAim);
    // Radius 1 with factors 2 and 1.1 puts the camera 2.2 away. The lower limit keeps the aim
    // behind the near plane for tiny models.
    float away = std::max(framing->radius * boundsDistanceMultiplier * framingFillFactor, previewNearClip + 0.08f);
    // The dragged yaw counts only when the camera orbits; otherwise the camera keeps its initial
    // yaw.
    float yaw = rtOrbitCameraInsteadOfCharacter ? orbitYawDegrees : previewCameraInitialYawDegrees;
    Vector3 direction = Quaternion::AngleAxis(yaw, up) * GetHorizontalBackWorld(up);
    eye.SetPosition(aim + direction * away + up * (framing->radius * 0.06f));
    eye.LookAt(aim, up);
    float distance = Distance(eye.Position(), aim);
    // The near plane grows with the distance: 2 gives 0.08, 0.5 is raised to 0.05 and 100 is cut
    // to 2.5. The far plane leaves four radii behind the aim.
    previewCamera->SetPlanes(Clamp(distance * 0.04f, 0.05f, 2.5f),
                             std::max(previewFarClip, distance + framing->radius * 4));
}

Vector3 InventoryRoleShowHeroController::GetOrbitAxisWorldUp() const {
    return orbitUpReference ? orbitUpReference->Up() : rotateRoot->Object().Up();
}

// When a finger turns the model itself, the camera stays where it is.
Quaternion InventoryRoleShowHeroController::UnturnedRotation() const {
    // The parent's present rotation with the root's initial local one, so only the root's own
    // turning is left out.
    const SceneObject* parent = rotateRoot->Object().Parent();
    return (parent ? parent->Rotation() : Quaternion::Identity) * initialRotateRootLocalRotation;
}

Vector3 InventoryRoleShowHeroController::GetHorizontalBackWorld(Vector3 up) const {
    Quaternion unturned = UnturnedRotation();
    for (Vector3 direction : {unturned * Vector3::Back, unturned * Vector3::Right, Vector3::Forward}) {
        // Removes the part along the up axis. A direction nearly parallel to it leaves almost
        // nothing and can't be normalized, so the next one is tried.
        Vector3 level = direction - up * Dot(direction, up);
        if (level.SquaredLength() >= 1e-8f) return level.Normalized();
    }
    return Vector3::Zero;
}

// ---- outlines ----

void InventoryRoleShowHeroController::TryApplyOutlineSuppression() {
    if (!rtPreviewStarted) return;
    // Switching the setting off during a preview brings the outlines back.
    if (suppressUniversalOutlineInPreview) outlineRemoval.Apply(rotateRoot->Object());
    else outlineRemoval.Restore();
}

}
