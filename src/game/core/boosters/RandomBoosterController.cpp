/*
 * Works out from the config and the player's progress how many boosters may be drawn on the
 * current level, draws one among the unlocked, and records it in the saved state. The level's
 * number picks a config entry, and that entry's amount is the cap. The draw itself checks neither
 * the cap nor the try count; those are separate questions for the caller. Until a config is loaded
 * no level is affected, so the cap is 0.
 */
#include "game/core/boosters/RandomBoosterController.h"

#include <algorithm>

#include "game/basics/RandomExtension.h"
#include "game/basics/enums/BoosterCategory.h"
#include "game/config/boosters/RandomBoosterConfig.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/boosters/RandomBoosterState.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

RandomBoosterController::RandomBoosterController(GameState& owner, OrvantaContext& context,
                                                 ProgressController& progress, BoostersController& boosters)
    : StateController(owner), _context(context), _progress(progress), _boosters(boosters) {}

RandomBoosterController::~RandomBoosterController() = default;

void RandomBoosterController::TryRefreshConfig() {
    // Lists and entries handed out earlier point into the old config, so they must not be kept
    // across a refresh.
    _config = _context.ConfigsLoader->GetLatest<RandomBoosterConfig>();
}

int32_t RandomBoosterController::CurrentLevelGlobalIndex() const {
    // With 4 levels of the current type finished, the current one is number 5.
    return _progress.FinishedCurrentTypeLevelsCount() + 1;
}

const std::vector<RandomBoosterLevelInfo>& RandomBoosterController::AffectedLevels() const {
    // Static because the function returns a reference, which has to outlive the call even when
    // there is no config.
    static const std::vector<RandomBoosterLevelInfo> none;
    if (!_config) return none;
    return _progress.IsPrestigeRunning() ? _config->PrestigeLevelBoostersInfo.AffectedLevels
                                         : _config->AffectedLevels;
}

const RandomBoosterLevelInfo* RandomBoosterController::GetRandomBoosterLevelInfo(int32_t globalIndex) const {
    for (const RandomBoosterLevelInfo& info : AffectedLevels()) {
        if (info.GlobalLevelIndex == globalIndex) return &info;
    }
    return nullptr;
}

int32_t RandomBoosterController::MaxRandomBoostersOnCurrentLevel() const {
    const RandomBoosterLevelInfo* info = GetRandomBoosterLevelInfo(CurrentLevelGlobalIndex());
    return info ? info->MaxAdBoostersAmount : 0;
}

bool RandomBoosterController::IsEnabledRandomBoosterOnCurrentLevel() const {
    return MaxRandomBoostersOnCurrentLevel() >= 1 && _progress.LevelTryAttempts() == 0;
}

bool RandomBoosterController::HasNotForceSelectedUnlockedBoosters() const {
    return std::ranges::any_of(BoosterTypeExtensions::PreLevelBoosters,
                               [this](BoosterType type) { return CanBeDrawn(type); });
}

bool RandomBoosterController::SelectedMaxAdBoosters() const {
    // Where the cap is 0 this is true with nothing selected, since 0 >= 0.
    return std::ssize(SelectedPreLevelAdBoosters()) >= MaxRandomBoostersOnCurrentLevel();
}

bool RandomBoosterController::CanBeDrawn(BoosterType type) const {
    return _boosters.IsBoosterUnlocked(type) && !HasAdBoosterForLevel(type);
}

BoosterType RandomBoosterController::GetRandomUnlockedPreLevelBooster(
    const std::vector<BoosterType>& notSelectedManuallyBoosters) const {
    std::vector<BoosterType> owned, lacking;
    for (const BoosterType type : notSelectedManuallyBoosters) {
        // A type already drawn for this level is left out, so repeated draws bring different
        // boosters.
        if (CanBeDrawn(type)) (_boosters.GetBoosterAmount(type) > 0 ? owned : lacking).push_back(type);
    }
    // Owned types count only when none is lacking: with A lacking and B and C owned, A is certain.
    // With both lists empty the fallback None comes back.
    return GetRandomElement(lacking.empty() ? owned : lacking, BoosterType::None);
}

void RandomBoosterController::SelectRandomPreLeveLBooster(
    const std::vector<BoosterType>& notSelectedManuallyBoosters) {
    const BoosterType type = GetRandomUnlockedPreLevelBooster(notSelectedManuallyBoosters);
    if (type != BoosterType::None) SelectPreLevelBoosterByAd(type);
}

void RandomBoosterController::SelectPreLevelBoosterByAd(BoosterType type) {
    if (!HasAdBoosterForLevel(type)) _state->SelectedAdPreLevelBoosts.push_back(type);
    Owner.Save(false);
}

const std::vector<BoosterType>& RandomBoosterController::SelectedPreLevelAdBoosters() const {
    return _state->SelectedAdPreLevelBoosts;
}

bool RandomBoosterController::HasAdBoosterForLevel(BoosterType type) const {
    return std::ranges::count(SelectedPreLevelAdBoosters(), type) > 0;
}

void RandomBoosterController::ClearAdBoostersSelection() {
    // The exchange empties the saved list as it hands it over. A second call with no draw in
    // between therefore leaves PreviousAdBoosters empty too.
    PreviousAdBoosters = std::exchange(_state->SelectedAdPreLevelBoosts, {});
    Owner.Save(false);
}

}  // namespace Rerorod
