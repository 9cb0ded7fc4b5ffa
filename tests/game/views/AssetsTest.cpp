/*
 * Checks how sprites are looked up for boosters, rewards, rooms and upgrades, above all what comes
 * back when nothing fits. Most lookups answer with an empty sprite, while a missing room pack
 * falls back to the first pack and logs an error. The setups are filled by hand, so each expected
 * picture can be read off the entries above it.
 */
#include "TestViews.h"
#include "game/common_ui/assets/AssetsHolder.h"
#include "game/common_ui/assets/RoomBackSpriteSetup.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/common_ui/assets/ShopSpriteSetup.h"
#include "game/common_ui/assets/UpgradesSpriteSetup.h"
#include "game/config/rewards/RewardItemInfo.h"

TEST_CASE("A booster can look different among rewards") {
    TestViews views;
    BoosterAsset asset;
    asset.Sprite = "icons/star";
    // With no RewardSprite set, the common sprite is used among rewards too.
    CHECK(asset.ActiveRewardSprite() == asset.Sprite);
    asset.RewardSprite = "icons/gift";
    CHECK(asset.ActiveRewardSprite() == asset.RewardSprite);
}

TEST_CASE("Boosters that are given together have one picture") {
    TestViews views;
    using enum BoosterType;
    ShopMultiBoosterSpriteSetup setup;
    setup.Entries = {{{BookWorm, ClueBonus}, "icons/star"},
                     {{LetterClue}, "icons/hint"},
                     {{BookWorm, ClueBonus, LetterClue}, "icons/gift"}};
    // Makes one reward for each name, with nothing but the name filled in, and gives the path of
    // the sprite found.
    const auto picture = [&](const std::vector<const char*>& names) {
        std::vector<RewardItemInfo> rewards(names.size());
        for (size_t i = 0; i < names.size(); ++i) rewards[i].Name = names[i];
        return setup.GetSprite(rewards).ToString();
    };
    CHECK(picture({"LetterClue"}) == "icons/hint");
    // A booster that occurs in larger entries alone gets no picture when it is given by itself.
    CHECK(picture({"BookWorm"}).empty());
    // The order of the rewards does not matter, and two of the same booster also get the picture
    // of the pair.
    CHECK(picture({"ClueBonus", "BookWorm"}) == "icons/star");
    CHECK(picture({"BookWorm", "BookWorm"}) == "icons/star");
    // One name that fits no entry leaves the whole group without a picture, although two BookWorms
    // have one.
    CHECK(picture({"BookWorm", "Sword"}).empty());
    // Four rewards get the picture of the largest entry, which has three boosters, even though
    // CandleLight is in none of the entries.
    CHECK(picture({"CandleLight", "CandleLight", "CandleLight", "BookWorm"}) == "icons/gift");
}

TEST_CASE("Setups find pictures by name") {
    TestViews views;
    ItemIconSet icons{{{"chest", "icons/gift", "icons/star"}}};
    CHECK(icons.GetIcon("chest").ToString() == "icons/gift");
    CHECK(icons.GetBackIcon("chest").ToString() == "icons/star");
    CHECK_FALSE(icons.GetIcon("purse"));
    // The entry is added after a failed lookup for the same name, so a lookup must not hold on to
    // its earlier answer.
    icons.Icons.push_back({"purse", "icons/coin", nullptr});
    CHECK(icons.GetIcon("purse").ToString() == "icons/coin");

    RoomBackSpriteSetup rooms;
    rooms.RoomBackgrounds = {{"Rido", "icons/star", "icons/crown"}, {"Words", "icons/coin", nullptr}};
    CHECK(rooms.GetNormalBackground("Words").ToString() == "icons/coin");
    // Empties the log, so that the check below sees the error of the next lookup alone.
    views.Log.Take();
    // The fallback keeps to the kind of picture asked for: the prestige background of the first
    // pack, not its normal one.
    CHECK(rooms.GetPrestigeBackground("Moon").ToString() == "icons/crown");
    CHECK(views.Log.Take() == Texts{"Error: Pack Moon is not found! Returning first pack."});

    const UpgradePreview upgrade{.Upgrade = {}, .LevelPreviews = {{"icons/star"}}};
    CHECK(upgrade.GetSprite(0).ToString() == "icons/star");
    // The upgrade has one preview, at index 0, and an index past the end gives an empty sprite.
    CHECK_FALSE(upgrade.GetSprite(5));
}
