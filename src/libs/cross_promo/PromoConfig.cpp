#include "libs/cross_promo/PromoConfig.h"

#include "runtime/Describe.h"

namespace QL {

DESCRIBE_ENUM(PromoType, "QL.CrossPromo.PromoType", Install, Click)

DESCRIBE(PromoInfo, "QL.CrossPromoSystem.Config.PromoInfo") {
    type.member("PromoId", &PromoInfo::PromoId);
    type.member("PromoProject", &PromoInfo::PromoProject);
    type.member("AppsFlyerUrl", &PromoInfo::AppsFlyerUrl);
    type.member("Reward", &PromoInfo::Reward);
    type.member("MinLevel", &PromoInfo::MinLevel);
    type.member("Duration", &PromoInfo::Duration);
    type.member("TimeoutToNextPromo", &PromoInfo::TimeoutToNextPromo);
    type.member("Platforms", &PromoInfo::Platforms);
    type.member("PromoType", &PromoInfo::PromoType);
}

DESCRIBE(PromoConfig, "QL.CrossPromoSystem.Config.PromoConfig") {
    type.member("Promos", &PromoConfig::Promos);
}

Runtime::TimeSpan PromoInfo::GetDuration() const {
    return Runtime::TimeSpan::Parse(Duration).value_or(Runtime::TimeSpan());
}

Runtime::TimeSpan PromoInfo::GetTimeoutToNextPromo() const {
    return Runtime::TimeSpan::Parse(TimeoutToNextPromo).value_or(Runtime::TimeSpan());
}

}  // namespace QL
