#pragma once

#include <memory>
#include <string>

#include "game/basics/enums/LevelEnums.h"
#include "game/core/state/StateController.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

struct CrosswordsConfig;
struct CrosswordsLevelInfo;
struct GameLevelsConfig;
struct LevelId;
struct LevelInfo;

/// Knows all levels that are played with words. Each level type has a config of its own: phrases one for each
/// language, and prestige rounds another variant of either. A level's index is its place in that config. What
/// was read once stays until the configs are refreshed, so that a level does not change under its player.
class BalanceController : public StateController<BaseState> {
public:
    explicit BalanceController(GameState& owner);
    ~BalanceController() override;

    void PostLoad() override;
    void TryRefreshConfig() override { ReloadCurrentConfig(); }
    /// Forgets all levels: whoever asks next gets those of the newest configs.
    void ReloadCurrentConfig();

    int32_t GetLevelsCount(LevelHandlerType type);
    /// New configs may have fewer levels than those by which one was chosen.
    bool HasLevel(const LevelId& levelId);
    /// Whether more regular levels of the type may come from the server, as after an update of the program.
    bool AreLevelsOutdated(LevelHandlerType type) const;
    /// Null for levels beyond the last, and for levels of the other kind.
    std::shared_ptr<const LevelInfo> GetLevelInfoById(const LevelId& levelId);
    std::shared_ptr<const CrosswordsLevelInfo> GetCrosswordsLevelInfoById(const LevelId& levelId);

    /// Null when the type plays no phrases, or there is no such config.
    std::shared_ptr<const GameLevelsConfig> TryGetLevelsConfig(LevelHandlerType type);
    std::shared_ptr<const CrosswordsConfig> TryGetCrosswordsLevelsConfig(LevelHandlerType type);

private:
    template <class Config>
    using ByVariant = Runtime::OrderedMap<std::string, std::shared_ptr<const Config>>;

    /// Those of the prestige round, or the regular ones. Levels that a round names and that are not there
    /// give way to its usual ones.
    template <class Config>
    std::shared_ptr<const Config> FindLevels(ByVariant<Config>& known, const std::string& locale,
                                             bool isPrestige, std::string_view failure) const;

    ByVariant<GameLevelsConfig> _levelsConfigs;
    ByVariant<CrosswordsConfig> _crosswordsConfigs;
};

}  // namespace Rerorod
