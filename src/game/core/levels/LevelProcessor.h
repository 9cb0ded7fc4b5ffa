#pragma once

#include <any>
#include <string>

#include "game/basics/enums/LevelFinishReason.h"
#include "game/basics/ids/LevelId.h"
#include "runtime/DateTime.h"

namespace Rerorod {

class GameState;
struct CustomLoadingData;

/// How the levels of one type begin and end. A processor serves all levels of its type, and its times are
/// those of the latest.
class ILevelProcessor {
public:
    virtual ~ILevelProcessor() = default;

    virtual Runtime::DateTime StartLevelTime() const = 0;
    /// Zero until the level has ended.
    virtual Runtime::TimeSpan LevelTime() const = 0;
    virtual bool ContinueOnWin(const LevelId& level) const = 0;
    virtual bool CanStartLevel() const = 0;
    virtual bool UserCanBuyUpgrades() const = 0;
    virtual void StartLevel(const LevelId& levelId, const CustomLoadingData& loadingData) = 0;
    /// When the level is open: the player's life, if it costs one.
    virtual void TakeLife() = 0;
    virtual void FinishLevel(const LevelId& levelId, LevelFinishReason finishReason) = 0;
    virtual void ReturnFromLevel() = 0;
    virtual void GoToMetaScene(const std::any& parameters) = 0;
    /// Whether a win would bring back the life that the level has taken.
    virtual bool IsLifeAtStake() const = 0;
    virtual bool ShouldWarnOnFail() const = 0;
    virtual bool ShowProgressLoseWindow() = 0;
};

/// What all word levels share: their time is measured, a win brings back the life that the level took, and
/// nobody is warned who leaves.
class BaseLevelProcessor : public ILevelProcessor {
public:
    explicit BaseLevelProcessor(GameState& state) : _state(state) {}

    Runtime::DateTime StartLevelTime() const override { return _startLevelTime; }
    Runtime::TimeSpan LevelTime() const override { return _levelTime; }
    bool ContinueOnWin(const LevelId& level) const override;
    bool CanStartLevel() const override;
    bool UserCanBuyUpgrades() const override { return true; }
    void StartLevel(const LevelId& levelId, const CustomLoadingData& loadingData) override;
    void TakeLife() override {}
    void FinishLevel(const LevelId& levelId, LevelFinishReason finishReason) override;
    void ReturnFromLevel() override;
    void GoToMetaScene(const std::any& parameters) override;
    bool IsLifeAtStake() const override;
    bool ShouldWarnOnFail() const override { return false; }
    bool ShowProgressLoseWindow() override { return false; }
    bool IsContinueUnlocked() const { return false; }

protected:
    GameState& _state;
    bool _hasSpentLife = false;
    bool _hadOverLimitLives = false;  // the spent one lay above the maximum, and may return there

private:
    void StopClock();

    Runtime::DateTime _startLevelTime;
    Runtime::TimeSpan _levelTime;
};

/// Phrase levels cost a life, unless lives were endless when the player started.
class NormalLevelProcessor : public BaseLevelProcessor {
public:
    using BaseLevelProcessor::BaseLevelProcessor;

    void StartLevel(const LevelId& levelId, const CustomLoadingData& loadingData) override;
    void TakeLife() override;

private:
    bool _isFree = false;
};

/// Crosswords are free.
class CrosswordsLevelProcessor : public BaseLevelProcessor {
public:
    using BaseLevelProcessor::BaseLevelProcessor;

    void StartLevel(const LevelId& levelId, const CustomLoadingData& loadingData) override;
};

}  // namespace Rerorod
