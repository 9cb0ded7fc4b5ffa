#include "../../../tools/shot.h"
#include "ShippedConfig.h"
#include "engine/assets/Assets.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"
#include "game/basics/text/TextSpriteHelper.h"
#include "game/common_ui/assets/AssetsHolder.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/common_ui/assets/ShopSpriteSetup.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

using namespace Rerorod;

TEST_CASE("every picture that texts, offers, events and avatars name is there") {
    const ShippedContent content;
    const auto check = [](const std::string& name) {
        CHECK_MESSAGE(Engine::Assets::Get().Contains(name), name);
    };
    using Text = TextSpriteHelper;
    for (const std::string& sprite :
         {Text::Star, Text::Coin, Text::Hard, Text::Soft, Text::Energy, Text::BoosterPart, Text::GoalDish,
          Text::GoalLike, Text::GoalMoney, Text::LevelTypeVisitors, Text::LevelTypeTime}) {
        check(Runtime::Split(sprite, "\"").at(1));
    }

    const struct {
        const char *Config, *Values;
        std::vector<const char*> Pictures;
    } cases[] = {
        {"Main/PurchasesConfig",
         "//view[@name = //purchase[@pack_type = 'Sale']/views/view/@name]/@image",
         {"Sales/{0}_icon", "Sales/{0}_background", "Sales/{0}_shop_background"}},
        {"Events/CascadeEventConfig",
         "//event/@view_id",
         {"Events/CascadeEvent/{0}_event_icon", "Events/CascadeEvent/{0}_meta_header",
          "Events/CascadeEvent/{0}_window_background"}},
        {"Events/TournamentConfig",
         "//event/@view_id",
         {"Events/Tournament/{0}_meta_icon", "Events/Tournament/{0}_window_complete_background",
          "Events/Tournament/{0}_window_active_background", "Events/Tournament/{0}_window_header",
          "Events/Tournament/{0}_window_icon"}},
        {"Main/DefsConfig", "//avatar/@id", {"{0}"}},
    };
    for (const auto& test : cases) {
        const std::vector<Engine::XmlNode> values = ShippedConfig(test.Config).SelectAll(test.Values);
        CHECK_FALSE(values.empty());
        for (const Engine::XmlNode& value : values)
            for (const char* picture : test.Pictures) check(Runtime::Format(picture, value.Value()));
    }
}

// That the pictures themselves are there is checked with all other templates.
TEST_CASE("the holders know everything that is sold or given") {
    const ShippedContent content;
    const Engine::World world;
    const auto packs = Engine::Templates().Model("Widgets/Assets/ShopPacks")->GetComponent<ShopSpriteSetup>();
    for (const Engine::XmlNode& image :
         ShippedConfig("Main/PurchasesConfig")
             .SelectAll("//view[@name = //purchase[@pack_type != 'Sale']/views/view/@name]/@image")) {
        CAPTURE(image.Value());
        CHECK(packs->ShopPackIcons.GetIcon(image.Value()));
        CHECK(packs->ShopPackIcons.GetBackIcon(image.Value()));
    }

    const auto rewards = Engine::Templates().Model("RewardAssetsHolder")->GetComponent<RewardAssetsHolder>();
    const auto sets =
        Engine::Templates().Model("Widgets/Assets/BoosterSets")->GetComponent<ShopMultiBoosterSpriteSetup>();
    CHECK((rewards->NoAds && rewards->Energy));
    for (const CurrencyType type : {CurrencyType::Soft, CurrencyType::Prestige})
        CHECK(rewards->CurrencyAssetsHolder->GetAssetByType(type));
    using enum BoosterType;
    for (const BoosterType type : {CandleLight, AdditionalReward, BookWorm, ClueBonus, LetterClue}) {
        CHECK(rewards->BoosterAssetsHolder->GetAssetByType(type));
        CHECK(sets->GetSingleBoostSprite(type));
    }
}

TEST_CASE("every sound that the config names is in its bundle") {
    for (const Engine::XmlNode& sound : ShippedConfig("Main/SoundConfig").SelectAll("//sound")) {
        const std::string file = Runtime::Format(
            "content/bundles/{0}/{1}.ogg", *sound.Attribute("bundle_name"), *sound.Attribute("asset_name"));
        CHECK_MESSAGE(Engine::Files::Exists(file), file);
    }
}
