/*
 * Keeps the list of canvases and runs two steps of the interface, pointer events and layout. Both
 * start with FollowScreen, so canvases learn of a new screen size or safe area before anything is
 * hit or laid out. ShownCanvases picks those that are seen, on the screen or in the world, and
 * sorts them.
 */
#include "engine/ui/Interface.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "engine/ui/EventSystem.h"
#include "engine/ui/InputModule.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sight.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {

namespace {

std::vector<Ref<Canvas>> canvases;
Vector2 knownScreen;
Rect knownSafeArea;

// The places of an object and its ancestors among their siblings, from the root on.
std::vector<int> PathTo(const SceneObject& object) {
    // Compared as lists, these put a parent before its children and those before its next sibling:
    // 0 2, then 0 2 1, then 0 3.
    std::vector<int> path;
    for (const SceneObject* node = &object; node; node = node->Parent()) path.push_back(node->SiblingIndex());
    std::ranges::reverse(path);
    return path;
}

}

void Interface::AddCanvas(Canvas& canvas) {
    if (std::ranges::find(canvases, Ref<Canvas>(&canvas)) == canvases.end()) canvases.push_back(&canvas);
}

std::vector<Canvas*> Interface::ScreenCanvases() { return ShownCanvases(false); }
std::vector<Canvas*> Interface::WorldCanvases() { return ShownCanvases(true); }

std::vector<Canvas*> Interface::ShownCanvases(bool inWorld) {
    // Entries of canvases that are gone are dropped only here, which is why the loops in
    // FollowScreen test each one.
    std::erase_if(canvases, [](const Ref<Canvas>& canvas) { return !canvas; });
    struct Entry {
        int order;
        std::vector<int> path;
        Canvas* canvas;
        bool operator<(const Entry& other) const { return std::tie(order, path) < std::tie(other.order, other.path); }
    };
    std::vector<Entry> shown;
    for (const Ref<Canvas>& canvas : canvases)
        if (canvas->HasPicture() && canvas->IsShown() && (canvas->CurrentMode() == Canvas::Mode::World) == inWorld)
            shown.push_back({canvas->Order(), PathTo(canvas->Object()), canvas.Get()});
    std::ranges::sort(shown, std::less());
    std::vector<Canvas*> inOrder;
    for (const Entry& entry : shown) inOrder.push_back(entry.canvas);
    return inOrder;
}

void Interface::FollowScreen() {
    // Done on each call, even when the screen is the same.
    for (const Ref<Canvas>& canvas : canvases)
        if (canvas) canvas->StandBeforeCamera();
    if (knownScreen == Screen::Size() && knownSafeArea == Screen::SafeArea()) return;
    knownScreen = Screen::Size();
    knownSafeArea = Screen::SafeArea();
    for (const Ref<Canvas>& canvas : canvases)
        if (canvas && canvas->CoversScreen()) canvas->MarkScreenChanged();
}

void Interface::DeliverPointerEvents() {
    FollowScreen();
    Sight::NoteShown();
    EventSystem* system = EventSystem::Current();
    InputModule* module = system ? system->GetComponent<InputModule>() : nullptr;
    if (module && module->IsActiveAndEnabled()) module->DeliverEvents(*system);
}

void Interface::UpdateLayout() {
    FollowScreen();
    // Lists then advance on sizes that are up to date, and Sight looks once the second pass has
    // placed everything.
    Layout::UpdateAllNow();
    ScrollView::AdvanceAll();
    Layout::UpdateAllNow();  // lists that fill themselves as they scroll
    Sight::Look();
}

}
