/*
 * Open stops the time, takes the movement control away and shows the main panel in a pop-up. From
 * there the player resumes, slides over to the settings and back, or leaves, after a warning if
 * something is at stake. Leaving runs under an overlay: the panel is reset, the level unloaded and
 * MenuWanted raised. Init has to come before everything else, as it finds the panels and connects
 * the buttons.
 */
#include "game/pages/hud/PausePanel.h"

#include <fmt/ranges.h>

#include <string>
#include <vector>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Sight.h"
#include "game/interface/framework/Overlay.h"
#include "game/interface/framework/PageParts.h"
#include "game/interface/framework/UIBtnsConfirmTips.h"
#include "game/interface/input/Control.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/platform/AdsManager.h"
#include "game/world/level/LevelController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(PausePanel)

namespace {

constexpr float SwitchSeconds = 0.18f, SwitchDistance = 40;

// Only x and alpha tell the two panels apart during a switch; y is always 0.
void Place(CanvasGroup& panel, float x, float alpha) {
    RectTransform::Of(panel.Object())->SetAnchoredPosition({x, 0});
    panel.SetAlpha(alpha);
}

// What he thinks is his, and loses if he leaves now. Nothing: he may go.
std::string LossText() {
    // A won last room has its own text, and the stakes are not counted at all.
    if (LevelController::IsLastRoomWon()) return LanguageTable::Get("leave_won");
    std::vector<std::string> lines;
    if (TrialLevelFlowService::TicketsAtStake() > 0) lines.push_back(LanguageTable::Get("leave_tickets"));
    bool hasParcel = LevelRewardSessionService::ParcelAtStake() > 0;
    bool hasDiamonds = LevelRewardSessionService::CollectedDiamonds() > 0;
    // Parcel and diamonds share one line, so there are two lines at most, the tickets first.
    if (hasParcel && hasDiamonds) lines.push_back(LanguageTable::Get("leave_both"));
    else if (hasParcel) lines.push_back(LanguageTable::Get("win_for_parcel"));
    else if (hasDiamonds) lines.push_back(LanguageTable::Get("leave_diamonds"));
    // Nothing at stake gives an empty text, which OnLeaveClicked takes as leave to go without
    // asking.
    return fmt::format("{}", fmt::join(lines, "\n"));
}

}

void PausePanel::Init() {
    PageParts parts(*this);
    popUp = GetComponent<PopUpPanel>();
    main = parts.Get<CanvasGroup>("Stop");
    settings = parts.Get<CanvasGroup>("Stop_SetPanel");
    parts.OnClick("RecoverBtn", this, &PausePanel::OnResumeClicked);
    parts.OnClick("LeaveBtn", this, &PausePanel::OnLeaveClicked);
    parts.OnClick("SetBtn", this, &PausePanel::OnSettingsClicked);
    parts.OnClick("Return", this, &PausePanel::OnReturnClicked);
}

void PausePanel::Open() {
    AdsManager::StopWaiting();  // none plays over this page
    // Opening twice replaces the earlier standstill instead of adding to it.
    standstill.emplace();
    Control::DisableMovementControl();
    ShowMain();
    popUp->Open();
    Sight::ForgetUntilPause(Object());  // it may open by itself, under a thumb that steers
}

void PausePanel::Reset() {
    standstill.reset();
    // After the end of the standstill, so that 1 is what holds, whatever the scale was before.
    Time::SetScale(1);
    popUp->CloseAtOnce();
}

void PausePanel::OnResumeClicked() {
    switching.Stop();
    standstill.reset();
    Control::EnableMovementControl();
    popUp->Close();
}

void PausePanel::OnLeaveClicked() {
    std::string loss = LossText();
    // No loss, no question.
    if (loss.empty()) return Leave();
    UIBtnsConfirmTips::Warn({.description = loss,
                             .onConfirm = [this] { Leave(); },
                             .onCancel = [this] { OnResumeClicked(); },
                             .title = {},
                             .okText = LanguageTable::Get("leave_now"),
                             .cancelText = LanguageTable::Get("label_resume")});
}

void PausePanel::Leave() {
    // The overlay calls back later; the Ref tells whether the panel still exists by then.
    Overlay::Show(Overlay::UsualSeconds, [panel = Ref(this)] {
        if (panel) panel->LeaveLevel();
    });
}

void PausePanel::LeaveLevel() {
    // The level goes before the menu is asked for, and the overlay is lifted last, so that the
    // change takes place beneath it.
    Reset();
    LevelController::UnloadLevel();
    MenuWanted.Raise();
    Overlay::Hide(Overlay::UsualSeconds);
}

void PausePanel::OnSettingsClicked() { Switch(*main, *settings, SwitchDistance); }

void PausePanel::OnReturnClicked() { Switch(*settings, *main, -SwitchDistance); }

void PausePanel::ShowMain() {
    // A switch that is still running would go on moving the panels after they have been set.
    switching.Stop();
    main->Object().SetActive(true);
    settings->Object().SetActive(false);
    Place(*main, 0, 1);
}

void PausePanel::Switch(CanvasGroup& outgoing, CanvasGroup& incoming, float distance) {
    switching.Stop();
    incoming.Object().SetActive(true);
    // Time stands still here, so the slide runs unscaled. With a distance of 40, halfway through
    // the easing the incoming panel is at 20 and the outgoing one at -20, both at half alpha.
    switching = StartRoutine(Motion::PlayUnscaled(SwitchSeconds, [&outgoing, &incoming, distance](float part) {
        float eased = Motion::EaseOut(part);
        Place(incoming, distance * (1 - eased), eased);
        Place(outgoing, -distance * eased, 1 - eased);
        // Both stay active during the slide; the outgoing one goes off at the very last step.
        if (part == 1) outgoing.Object().SetActive(false);
    }));
}

}
