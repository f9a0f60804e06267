/*
 * Switches an image between its Chinese sprite and the one it had when it was created, at each
 * enable and at each change of language while it is enabled.
 */
#include "game/interface/framework/LocalizedImage.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Image.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LocalizedImage)

void LocalizedImage::OnCreated() { usualSprite = GetComponent<Image>()->CurrentSprite(); }

void LocalizedImage::OnEnabled() {
    LanguageTable::LanguageChanged.Add(this, &LocalizedImage::Apply);
    // A change made while it was disabled went unheard, so the language is read afresh.
    Apply();
}

void LocalizedImage::OnDisabled() { LanguageTable::LanguageChanged.Remove(this, &LocalizedImage::Apply); }

void LocalizedImage::Apply() {
    GetComponent<Image>()->SetSprite(LocalizedNumberFormatter::IsChineseLanguage() ? chineseSprite.Get()
                                                                                   : usualSprite.Get());
}

}
