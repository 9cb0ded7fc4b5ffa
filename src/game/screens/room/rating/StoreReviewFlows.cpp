/*
 * Wraps the store's callback-style review service in tasks that can be awaited. The Google flow
 * requests a review and then launches it; an error code from either step becomes an exception,
 * which OpenAsync logs and turns into false, so a failed request is never followed by a launch.
 * The iOS flow only logs and returns false.
 */
#include "game/screens/room/rating/StoreReviewFlows.h"

#include <atomic>
#include <memory>
#include <optional>

#include "engine/tasks/Waits.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Exception.h"
#include "runtime/Format.h"
#include "services/Services.h"
#include "services/reviews/IReviews.h"

namespace Rerorod {

using Services::ReviewErrorCode;

/// The store may answer on any thread.
static Engine::Task<> AskStore(void (Services::IReviews::*call)(Services::IReviews::Done)) {
    // The callback shares ownership of the slot, so a late answer still has somewhere to write.
    const auto answer = std::make_shared<std::atomic<std::optional<ReviewErrorCode>>>();
    (Services::Get<Services::IReviews>().*call)([answer](ReviewErrorCode code) { *answer = code; });
    while (!answer->load()) co_await Engine::NextFrame();
    if (answer->load() != ReviewErrorCode::NoError)
        throw Runtime::Exception(Runtime::ToText(*answer->load()));
}

Engine::Task<bool> GoogleReviewFlow::OpenAsync() {
    try {
        co_await AskStore(&Services::IReviews::RequestReviewFlow);
        co_await AskStore(&Services::IReviews::LaunchReviewFlow);
        co_return true;
    } catch (...) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
    co_return false;
}

bool IosStoreReviewFlow::Open() {
    QL::Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::NotSupportedException>(
                                "IosStoreNativeReview not supported by the platform."),
                            true);
    return false;
}

}  // namespace Rerorod
