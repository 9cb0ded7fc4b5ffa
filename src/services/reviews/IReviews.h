#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace Services {

enum class ReviewErrorCode : int32_t { NoError, ErrorRequestingFlow, ErrorLaunchingFlow, PlayStoreNotFound };

/// The store's own dialog that asks for a rating. It never tells whether the player gave one.
class IReviews {
public:
    using Done = std::function<void(ReviewErrorCode)>;
    static std::shared_ptr<IReviews> MakeStandIn();
    virtual ~IReviews() = default;

    /// Asks the store whether it has a dialog for this player.
    virtual void RequestReviewFlow(Done done) = 0;
    /// Answers when the dialog is gone.
    virtual void LaunchReviewFlow(Done done) = 0;
};

}  // namespace Services
