#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/screens/level/KitchenRules.h"
#include "ql/core/CustomTimer.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

struct AdditionalTimeBoosterInfo;
struct AdditionalVisitorsBoosterInfo;
struct BoosterAdditionalVisitors;
struct OrderCompleted;
struct VisitorLastVisitorLeft;
struct VisitorSpawned;

/// A limit of a kitchen level. It reports what is left as LevelTypeProgress. When nothing is, it completes a
/// level whose target is reached; otherwise it fires the event on which the session offers a last chance.
class BaseLevelTypeHandler : public std::enable_shared_from_this<BaseLevelTypeHandler> {
public:
    virtual ~BaseLevelTypeHandler() = default;

    virtual void DeInit() = 0;
    virtual void FrameUpdate() = 0;
    virtual void FireStatus() = 0;
    virtual bool IsLevelActive() const = 0;
    /// Uses the limit up.
    virtual void LoseByTarget() = 0;
};

/// All limits of a level.
class CombinedLevelTypeHandler : public BaseLevelTypeHandler, public ILevelLimits {
public:
    explicit CombinedLevelTypeHandler(std::vector<std::shared_ptr<BaseLevelTypeHandler>> handlers)
        : _handlers(std::move(handlers)) {}

    /// Null when the level has no such limit.
    template <class T>
    T* GetHandler() const {
        for (const auto& handler : _handlers) {
            if (T* found = dynamic_cast<T*>(handler.get())) return found;
        }
        return nullptr;
    }

    void DeInit() override;
    void FrameUpdate() override;
    void FireStatus() override;
    bool IsLevelActive() const override;
    bool HasTimeLimit() const override;
    void UpdateTimer(float seconds) override;
    /// The first limit.
    void LoseByTarget() override;
    template <class T>
    void LoseByTarget() {
        LoseBy(GetHandler<T>(), typeid(T));
    }

private:
    static void LoseBy(BaseLevelTypeHandler* handler, const std::type_info& type);

    const std::vector<std::shared_ptr<BaseLevelTypeHandler>> _handlers;
};

/// The level's clock. It stands still while the game is paused, lets nobody in shortly before the end, and
/// ticks aloud in the last seconds.
class TimeLevelTypeHandler : public BaseLevelTypeHandler {
public:
    static constexpr float StartClockSound = 10;

    /// Seconds
    TimeLevelTypeHandler(float levelTime, float visitorsBlockTime);

    QL::TimeDelta LevelTimeLeft() const { return QL::TimeDelta::FromSec(SecondsLeft()); }
    /// A new clock; one with time on it opens a level again whose time was up.
    void UpdateTimer(float seconds);
    /// Gives the seconds that are left. After DeInit there are none, and nothing is reported.
    float FireTimerStatus();

    // Each does nothing when it is so already.
    void PlayClockSound();
    void StopClockSound();

    /// What the balance says about the booster that adds time.
    static AdditionalTimeBoosterInfo BoosterInfo();

    void DeInit() override;
    void FrameUpdate() override;
    void FireStatus() override { FireTimerStatus(); }
    bool IsLevelActive() const override { return _isLevelActive; }
    void LoseByTarget() override { UpdateTimer(0); }

private:
    float SecondsLeft() const { return _levelTimer ? _levelTimer->Interval - _levelTimer->Timer : 0; }

    std::optional<QL::CustomTimer> _levelTimer;
    const float _spawnVisitorsBlockTime;
    bool _clockSoundPlaying = false;
    bool _isLevelActive = true;
};

/// Lets so many visitors in, and ends the level when the last has left. Those of tutorials do not count.
class VisitorsLevelTypeHandler : public BaseLevelTypeHandler {
public:
    /// What the extra visitors of a booster order between them.
    static constexpr int32_t BoosterDishes = 5;

    explicit VisitorsLevelTypeHandler(int32_t visitorsAmount);
    ~VisitorsLevelTypeHandler() override { VisitorsLevelTypeHandler::DeInit(); }

    std::string FormTextForVisitorView() const;
    /// What the balance says about the booster that adds visitors.
    static AdditionalVisitorsBoosterInfo BoosterInfo();

    void DeInit() override;
    void FrameUpdate() override {}
    void FireStatus() override;
    bool IsLevelActive() const override { return true; }
    void LoseByTarget() override;

private:
    void OnVisitorSpawned(const VisitorSpawned& event);
    void OnOrderCompleted(const OrderCompleted& event);
    void OnLastVisitorLeft(const VisitorLastVisitorLeft&);
    void OnAdditionalVisitors(const BoosterAdditionalVisitors&);

    const int32_t _initAmount;
    int32_t _visitorsRemaining;
    int32_t _visitorsSpawnedAndUnserved = 0;
};

}  // namespace Rerorod
