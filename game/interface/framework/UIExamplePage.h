#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/interface/framework/UIPage.h"

namespace Tolvane {

using namespace Engine;

// The smallest whole page, to begin a new one with: a ground that fades in, and a button that closes it.
// content/templates/Pages/UIExamplePage.xml is its template.
class UIExamplePage : public UIPage {
public:
    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;

private:
    Routine FadeIn();
    void OnCloseButtonClicked();

    Ref<Image> backgroundImage;
    Ref<Button> closeButton;
    Color defaultBackgroundColor;
    BOOST_DESCRIBE_CLASS(UIExamplePage, (UIPage), (), (), (backgroundImage, closeButton))
};

}
