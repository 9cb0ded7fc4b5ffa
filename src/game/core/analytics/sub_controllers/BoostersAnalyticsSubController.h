/*
 * Keeps the booster counts and their summed worth in the user properties. Changes of amount
 * refresh them at any time, while endless changes do so only outside a level, which the flag keeps
 * track of.
 */
#pragma once

#include "game/basics/enums/EnumFactories.h"
#include "game/core/analytics/AnalyticsHelper.h"
#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/boosters/BoostersController.h"
#include "game/events/LevelEvents.h"
#include "game/events/ResourceEvents.h"

namespace Rerorod {

/// Tells how many boosters the player has, and what they are worth in coins.
class BoostersAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override {
        RefreshOn<BoosterAmountChanged>();
        On<BoosterEndlessChanged>([this](const BoosterEndlessChanged&) {
            if (!_levelStarted) Refresh();
        });
        On<LevelStarted>([this](const LevelStarted&) {
            // Refreshes once as the level starts; from then on endless changes are ignored until
            // LevelFinished clears the flag.
            Refresh();
            _levelStarted = true;
        });
        On<LevelFinished>([this](const LevelFinished&) { _levelStarted = false; });
    }

private:
    void Refresh() override {
        const BoostersController& boosters = *Game().BoostersController;
        float worth = 0;
        for (const BoosterType type : BoosterTypeFactory::GetValues()) {
            if (type == BoosterType::None) continue;
            const int32_t count = boosters.GetBoosterAmount(type);
            const std::string name = AnalyticsHelper::BoosterTypeToPropertyName(type);
            // A type without a property name gets no count of its own but still adds to the worth.
            // Three boosters at a price of 50 add 150.
            if (!name.empty()) Set("booster_" + name + "_count", count);
            worth += static_cast<float>(count) * static_cast<float>(boosters.GetSingleBoosterPrice(type));
        }
        Set(UserProperties::BoostersInHard, worth);
    }

    bool _levelStarted = false;
};

}  // namespace Rerorod
