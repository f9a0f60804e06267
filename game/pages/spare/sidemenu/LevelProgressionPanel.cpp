/*
 * Rebuilds the strip of level markers from the campaign save and fades it in and out. LoadPanel
 * does all the building; Show and Hide change nothing but the alpha, so new progress appears after
 * another LoadPanel.
 */
#include "game/pages/spare/sidemenu/LevelProgressionPanel.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/campaign/LevelsDatabase.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/LevelPreviewBaseBehaviour.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LevelProgressionPanel)

namespace {

constexpr float FadeSeconds = 0.3f;

// No world hides the picture, while a world without a preview of its own gets the default one.
void ShowWorld(Image& image, const WorldData* world) {
    image.Object().SetActive(world);
    if (!world) return;
    Sprite* preview = world->PreviewSprite();
    image.SetSprite(preview ? preview : GameSettings::GetSettings()->DefaultWorldSprite());
}

}

void LevelProgressionPanel::LoadPanel() {
    // The last load may have hung the arrow under a marker. It is taken back first, so that it
    // doesn't go when that marker is destroyed.
    arrowRect->Object().SetParentKeepingLocal(&Object());
    for (const Ref<SceneObject>& preview : previews) Destroy(preview.Get());
    previews.clear();

    const GameSettings& settings = *GameSettings::GetSettings();
    const auto& campaign = LevelSave::Get();
    const LevelsDatabase* levels = settings.LevelsDatabase();
    const WorldData* world = levels ? levels->GetWorldStrict(campaign.WorldIndex) : nullptr;
    // Without a world the whole panel goes off, with the old markers already cleared away.
    Object().SetActive(world);
    if (!world) return;
    ShowWorld(*currentWorldImage, world);
    ShowWorld(*nextWorldImage, levels->GetWorldStrict(campaign.WorldIndex + 1));

    for (int i = 0; i < static_cast<int>(world->Levels().size()); ++i) {
        const LevelTypeSettings* type = settings.GetLevelSettings(world->Levels()[i]->Type());
        // A level without a marker object is left out of the strip, but the index still counts it,
        // so the comparison with LevelIndex stays right.
        if (!type || !type->previewObject) continue;
        SceneObject& preview = Clone(*type->previewObject, levelPreviewContainer.Get());
        previews.push_back(&preview);
        auto* marker = preview.GetComponent<LevelPreviewBaseBehaviour>();
        if (!marker) continue;
        marker->Init();
        // With LevelIndex 2, markers 0 and 1 are complete, 2 is active and gets the arrow, and
        // those from 3 on are locked.
        if (i < campaign.LevelIndex) marker->Complete();
        else if (i > campaign.LevelIndex) marker->Lock();
        else marker->Activate(true);
        if (i == campaign.LevelIndex) arrowRect->Object().SetParentKeepingLocal(&preview);
    }
}

void LevelProgressionPanel::Show() { FadeTo(1); }
void LevelProgressionPanel::Hide() { FadeTo(0); }

void LevelProgressionPanel::FadeTo(float alpha) {
    fade.Stop();
    // Starts from the alpha of this moment, so a Hide in the middle of a Show turns round without
    // a jump.
    fade = StartRoutine(Motion::Play(FadeSeconds, [=, this, start = canvasGroup->Alpha()](float part) {
        canvasGroup->SetAlpha(Lerp(start, alpha, part));
    }));
}

}
