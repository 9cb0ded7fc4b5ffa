#include "game/core/shop/SalesExternalInfoProvider.h"

#include <string_view>

#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/core/abtests/AbTestController.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/environment/NetUtils.h"
#include "game/core/environment/SessionController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "ql/log/Log.h"
#include "ql/log/LogType.h"
#include "ql/log/LogUtility.h"

namespace Rerorod {

using Outside = SalesExternalInfoProvider;

static AdvertisementController& Ads() {
    return *GameState::Instance().AdvertisementController;
}

Runtime::DateTime Outside::CurrentTime() {
    return GameState::Instance().TimeController->InterpolatedTime();
}

const SessionController& Outside::SessionController() {
    return *GameState::Instance().SessionController;
}

Runtime::DateTime Outside::PrevSessionStartTime() {
    const auto& sessions = SessionController();
    return sessions.HasPreviousSession() ? sessions.PrevSessionStartTime() : sessions.SessionStartTime();
}

int32_t Outside::CurrencyBalance() {
    return GameState::Instance().CurrencyController->GetCurrencyValue(CurrencyType::Soft);
}

int32_t Outside::CompletedLinearLevelsCount() {
    return GameState::Instance().ProgressController->TotalCompletedLevelsCount();
}

int32_t Outside::CompletedPrestigeLevelsCount() {
    return GameState::Instance().ProgressController->FinishedPrestigeLevelsCount();
}

int32_t Outside::RewardVideoWatchCount() {
    return Ads().GetAdWatchCount(AdType::RewardedVideo);
}

int32_t Outside::LevelsSinceLastRewardVideo() {
    return Ads().LevelsSinceLastRewardVideo();
}

Runtime::DateTime Outside::LastRewardVideoWatchTime() {
    return Ads().GetLastWatchTime(AdType::RewardedVideo);
}

bool Outside::IsEndlessNoAdsActive() {
    return Ads().IsEndlessNoAdsActive();
}

double Outside::PlayerEcpm() {
    return Ads().PlayerEcpm();
}

bool Outside::UseManualSaleViewTrigger() {
    return GameState::Instance().DefsController->FeaturesInfo()->UseManualSaleViewTrigger;
}

bool Outside::IsAbTestCohortActive(const std::string& cohortName) {
    return GameState::Instance().AbTestController->IsGroupActive(cohortName);
}

std::string Outside::GetCdnSalesResourcesUrl() {
    return NetUtils::GetConfigsFolderUrl("sales");
}

bool Outside::IsLogEnabled() {
    return QL::LogUtility::IsTagRequired(RerorodLogTag::SalesManagement);
}

QL::LogCallback Outside::LogCallback() {
    return [](QL::LogType type, std::string_view message) {
        QL::Log::Trace(RerorodLogTag::SalesManagement, type, message);
    };
}

}  // namespace Rerorod
