#pragma once

#include <deque>
#include <vector>

#include "engine/motion/Ease.h"
#include "engine/tasks/Task.h"
#include "game/screens/level/hud/combo/ComboView.h"

namespace Rerorod {

struct CoinsTargetSet;
class CoinsTextAnimator;
class FlyingReward;
class TipsSmileAnimator;

/// Lets what a dish pays, and a visitor's tips, fly to the money counter. It has a fixed set of coins: a
/// flight takes those that are idle, while its text always tells the whole amount.
class FlyingItemsManager : public Engine::Component, public IComboRewardFlight {
public:
    static constexpr int32_t CoinsForOneOrder = 10;

    /// How the coins of one kind of flight pop up, rise and leave. Times are seconds.
    struct CoinsLook {
        Engine::Vector3 Offset;
        float AppearanceTime = 0.2f;
        float FloatingUpDuration = 0.75f;
        float FloatingUpDistance = 35;
        float FirstCoinFlyDelay = 0.43f;
        /// Between one coin and the next.
        float FlyStep = 0.03f;
        Engine::Ease AppearanceEase;
        Engine::Ease FloatingUpEase;
    };

    std::vector<Engine::Ref<FlyingReward>> OrderCoins;
    CoinsLook OrderCoinsLook;
    CoinsLook TipsCoinsLook{{}, 0.2f, 1.13f, 45, 0.5f, 0.03f, {}, {}};
    float TipsBlockAppearanceDelay = 0;
    float CompleteByBoosterDelay = 0.5f;
    // May be missing
    Engine::Ref<CoinsTextAnimator> OrderCoinsTextAnimator;
    Engine::Ref<CoinsTextAnimator> TipsCoinsTextAnimator;
    Engine::Ref<Rerorod::TipsSmileAnimator> TipsSmileAnimator;

    /// Once, before the first flight.
    void Init() override;
    /// Until there is one, coins vanish where they are.
    void SetupTarget(const CoinsTargetSet& event);

    // They end when the last coin has arrived.
    Engine::Task<> FlyMoney(Engine::Vector3 startPos, int32_t amount);
    Engine::Task<> FlyTips(const Engine::SceneObject& bubble, int32_t amount, bool isCompleteByBooster);
    void Fly(Engine::Vector3 startPosition, int32_t amount) override {
        FlyMoney(startPosition, amount).Forget();
    }

private:
    Engine::Task<> FlyCoins(Engine::Vector3 startPos, int32_t amount, CoinsLook look);
    Engine::Task<> FlyCoin(Engine::Ref<FlyingReward> coin, Engine::Vector3 startPos, int32_t index,
                           CoinsLook look);
    void Release(const Engine::Ref<FlyingReward>& coin);

    std::deque<Engine::Ref<FlyingReward>> _freeCoins;
    Engine::Ref<Engine::SceneObject> _coinsTargetPoint;
};

}  // namespace Rerorod
