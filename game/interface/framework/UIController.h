#pragma once

#include <functional>
#include <typeindex>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"
#include "game/interface/framework/UIPage.h"

namespace Tolvane {

using namespace Engine;

// Knows the pages of the scene, one of each type, and shows and hides them:
//
//     UIController::ShowPage<UIMainMenu>();
//     UIController::HidePage<UIGame>([] { UIController::ShowPage<UIGameOver>(); });
//
// It sits on the object with the main canvas; the pages lie below it.
class UIController : public Component {
public:
    // Finds the pages of this scene.
    void Init();
    // Sets every page up and leaves it hidden.
    void InitPages();

    template <class T>
    static T* GetPage() {
        return static_cast<T*>(Find(typeid(T)));
    }
    static void ShowPage(UIPage& page) { Show(&page, typeid(page)); }
    static void HidePage(UIPage& page) { Hide(&page); }
    template <class T>
    static void ShowPage() {
        T* page = GetPage<T>();
        // Pages that were made after the start are found in the scene.
        if (!page && (page = Scenes::FindFirst<T>(Include::Inactive))) RegisterPage(page);
        Show(page, typeid(T));
    }
    // The callback runs at once, also when the page was not shown.
    template <class T>
    static void HidePage(const std::function<void()>& onPageClosed = {}) {
        Hide(GetPage<T>());
        if (onPageClosed) onPageClosed();
    }
    template <class T>
    static bool IsDisplayed() {
        T* page = GetPage<T>();
        return page && page->IsPageDisplayed();
    }
    static void RegisterPage(UIPage* page);
    // Every page that is shown, from the lowest order up.
    static std::vector<UIPage*> DisplayedPages();

    static Canvas* MainCanvas();

    // Pages may report a second time when their own animation has ended.
    static void OnPageOpened(UIPage* page);
    static void OnPageClosed(UIPage* page);
    static inline Event<UIPage*, std::type_index> PageOpened;
    static inline Event<UIPage*, std::type_index> PageClosed;

private:
    static UIPage* Find(std::type_index type);
    static void Show(UIPage* page, std::type_index type);
    static void Hide(UIPage* page);
    static void Add(UIPage* page);
    static void InitOnce(UIPage& page);

    static inline Ref<UIController> instance;
    static inline std::vector<Ref<UIPage>> pages;
    BOOST_DESCRIBE_CLASS(UIController, (Component), (), (), ())
};

}
