#pragma once

#include <string>
#include <vector>

#include "runtime/DateTime.h"

namespace QL {

struct CrossPromoExternalSettings;

/// What the host keeps for the library, as JSON text.
struct CrossPromoSystemState {
    std::string CurrentPromoId;
    std::string CurrentPromoTimeEndStr;
    std::string NextPromoTimeStartStr;
    std::string LastPromoId;                 // the choice of the next goes on from here
    std::vector<std::string> InstalledApps;  // that testers have declared installed
    std::string LastConfigJsonText;
    std::vector<std::string> RewardedPromoHistory;
    std::vector<std::string> PendingRewardPromoIds;
    std::vector<std::string> SkippedPromoHistory;  // that analytics has heard of

    // The smallest moment when the text cannot be read.
    Runtime::DateTime CurrentPromoTimeEnd() const;
    Runtime::DateTime NextPromoTimeStart() const;
    void SetTimes(Runtime::DateTime currentPromoTimeEnd, Runtime::DateTime nextPromoTimeStart);
};

/// Loads and saves the state through the host. While the feature is off it does neither.
class CrossPromoStateManager {
public:
    explicit CrossPromoStateManager(const CrossPromoExternalSettings& settings) : _settings(settings) {}

    CrossPromoSystemState State;

    /// An empty text changes nothing; nor does a broken one, which is logged.
    void LoadState(const std::string& json);
    void SaveState() const;

private:
    const CrossPromoExternalSettings& _settings;
};

}  // namespace QL
