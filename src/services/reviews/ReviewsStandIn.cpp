/*
 * Plays the store's rating dialog in two steps, a request that only reports success or failure and
 * a launch that shows a sheet and answers once it is closed.
 */
#include "services/reviews/ReviewsStandIn.h"

#include "runtime/Describe.h"
#include "services/Sheet.h"

namespace Services {

DESCRIBE_ENUM(ReviewErrorCode, "Services.ReviewErrorCode", NoError, ErrorRequestingFlow, ErrorLaunchingFlow,
              PlayStoreNotFound)

std::shared_ptr<IReviews> IReviews::MakeStandIn() {
    return std::make_shared<ReviewsStandIn>();
}

void ReviewsStandIn::RequestReviewFlow(Done done) {
    Record("RequestReviewFlow");
    // The outcome is fixed here, at the call, because bind evaluates its arguments at once.
    Answer(std::bind(done, Fails() ? ReviewErrorCode::ErrorRequestingFlow : ReviewErrorCode::NoError));
}

void ReviewsStandIn::LaunchReviewFlow(Done done) {
    Record("LaunchReviewFlow");
    if (Fails())
        Answer(std::bind(done, ReviewErrorCode::ErrorLaunchingFlow));
    else
        ShowDialog(std::move(done)).Forget();
}

Engine::Task<> ReviewsStandIn::ShowDialog(Done done) {
    const Sheet sheet{"Test review", "On a phone the store would ask for your rating here. Nothing is sent."};
    co_await Sheet::Show(sheet);
    Answer(std::bind(done, ReviewErrorCode::NoError));
}

}  // namespace Services
