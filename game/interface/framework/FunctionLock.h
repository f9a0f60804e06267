#pragma once

#include <set>
#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "game/rules/progression/FunctionUnlockFeature.h"

namespace Tolvane {

using namespace Engine;

// On a button whose page opens later in the game: until then it is quiet and bears a padlock. Whoever has seen it shut
// sees it open.
class FunctionLock : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void Show(float openPart);
    Routine Open();

    FunctionUnlockFeature feature = FunctionUnlockFeature::None;  // for what is still to come
    Ref<CanvasGroup> lock;
    std::vector<Ref<CanvasGroup>> quietParts;
    static inline std::set<FunctionUnlockFeature> seenShut;
    BOOST_DESCRIBE_CLASS(FunctionLock, (Component), (), (), (feature, lock, quietParts))
};

}
