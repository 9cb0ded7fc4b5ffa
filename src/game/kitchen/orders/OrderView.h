#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/motion/Tween.h"
#include "engine/tasks/Promise.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/kitchen/model/OrderModel.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class CanvasGroup;
class Image;
class ParticleSystem;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class FlyingItemsManager;
class IOrderItemCompleter;
class OrderItemController;
class OrderSlider;
class SkeletonGraphicsWrapper;

/// The bubble over a visitor: a slot for each dish, and the hearts. It pops up with the order, and bursts
/// when the last checkmark has been seen. A visitor who was served leaves a coin for each heart.
class OrderView : public BaseLevelComponent {
public:
    /// The game has no such booster.
    static constexpr bool IsCompleteAllOrderBoosterActive = false;
    /// In the level that is played; false outside one.
    static bool IsBoosterActive(BoosterType type);

    Engine::Ease AppearAnim;
    float AppearDuration = 0.75f;
    float DisappearDuration = 0.3f;
    float DisappearScale = 1.5f;
    Engine::Ref<Engine::CanvasGroup> RootCanvasGroup;
    /// Tips start here.
    Engine::Ref<Engine::SceneObject> BubbleRoot;
    Engine::Ref<Rerorod::OrderSlider> OrderSlider;
    // May be missing
    Engine::Ref<SkeletonGraphicsWrapper> OrderWaveAnimation;
    Engine::Ref<Engine::ParticleSystem> OrderWaveParticles;
    Engine::Ref<Engine::Image> BubbleBack;
    Engine::Asset<Engine::Sprite> CustomBubbleBack;
    Engine::Vector2 CustomBubbleSize;

    bool IsFree() const { return OpenItemsCount() == 0; }
    bool OrderAboutToBeCompleted() const { return OpenItemsCount() == 1; }

    /// Gives the slots in use. Throws, and stays free, when there are too few or a food is unknown.
    std::vector<Engine::Ref<OrderItemController>> Setup(const std::vector<OrderItemModel>& items);
    void InitHearts(int32_t numberOfHearts);
    void SliderProgress(float progress);
    void PlayStartPositiveEffect();
    /// False for a slot of another bubble.
    bool CompleteItem(OrderItemController& item, IOrderItemCompleter* orderSender);
    /// Gives up what is open. Resolves when the bubble has burst, also when something failed on the way.
    Engine::Promise<> FinishOrder();
    void AnimateCustomerTips(int32_t heartsLeft, bool isFree, bool isCompleteByBooster);
    void HideContainer();

    void Show() override;
    void Init(LevelStarter& starter) override;

private:
    size_t OpenItemsCount() const;
    void ClearSlots();
    void Burst(const Engine::Promise<>& done);
    void RestoreLook();
    void PauseFinishAnimation();
    void TrySetupCustomBubble();

    std::vector<Engine::Ref<OrderItemController>> _slots;
    Engine::Ref<FlyingItemsManager> _flyingItemsManager;
    Engine::Sequence _sequence;
    Engine::Vector3 _scale{1, 1, 1};
    int32_t _initialHeartsCount = 0;
};

}  // namespace Rerorod
