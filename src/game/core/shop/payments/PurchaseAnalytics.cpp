/*
 * Reports a finished purchase in turn to the game's analytics, to AppsFlyer and to the ad system,
 * with the config's price as the sum throughout. AppsFlyer hears of it twice: once as a purchase,
 * in a form that depends on the way of payment, and once as a run of counted events. A fake
 * purchase takes a separate path and leaves a single plain event.
 */
#include "game/core/shop/payments/PurchaseAnalytics.h"

#include <algorithm>
#include <cmath>

#include "game/basics/enums/PurchaseEnums.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/analytics/AnalyticsHelper.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/OfferRecords.h"
#include "game/core/context/OrvantaContext.h"
#include "libs/ad_system/IAdSystem.h"
#include "libs/analytics/IAnalyticsEvent.h"
#include "libs/analytics/attribution/AppsflyerWrapper.h"
#include "libs/store/TransactionData.h"
#include "runtime/Numbers.h"

namespace Rerorod {

/// Some advertisers count events and take no sums: these tell the price roughly.
static void LogLooseRevenue(float price) {
    // Rounds up to a whole ten cents, which also absorbs what float loses: 4.99 gives 498 or 499,
    // and both become 500.
    const int32_t cents = (Runtime::TruncateToInt32(std::floor(price * 100)) + 9) / 10 * 10;
    for (const auto& [event, unit] :
         {std::pair{"revenue_1dollar", 100}, {"revenue_50cents", 50}, {"revenue_10cents", 10}}) {
        // A price of 500 cents sends five events of a dollar, ten of 50 cents and, by the cap, ten
        // of 10 cents instead of fifty.
        for (int32_t i = 0; i < std::min(cents / unit, 10); ++i) QL::AppsflyerWrapper::LogEvent(event);
    }
}

static void LogPurchaseToAttribution(const QL::Store::TransactionData& transaction, float price,
                                     bool isYooMoney) {
    if (!isYooMoney) {
        QL::AppsflyerWrapper::LogPurchase(transaction.PurchaseName, "USD", price, transaction.TransactionId,
                                          transaction.Receipt, transaction.Signature,
                                          {{"inapp_source", "in-game"}});
        return;
    }
    const QL::TextMap parameters{{"inapp_source", "yookassa"}, {"order_id", transaction.TransactionId}};
    // Both events carry the same price, but AppsFlyer counts only af_revenue as income, so the
    // second does not double the sum.
    for (const auto& [event, revenue] :
         {std::pair{"af_purchase", "af_revenue"}, {"af_purchase_yoomoney", "af_price"}})
        QL::AppsflyerWrapper::LogCustomPurchase(transaction.PurchaseName, "USD", price, event, revenue, 1,
                                                true, parameters);
}

void LogPurchaseToAnalytics(const QL::Store::TransactionData& transaction, const PurchaseInfo& product,
                            const RewardPackInfo* pack, bool isYooMoney) {
    QL::AnalyticsProperties properties{{"offer_name", transaction.Offer},
                                       {"placement", transaction.Placement}};
    // Without a pack the event still goes out, just without the rewards among its properties.
    if (pack) AnalyticsHelper::LogRewardToProps(properties, pack->RewardItems());
    GameAnalytics::Facade().LogRevenue(transaction.ProductId, 1, product.Price, transaction.Receipt,
                                       transaction.Signature, {}, properties, transaction.IsVerified);
    LogPurchaseToAttribution(transaction, product.Price, isYooMoney);
    OrvantaContext::Instance().AdSystem->RegisterIAP(product.Price);
    LogLooseRevenue(product.Price);
    if (product.PackType == PurchaseType::Sale)
        GameAnalytics::Facade().LogEvent(OfferCompletedEvent(product.Name, product.GroupId, "iap"));
}

// Goes through LogEvent and not LogRevenue, and skips AppsFlyer and the ad system, so that no
// income is counted.
void LogFakePurchaseToAnalytics(const std::string& productId, float price) {
    GameAnalytics::Facade().LogEvent("Revenue (Fake)", {{"productId", productId},
                                                        {"quantity", 1},
                                                        {"price", price},
                                                        {"receipt", ""},
                                                        {"signature", ""},
                                                        {"revenueType", ""},
                                                        {"isVerified", false}});
}

}  // namespace Rerorod
