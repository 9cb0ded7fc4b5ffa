/*
 * Carries news from purchases, tests, settings, tutorials and upgrades to whoever listens. Product
 * and upgrade details are shared pointers to const data: the event keeps them alive, listeners
 * cannot change them through it, and they are null until set.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "game/basics/enums/PurchaseEnums.h"

/// Purchases, tests, settings, tutorials and upgrades.
namespace Rerorod {

struct PurchaseInfo;
struct UpgradeInfo;

struct PurchaseStarted {
    std::string PurchaseName;
    std::string ProductId;
};
struct PurchaseStateUpdated {
    std::shared_ptr<const PurchaseInfo> Product;
    bool IsSuccess = false;
    PurchaseFailReason FailReason{};

    // Looks at FailReason and not at IsSuccess, so a listener that checks success alone cannot
    // tell a deferred purchase from a failed one.
    bool IsDelayed() const { return FailReason == PurchaseFailReason::PurchaseDeferred; }
};
// Started and removed tests share these fields, and their types tell them apart.
struct AbTestMoment {
    std::string TestName;
    std::string TestGroup;
    std::string Reason;
};
struct AbTestStarted : AbTestMoment {};
struct AbTestRemoved : AbTestMoment {};
struct AbTestChangedVariant {
    std::string Variant;
};
struct SettingsSoundChanged {
    bool SoundEnabled = false;
};
struct SettingsMusicChanged {
    bool MusicEnabled = false;
};
struct SettingsVibrationChanged {
    bool Enabled = false;
};
struct TutorialsStateChanged {
    bool Enabled = false;
};
struct TutorialStart {
    std::string TutorialName;
};
struct TutorialComplete {
    std::string TutorialName;
};
struct UpgradePurchased {
    std::string EpisodeName;
    std::shared_ptr<const Rerorod::UpgradeInfo> UpgradeInfo;
    int32_t UpgradeLevel = 0;
    int32_t Cost = 0;
};
struct UpgradeReset {};
struct CascadeEventLetterRevealed {};
/// The level is about to pay: what still flies to the counter must count now.
struct CascadeEventItemsDue {};
struct CascadeEventLevelProgressChanged {
    int32_t Progress = 0;
};

}  // namespace Rerorod
