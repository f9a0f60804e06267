/*
 * Keeps the static list of pages, sets each one up once and carries out showing and hiding. Init
 * collects the pages of the scene and InitPages then sets them up and hides them; later pages come
 * in through RegisterPage. Show and Hide switch the canvas and hit testing, let the page play its
 * animation and then raise PageOpened or PageClosed.
 */
#include "game/interface/framework/UIController.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/CanvasGroup.h"
#include "game/services/AudioController.h"
#include "game/services/GameServices.h"
#include "game/services/UiSelectableDisabledStyleNormalizer.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIController)

void UIController::Init() {
    instance = this;
    GameServices::Register<UIController>(this);
    // The list is static and outlives a scene, so entries from the last one must go first.
    pages.clear();
    // Pages below this object come first; Add ignores a type it already has, so they win over
    // others in the scene.
    for (UIPage* page : GetComponentsInChildren<UIPage>(Include::Inactive)) Add(page);
    for (UIPage* page : Scenes::FindAll<UIPage>(Include::Inactive)) Add(page);
}

void UIController::InitPages() {
    // A page may bring others along while it is set up.
    for (std::size_t i = 0; i < pages.size(); ++i) {
        if (!pages[i]) continue;
        InitOnce(*pages[i]);
        pages[i]->DisableCanvas();
    }
}

void UIController::RegisterPage(UIPage* page) {
    if (!page || Find(typeid(*page))) return;
    Add(page);
    InitOnce(*page);
}

void UIController::Add(UIPage* page) {
    if (!Find(typeid(*page))) pages.push_back(page);
}

void UIController::InitOnce(UIPage& page) {
    // Marked before Init runs, so a page that registers itself meanwhile is not set up twice, and
    // one that throws is not tried again.
    if (std::exchange(page.isInitialized, true)) return;
    try {
        page.Init();
    } catch (const std::exception& error) {
        Log::Error("[UIController] the page \"{}\" could not be set up: {}", page.Object().Name(), error.what());
    }
    UiSelectableDisabledStyleNormalizer::ApplyToSubtree(page.Object());
}

UIPage* UIController::Find(std::type_index type) {
    for (const Ref<UIPage>& kept : pages) {
        UIPage* page = kept.Get();
        // Compares the exact type: a page of a derived class is not found under its base.
        if (page && std::type_index(typeid(*page)) == type) return page;
    }
    return nullptr;
}

std::vector<UIPage*> UIController::DisplayedPages() {
    std::vector<UIPage*> displayed;
    for (const Ref<UIPage>& page : pages)
        if (page && page->IsPageDisplayed()) displayed.push_back(page.Get());
    // Pages of equal order stay in the order they were added; one without a canvas counts as 0.
    std::ranges::stable_sort(displayed, {}, [](UIPage* page) { return page->Canvas() ? page->Canvas()->Order() : 0; });
    return displayed;
}

Canvas* UIController::MainCanvas() { return instance ? instance->GetComponent<Canvas>() : nullptr; }

void UIController::Show(UIPage* page, std::type_index type) {
    if (!page) return Log::Error("[UIController] the page {} is not in this scene", type.name());
    // Read before EnableCanvas sets the flag. Showing a page again plays no sound, but does run
    // its animation and raise the event.
    bool wasDisplayed = page->WasShown();
    for (SceneObject* object = &page->Object(); object; object = object->Parent()) object->SetActive(true);
    page->EnableCanvas();
    if (Canvas* canvas = page->Canvas()) {
        canvas->SetOwnOrder(true);
        canvas->SetOrder(page->SortingOrder());
    }
    page->SetHitTesting(true);
    if (auto* group = page->GetComponent<CanvasGroup>()) group->SetAlpha(1);
    if (!wasDisplayed) AudioController::PlayPanelOpenSound();
    page->PlayShowAnimation();
    UiSelectableDisabledStyleNormalizer::ApplyToSubtree(page->Object());  // it may have made new ones
    PageOpened.Raise(page, type);
}

void UIController::Hide(UIPage* page) {
    // Asks WasShown, so a page whose parent is switched off is still closed properly.
    if (!page || !page->WasShown()) return;
    page->SetHitTesting(false);
    page->DisableCanvas();
    page->PlayHideAnimation();
    PageClosed.Raise(page, typeid(*page));
}

void UIController::OnPageOpened(UIPage* page) {
    if (page) PageOpened.Raise(page, typeid(*page));
}

void UIController::OnPageClosed(UIPage* page) {
    if (page) PageClosed.Raise(page, typeid(*page));
}

}
