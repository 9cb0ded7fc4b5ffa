#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
}

namespace Rerorod {

class RewardItemView;
struct RewardItem;

/// A bubble that lists what a chest or a pack holds. Only one of them is open at a time.
class RewardPopupView : public Engine::Component {
public:
    /// Holds the items.
    Engine::Ref<Engine::SceneObject> Layout;
    /// The bubble itself, which grows with them.
    Engine::Ref<Engine::SceneObject> Holder;
    Engine::Ref<RewardItemView> ItemViewFab;
    Engine::Vector2 MinSize{175, 160};
    /// What each further column and row adds.
    Engine::Vector2 ElementSize{95, 115};
    int32_t MaxColCount = 5;

    /// Adds to the items that are there.
    void Init(const std::vector<std::shared_ptr<RewardItem>>& items, bool instantShow);
    void DeInit();

    // Nothing happens while it is on its way.
    void Show();
    void Hide();
    void InstantShow();
    void InstantHide() { Rest(false); }
    static void InstantHideAll();

    bool IsShown() const { return _isShown; }
    bool IsInProgress() const { return _isInProgress; }

    void OnDisable() override;

private:
    /// The popups that can be seen.
    static std::vector<Engine::Ref<RewardPopupView>> Instances();
    void Animate(bool toShown);
    void Rest(bool isShown);

    Engine::Sequence _showHideSequence;
    std::vector<Engine::Ref<RewardItemView>> _spawnedItems;
    bool _isShown = false;
    bool _isInProgress = false;
};

}  // namespace Rerorod
