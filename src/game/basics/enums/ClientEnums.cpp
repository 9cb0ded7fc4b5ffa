/*
 * Describes the client's enumerations to the runtime, pairing a type name with the names of its
 * values. The quoted type names are plain text, so renaming a C++ type or moving it to another
 * namespace leaves them as they are.
 */
#include "game/basics/enums/ClientEnums.h"

#include "runtime/Describe.h"

namespace Rerorod {

// The first AppStore is the type, the one after the quoted name its value. Values are listed by
// name, so their numbers, such as -1 for None, stay in the declaration.
DESCRIBE_ENUM(Rerorod::AppStore, "Rerorod.Common.AppStore", AppStore, Google, Amazon, Microsoft, None)
DESCRIBE_ENUM(ClientBuildType, "Rerorod.Common.ClientBuildType", QA, PRODUCTION)
DESCRIBE_ENUM(ConfigPack, "Rerorod.Core.Common.ConfigPack", Main, Balance, Locales, Version, Tutorials,
              PartialRollout, Events)
DESCRIBE_ENUM(ConfigsMode, "Rerorod.Context.ConfigsMode", Embedded, Cdn, BrainCloud)
DESCRIBE_ENUM(CdnMode, "Rerorod.Context.CdnMode", DEV, PROD)
DESCRIBE_ENUM(ForceUpdateReason, "Rerorod.Common.ForceUpdateReason", DeprecatedClientVersion, SaveFromFuture,
              NewerVersionRecommended)
DESCRIBE_ENUM(MessageSystemTags, "Rerorod.Context.MessageSystemTags", DownloadBundles, TotalLoadTime)
DESCRIBE_ENUM(NotificationType, "Rerorod.Common.Enum.NotificationType", LifeRestoredAll,
              NewRestaurantReleased, NewRestaurantTimeLockPassed)
DESCRIBE_ENUM(RateDialogueType, "RateDialogueType", Native, Store, CustomWindowWithStore,
              CustomWindowWithNative)
DESCRIBE_ENUM(RateDialogueTriggerType, "Rerorod.Core.Config.RateDialogueTriggerType", MetaPopup,
              SettingsWindow)

}  // namespace Rerorod
