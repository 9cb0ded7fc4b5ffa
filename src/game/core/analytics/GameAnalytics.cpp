/*
 * Builds the analytics client from its settings; Facade reaches it through the application's
 * context, which must exist by then.
 */
#include "game/core/analytics/GameAnalytics.h"

#include "game/core/context/OrvantaContext.h"
#include "libs/analytics/CustomAnalyticsSettings.h"

namespace Rerorod {

GameAnalytics::GameAnalytics(const QL::CustomAnalyticsSettings& settings) : Amplitude(settings) {}

QL::AnalyticsFacade& GameAnalytics::Facade() {
    return OrvantaContext::Instance().GameAnalytics->Amplitude;
}

}  // namespace Rerorod
