#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

// Small signs at the edge of the screen for what the camera doesn't show: enemies, hearts, chests and open exits, and
// once the room is clear what doesn't come along by itself. Its object is the layer they lie in.
class OffscreenTips : public Component {
public:
    enum class TipIconType { Enemy, AlertedEnemy, Heal, TreasureBox, Exit, Diamond };

    void HideAtOnce();

    void OnAfterFrame() override;

    // Where the way from the middle of the area to a point leaves it, and in which direction that lies, in degrees.
    struct EdgePlace {
        Vector2 point;
        float angle = 0;
    };
    static EdgePlace FindEdgePlace(const Rect& area, Vector2 target);

private:
    using Key = std::pair<std::int64_t, TipIconType>;  // of whom or what it tells
    struct Tip {
        Ref<CanvasGroup> group;
        Ref<SceneObject> danger;
        bool isWanted = true;
        Vector2 position, goal;
        float rotation = 0, goalRotation = 0;
    };

    void Refresh();
    void ShowEnemies();
    void ShowLoot();
    void ShowExits();
    void ShowWhatWouldStayBehind();
    // At whatever isn't in sight.
    void Point(const Component& target, float height, TipIconType type, bool isDangerous = false);
    void PointTowards(const Component& target, float height, TipIconType type, bool isDangerous = false);
    bool IsInSight(Vector3 point) const;
    Tip& Take(const Key& key);

    // False once it has faded away.
    bool Advance(Tip& tip);
    void Place(Tip& tip) const;

    Ref<SceneObject> tipsTemplate;
    Ref<Sprite> enemyTipSprite, enemyAlertedTipSprite, healTipSprite, treasureBoxTipSprite, exitTipSprite,
        diamondTipSprite;
    float tipsEdgePadding = 80;
    Insets coveredEdges;  // where other parts of the page lie
    float tipsRefreshInterval = 0.05f;
    float tipsFadeDuration = 0.2f;
    float tipsVisibleViewportMargin = 0.04f;
    float tipsPositionSmoothSpeed = 18, tipsRotationSmoothSpeed = 18;

    std::optional<Pool> tipsPool;
    std::map<Key, Tip> tips;
    float nextTipsRefreshTime = 0;
    BOOST_DESCRIBE_CLASS(OffscreenTips, (Component), (), (),
                         (tipsTemplate, enemyTipSprite, enemyAlertedTipSprite, healTipSprite, treasureBoxTipSprite,
                          exitTipSprite, diamondTipSprite, tipsEdgePadding, coveredEdges, tipsRefreshInterval,
                          tipsFadeDuration, tipsVisibleViewportMargin, tipsPositionSmoothSpeed,
                          tipsRotationSmoothSpeed))
};

}
