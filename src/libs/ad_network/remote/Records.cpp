/*
 * Builds the records that carry an ad request through its stages. The ad type, the placement and
 * the rewarded flag are copied from the request to the answer, and from there to the finished ad;
 * error data takes over the first two. The timer goes along as far as the answer.
 */
#include "libs/ad_network/remote/Records.h"

#include "runtime/Describe.h"

namespace Quenlor::Ostrel {

DESCRIBE_ENUM(AdRequestType, "Quenlor.OstrelAdNetwork.Remote.AdRequestType", Interstitial, RewardedVideo)
DESCRIBE_ENUM(ResponseStatus, "Quenlor.OstrelAdNetwork.Remote.ResponseStatus", Error, Empty, Success)

AdRequestData AdRequestData::For(AdRequestType type, const AdRequest& request, std::any payload) {
    // The values are given by position, so their order must follow the fields of AdRequestData.
    return {Runtime::ToText(type), request.PlacementName, type == AdRequestType::RewardedVideo,
            std::move(payload), request.RequestTimer};
}

AdResponse AdResponse::Empty(const AdRequestData& request, std::string errorName) {
    return {.AdType = request.AdType,
            .PlacementName = request.PlacementName,
            .IsRewardedAd = request.IsRewardedAd,
            .Status = ResponseStatus::Empty,
            .RequestInfo = {.RequestTimer = request.RequestTimer},
            .Error = {std::move(errorName)}};
}

AdResponse AdResponse::From(const AdRequestData& request, ResponseStatus status, const HttpAnswer& answer,
                            std::string requestText, std::any payload) {
    // Starts from the empty answer to take over the request's fields, then overwrites the status.
    // The answer must not be null, as its address is read in every case.
    AdResponse response = Empty(request, {});
    response.Status = status;
    response.Payload = std::move(payload);
    response.RequestInfo.Url = answer->Request().Url;
    // An Empty status keeps both texts as well, not only an Error.
    if (status != ResponseStatus::Success) {
        response.RequestInfo.Request = std::move(requestText);
        response.RequestInfo.Response = answer->Text();
    }
    // Only an Error gets a name, such as "ServerError: 500" for status 500; for the other two it
    // stays blank.
    if (status == ResponseStatus::Error)
        response.Error = {Runtime::Format("ServerError: {0}", answer->Status()), answer->Error()};
    return response;
}

AdData ErrorWithResponse(const AdResponse& response) {
    return {.AdType = response.AdType,
            .PlacementName = response.PlacementName,
            .Url = response.RequestInfo.Url,
            .ErrorName = response.Error.ErrorName,
            .ErrorDetails = response.Error.ErrorDetails,
            .Request = response.RequestInfo.Request,
            .Response = response.RequestInfo.Response};
}

CompleteAdResponse CompleteAdResponse::Begin(const AdResponse& response) {
    // The end card starts as a blank StaticAdUnit, and fields not named here keep their defaults.
    return {.AdType = response.AdType,
            .PlacementName = response.PlacementName,
            .IsRewardedAd = response.IsRewardedAd,
            .AdUnit = {.EndCard = StaticAdUnit()},
            .RequestUrl = response.RequestInfo.Url};
}

}  // namespace Quenlor::Ostrel
