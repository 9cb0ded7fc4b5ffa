/*
 * Stands in for the store's rating dialog and reports only an error code, never a rating.
 */
#pragma once

#include "services/StandIn.h"
#include "services/reviews/IReviews.h"

namespace Services {

class ReviewsStandIn : public IReviews, public StandIn {
public:
    using Interface = IReviews;

    void RequestReviewFlow(Done done) override;
    void LaunchReviewFlow(Done done) override;

private:
    Engine::Task<> ShowDialog(Done done);
};

}  // namespace Services
