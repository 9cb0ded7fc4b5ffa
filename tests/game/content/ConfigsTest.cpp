#include <algorithm>

#include "ShippedConfig.h"
#include "engine/bundles/Bundle.h"
#include "engine/files/Resources.h"
#include "engine/xml/XmlSchema.h"
#include "game/config/ConfigParser.h"
#include "game/config/ads/AdsConfig.h"
#include "game/config/bundles/BundleConfig.h"
#include "game/config/localization/LocaleConfig.h"
#include "game/config/main/DefsConfig.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/config/sound/SoundConfig.h"
#include "game/core/context/ConfigsSettingsUtils.h"
#include "ql/configs/loader/ConfigsSettings.h"
#include "ql/configs/loader/ConfigsUtils.h"
#include "ql/configs/loader/StrictReading.h"
#include "ql/configs/serializer/ConfigSchema.h"
#include "runtime/OrderedSet.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

TEST_CASE("Every config document that ships fits its class, and every class has one") {
    LogRecorder log;
    QL::ConfigsSettings settings;
    ConfigsSettingsUtils::RegisterConfigs(settings);
    Runtime::OrderedSet<std::string> found;

    const Engine::Archive files = Engine::Archive::FromFile(Engine::ContentFolder() + "/app.zip");
    for (const Engine::Archive::Entry& entry : files.Entries()) {
        const std::vector<std::string> path = Runtime::Split(entry.Name, "/");
        if (entry.IsFolder || path.size() != 3 || path[0] != "Configs") continue;
        CAPTURE(entry.Name);
        const auto name = QL::ConfigsUtils::TryParseConfigFileName(path[2]);
        REQUIRE(name);
        const QL::ConfigSetup* setup = settings.RegisteredConfigs.Find(name->Config);
        REQUIRE(setup);
        CHECK(setup->Pack == path[1]);
        found.Add(name->Config);

        const Engine::XmlDocument document = Engine::XmlDocument::Parse(files.Read(entry));
        const std::shared_ptr<QL::IConfig> config = setup->Create();
        const QL::IConfig& object = *config;
        const std::string schema = QL::MakeSchema(*ConfigClasses(), *Runtime::TypeInfo::Find(typeid(object)));
        const auto faults = Engine::XmlSchema(Engine::XmlDocument::Parse(schema)).Validate(document);
        CHECK_MESSAGE(faults.empty(), Runtime::Join("\n", faults));
        CHECK(QL::FindFault(*setup, *ConfigClasses(), document.Root()) == "");  // or no player takes it
        CHECK(config->Load(document.Root()));
        CHECK(log.Take() == Texts());
        // Programs pass over a name that they do not know, and give nothing for it.
        const auto checkNames = [&](const char* rewards, const Runtime::TypeInfo& names) {
            for (const Engine::XmlNode& reward : document.SelectAll(rewards)) {
                const std::string name(reward.Attribute("name").value_or(""));
                CHECK_MESSAGE(names.ParseEnum(name).value_or(-1) > 0, "There is no reward '", name, "'");
            }
        };
        checkNames("//reward[contains(@type, 'Booster')]", Runtime::TypeOf<BoosterType>());
        checkNames("//reward[@type = 'Currency']", Runtime::TypeOf<CurrencyType>());
    }
    for (const auto& [name, setup] : settings.RegisteredConfigs) CHECK_MESSAGE(found.Contains(name), name);
}

TEST_CASE("A downloaded config may hold more than the game knows, but nothing wrong and not too little") {
    Engine::Resources app;
    app.AddArchive(Engine::Archive::FromFile(Engine::ContentFolder() + "/app.zip"));
    const std::string good = *app.Text("Configs/Main/DefsConfig");
    const struct {
        const char *Old, *New, *Fault;
    } cases[] = {
        {"<common ", "<pets><pet max_energy='cat'/></pets><common mood='fine' ", ""},
        {"<booster ", "<gadget/><booster glow='1' ", ""},
        {"revive_price=", "price=", "common/@revive_price is missing"},
        {"revive_price=", "revive_price='' price=", "common/@revive_price is missing"},
        {"<booster ", "<boster ", "boosters/booster is missing"},
        {"<energy max_energy=", "<pets/><energy max_energy='five' was=", "'five'"},
        {"BookWorm", "BookWurm", "'BookWurm'"},
        {"SettingsWindow", "Settings", "'Settings'"},
    };
    for (const auto& test : cases) {
        CAPTURE(test.New);
        const auto document = Engine::XmlDocument::Parse(Runtime::ReplaceAll(good, test.Old, test.New));
        const std::string faults = Runtime::Join(
            "; ", QL::FindConfigFaults(*ConfigClasses(), Runtime::TypeOf<DefsConfig>(), document.Root()));
        CAPTURE(faults);
        CHECK((*test.Fault ? faults.find(test.Fault) != faults.npos : faults.empty()));
    }
}

namespace {

/// Packs have no other price than money. A sale's card has one button and shows coins, and of the sales that
/// cost coins the shop lists starter packs only.
bool CanBeSold(const PurchaseInfo& offer, const RewardPackInfo& goods) {
    if (offer.PackType != PurchaseType::Sale) return offer.IsIapOffer() && !offer.IsHardOffer();
    if (offer.IsOneTimeOffer) return true;
    const int waysToPay = offer.IsAdOffer() + offer.IsIapOffer() + offer.HasFreeOption + offer.IsHardOffer();
    const bool isListed = !offer.IsHardOffer() || offer.Name.find("starter_pack") != std::string::npos;
    return waysToPay == 1 && isListed && goods.SoftCurrencyCount() > 0;
}

}  // namespace

TEST_CASE("Every offer has its reward, its names, its products and its place in the shop") {
    const auto purchases = ReadShipped<PurchasesConfig>("Main/PurchasesConfig");
    const auto conversion =
        ReadShipped<CountryPurchaseConversionConfig>("Main/CountryPurchaseConversionConfig");
    const auto texts = ReadShipped<LocaleConfig>("Locales/LocaleConfig_English").Translations;
    const auto ads = ReadShipped<AdsConfig>("Main/AdsConfig");
    const auto videos = std::ranges::find(ads.Placements, "ad_offer", &PlacementInfo::Name);
    CHECK(purchases.Purchases.size() >= 12);
    for (const auto& purchase : purchases.Purchases) {
        CAPTURE(purchase->Name);
        const RewardPackInfo* goods = purchases.FindRewardPackWithName(purchase->RewardName);
        REQUIRE(goods);
        CHECK(CanBeSold(*purchase, *goods));
        // Otherwise the day's last videos would buy nothing.
        if (purchase->IsAdOffer()) CHECK(videos->DailyLimit % purchase->PriceInAds == 0);
        for (const PurchaseViewName& name : purchase->Views) {
            const PurchaseViewInfo* view = purchases.FindViewWithName(name.Name);
            REQUIRE(view);
            const std::string section = purchase->PackType == PurchaseType::Sale ? "Sales." : "Bundles.";
            CHECK(texts.Contains("Windows.ShopWindow." + section + view->Title));
        }
        CHECK(purchase->IsIapOffer() == !purchase->ShortProductId.empty());
        if (!purchase->IsIapOffer()) continue;
        for (const StoreOverrideInfo& store : conversion.StoreIdOverrides) {
            CAPTURE(store.StoreName);
            CHECK(std::ranges::count(store.Overrides, purchase->ShortProductId,
                                     &PurchaseIdOverrideInfo::BaseId) == 1);
        }
    }
}

TEST_CASE("Sounds and ads name only what there is") {
    const auto bundles = ReadShipped<BundleConfig>("Main/BundleConfig");
    SoundInfos sounds = ReadShipped<SoundConfig>("Main/SoundConfig").Sounds;
    for (const auto& sound : sounds)  // the player's switches reach no others
        CHECK_MESSAGE((sound->Group == "Common" || sound->Group == "Music"), sound->AssetName);
    const auto music = ReadShipped<MusicConfig>("Main/MusicConfig");
    for (const MusicSceneType scene : {MusicSceneType::Start, MusicSceneType::Level}) {
        const SoundInfos& tracks = music.CommonMusic.TracksBySceneType.At(scene);
        sounds.insert(sounds.end(), tracks.begin(), tracks.end());
    }
    for (const auto& sound : sounds)
        CHECK_MESSAGE(bundles.Bundles.Contains(sound->BundleName), sound->AssetName);

    const auto ads = ReadShipped<AdsConfig>("Main/AdsConfig");
    for (const PlacementInfo& placement : ads.Placements) {
        CAPTURE(placement.Name);
        CHECK((placement.GroupId.empty() || std::ranges::count(ads.PlacementGroups, placement.GroupId,
                                                               &PlacementGroupInfo::GroupId) == 1));
        CHECK((!placement.Enabled || placement.DailyLimit > 0));
        for (const MultipleRewardPool& pool : placement.Rewards) {
            using enum RewardItemType;
            for (const RewardItemInfo& reward : pool.Rewards)  // the windows can show no other kinds
                CHECK((reward.Type == Currency || reward.Type == Booster || reward.Type == Energy));
        }
    }
}
