/*
 * Records for the config loader which classes exist and which pack each belongs to. The classes
 * are given as template arguments in one list per pack, and a small helper turns a list into
 * single registrations. A config class missing from these lists is not tied to a pack here.
 */
#include "game/core/context/ConfigsSettingsUtils.h"

#include "game/basics/enums/ClientEnums.h"
#include "game/config/ConfigParser.h"
#include "game/config/abtests/AbTestConfig.h"
#include "game/config/abtests/AbTestConfigSelectorConfig.h"
#include "game/config/abtests/PartialConfigRolloutConfig.h"
#include "game/config/ads/AdsConfig.h"
#include "game/config/boosters/BoostersRecommendationsConfig.h"
#include "game/config/boosters/RandomBoosterConfig.h"
#include "game/config/bundles/BundleConfig.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/levels/PrestigeSettingsConfig.h"
#include "game/config/live_events/CascadeEventConfig.h"
#include "game/config/live_events/ExternalPromoConfig.h"
#include "game/config/live_events/PrestigeLeaderboardConfig.h"
#include "game/config/live_events/TournamentConfig.h"
#include "game/config/localization/LocaleConfig.h"
#include "game/config/main/DefsConfig.h"
#include "game/config/main/VersionConfig.h"
#include "game/config/rewards/RewardsConfig.h"
#include "game/config/rewards/SkillCheckConfig.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/config/sound/SoundConfig.h"
#include "game/config/tutorials/TutorialsConfig.h"
#include "ql/configs/loader/ConfigsSettings.h"

namespace Rerorod {

// The fold over the comma operator makes one call per class, from left to right: Register<A,
// B>(settings, pack) becomes RegisterConfig<A>(pack), then RegisterConfig<B>(pack).
template <class... Configs>
static void Register(QL::ConfigsSettings& settings, ConfigPack pack) {
    (settings.RegisterConfig<Configs>(pack), ...);
}

void ConfigsSettingsUtils::RegisterConfigs(QL::ConfigsSettings& settings) {
    // Replaces whatever the settings held before. The list of classes and their assignment to
    // packs are separate, and the calls below supply only the second.
    settings.Classes = ConfigClasses();
    // RandomBoosterConfig, which RandomBoosterController asks the loader for, comes with this
    // pack.
    Register<BundleConfig, DefsConfig, BoostersRecommendationsConfig, RandomBoosterConfig, AbTestConfig,
             SoundConfig, MusicConfig, PurchasesConfig, CountryPurchaseConversionConfig, AdsConfig,
             AbTestConfigSelectorConfig, ExternalPromoConfig, RewardsConfig, SkillCheckConfig,
             PrestigeSettingsConfig>(settings, ConfigPack::Main);
    Register<CascadeEventConfig, CascadeEventPatternConfig, PrestigeLeaderboardConfig, TournamentConfig,
             BotNamesConfig>(settings, ConfigPack::Events);
    Register<KitchenConfig, GameLevelsConfig, CrosswordsConfig>(settings, ConfigPack::Balance);
    // The packs from here on bring a single class each, and go through the same helper.
    Register<LocaleConfig>(settings, ConfigPack::Locales);
    Register<VersionConfig>(settings, ConfigPack::Version);
    Register<TutorialsConfig>(settings, ConfigPack::Tutorials);
    Register<PartialConfigRolloutConfig>(settings, ConfigPack::PartialRollout);
}

}  // namespace Rerorod
