/*
 * Builds a small text block over the main canvas and keeps it current. Create makes a sheet with
 * its own canvas and a label below it; the component on the label's object listens to
 * BalanceUpdated while it is enabled and rewrites the text from the save and BalanceController.
 */
#include "game/world/level/BalanceDebugText.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIController.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/world/level/BalanceController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(BalanceDebugText)

SceneObject* BalanceDebugText::Create() {
    Canvas* mainCanvas = UIController::MainCanvas();
    // Without a main canvas there is nothing to hang it on, and the caller gets null.
    if (!mainCanvas) return nullptr;
    SceneObject& sheet = SceneObject::Create("[Balance Canvas]", &mainCanvas->Object());
    RectTransform& whole = RectTransform::Ensure(sheet);
    whole.SetAnchors({0, 0}, {1, 1});
    whole.SetOffsets({0, 0}, {0, 0});
    auto& canvas = sheet.AddComponent<Canvas>();
    // Its own order of 99 counts instead of its place in the main canvas.
    canvas.SetOwnOrder(true);
    canvas.SetOrder(99);
    SceneObject& text = SceneObject::Create("[Dev Text]", &sheet);
    RectTransform& rect = RectTransform::Ensure(text);
    rect.SetAnchors({0, 1}, {0, 1});
    // Pivot and anchor are the same corner, so the position below is the distance between the
    // corners of text and sheet.
    rect.SetPivot({0, 1});
    rect.SetSize({300, 145});
    rect.SetAnchoredPosition({35, -325});
    auto& label = text.AddComponent<Label>();
    label.SetFontSize(28);
    label.SetAlignment(Label::Alignment::TopLeft);
    // Added after the label, which UpdateText looks for on the same object.
    text.AddComponent<BalanceDebugText>();
    // The sheet, not the text: destroying it takes the whole block away.
    return &sheet;
}

void BalanceDebugText::OnEnabled() {
    BalanceController::BalanceUpdated.Add(this, &BalanceDebugText::UpdateText);
    // Draws at once, since changes made while it was disabled were not heard.
    UpdateText(false);
}

void BalanceDebugText::OnDisabled() { BalanceController::BalanceUpdated.Remove(this, &BalanceDebugText::UpdateText); }

void BalanceDebugText::UpdateText(bool) {
    // The save counts from 0 and the text from 1: world 0, level 4 reads "lvl: 1-5".
    const LevelSave& save = LevelSave::Get();
    if (auto* label = GetComponent<Label>())
        label->SetText(fmt::format("lvl: {}-{}\npwr: {}/{}\nupg: {}\ndif: {}", save.WorldIndex + 1, save.LevelIndex + 1,
                                   BalanceController::CurrentGeneralPower(), BalanceController::PowerRequirement(),
                                   BalanceController::UpgradesDifference(),
                                   BalanceController::CurrentDifficulty().note));
}

}
