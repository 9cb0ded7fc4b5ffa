/*
 * Holds plain enumerations with fixed 32-bit numbers, some of them with gaps.
 */
#pragma once

#include <cstdint>

/// The client, where it gets its configs from, and how it turns to its player.
namespace Rerorod {

// Zero means AppStore and not None, so a zeroed value already names a store.
enum class AppStore : int32_t { AppStore, Google, Amazon, Microsoft = 4, None = -1 };
enum class ClientBuildType : int32_t { QA, PRODUCTION };
// Counting goes on from the numbers given: Tutorials is 6 and Events 9, while 3, 4 and 7 stay
// unused.
enum class ConfigPack : int32_t {
    Main,
    Balance,
    Locales,
    Version = 5,
    Tutorials,
    PartialRollout = 8,
    Events
};
enum class ConfigsMode : int32_t { Embedded, Cdn, BrainCloud };
// PROD is 2, so no name belongs to 1.
enum class CdnMode : int32_t { DEV, PROD = 2 };
enum class ForceUpdateReason : int32_t { DeprecatedClientVersion, SaveFromFuture, NewerVersionRecommended };
enum class MessageSystemTags : int32_t { DownloadBundles, TotalLoadTime };
enum class NotificationType : int32_t { LifeRestoredAll, NewRestaurantReleased, NewRestaurantTimeLockPassed };
enum class RateDialogueType : int32_t { Native, Store, CustomWindowWithStore, CustomWindowWithNative };
enum class RateDialogueTriggerType : int32_t { MetaPopup, SettingsWindow };

}  // namespace Rerorod
