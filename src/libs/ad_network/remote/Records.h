#pragma once

#include <any>

#include "libs/ad_common/AdUnit.h"
#include "libs/ad_common/IAdNetwork.h"
#include "libs/ad_network/remote/RequestTimer.h"

/// What passes between the manager, the cache and the clients of the exchanges.
namespace Quenlor::Ostrel {

/// Its names are the ad types of analytics.
enum class AdRequestType : int32_t { Interstitial, RewardedVideo };
enum class ResponseStatus : int32_t { Error, Empty, Success };

struct ErrorDto {
    std::string ErrorName = {};
    std::string ErrorDetails = {};
};

struct AdRequest {
    /// Empty for an ad that is fetched ahead.
    std::string PlacementName;
    Ostrel::RequestTimer RequestTimer;
};

struct FileRequest {
    std::string RemoteUrl;
    Ostrel::RequestTimer RequestTimer;
};

struct TaggedFileRequest {
    std::string RemoteUrl;
    /// Under which the timer records it.
    std::string OperationName;
    Ostrel::RequestTimer RequestTimer;
};

struct AdRequestData {
    static AdRequestData For(AdRequestType type, const AdRequest& request, std::any payload = {});

    std::string AdType;
    std::string PlacementName;
    bool IsRewardedAd;
    /// What is to be sent, in the exchange's own form.
    std::any Payload;
    Ostrel::RequestTimer RequestTimer;
};

struct CompletedRequestInfo {
    std::string Url;
    std::string Request;
    std::string Response;
    Ostrel::RequestTimer RequestTimer;
};

/// What an exchange has answered.
struct AdResponse {
    /// For a request that could not be sent.
    static AdResponse Empty(const AdRequestData& request, std::string errorName);
    /// Only a failure keeps the texts of request and answer.
    static AdResponse From(const AdRequestData& request, ResponseStatus status, const HttpAnswer& answer,
                           std::string requestText, std::any payload);

    std::string AdType;
    std::string PlacementName;
    bool IsRewardedAd;
    ResponseStatus Status;
    CompletedRequestInfo RequestInfo;
    ErrorDto Error;
    /// The body as the exchange's own record, when it could be read.
    std::any Payload;
};

AdData ErrorWithResponse(const AdResponse& response);

/// An ad that is ready to be shown.
struct CompleteAdResponse {
    /// With what every ad takes over from the answer that brought it.
    static CompleteAdResponse Begin(const AdResponse& response);

    std::string AdType;
    std::string PlacementName;
    bool IsRewardedAd = false;
    Quenlor::AdUnit AdUnit;
    /// Where a tap leads; to the ClickUrl when it is empty.
    std::string RedirectUrl;
    std::string CustomCreativeId;
    std::string AppIconUrl;
    std::string StaticAdUrl;
    std::string EndCardUrl;
    bool IsCached = false;
    std::string ImpressionUrl;
    std::string ClickUrl;
    std::string AdCompanyId;
    std::string AdUnitId;
    std::string RequestUrl;
    std::string PlacementId;
    /// Keeps the file of its video in the cache.
    std::shared_ptr<const void> VideoLease;
};

/// Which ad it was, for analytics.
struct AdAnalyticsData {
    std::string AdType = {};
    std::string CompanyId = {};
    std::string AdSetId = {};
};

/// How the request for an ad has ended: with one, or with the reason why not.
struct AdOutcome {
    AdOutcome(CompleteAdResponse ad) : Ad(std::move(ad)) {}
    AdOutcome(CloseReason reason, AdData data) : Reason(reason), Data(std::move(data)) {}
    AdOutcome(CloseReason reason, const AdResponse& response)
        : AdOutcome(reason, ErrorWithResponse(response)) {}

    std::optional<CompleteAdResponse> Ad;
    CloseReason Reason = CloseReason::Unknown;
    AdData Data;
};

}  // namespace Quenlor::Ostrel
