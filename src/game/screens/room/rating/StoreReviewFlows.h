#pragma once

#include "engine/tasks/Task.h"

namespace Rerorod {

/// The store's own question for a rating. Success says that it was asked, not what the player answered;
/// failures are logged.
struct GoogleReviewFlow {
    static Engine::Task<bool> OpenAsync();
};

/// This build cannot ask there.
struct IosStoreReviewFlow {
    static bool Open();
};

}  // namespace Rerorod
