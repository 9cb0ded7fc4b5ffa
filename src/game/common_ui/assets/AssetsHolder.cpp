/*
 * Registers the picture holders and their items with the runtime's type descriptions, pairing a
 * string name with a pointer to each field. Two templates carry what is common: DescribeItem for
 * the sprite and its enum key, DescribeHolder for the component base and the item list. The types
 * with more to show add their own fields after that. The names are strings of their own, so
 * renaming a C++ field does not change the name it is registered under.
 */
#include "game/common_ui/assets/AssetsHolder.h"

#include "engine/motion/ParticleSystem.h"
#include "engine/motion/SkeletonData.h"
#include "runtime/Describe.h"

namespace Rerorod {

// Sprite and Type come from BaseAssetHolderItem, which is not described as a base; its fields are
// listed as the item's own.
template <class Item>
static void DescribeItem(Runtime::TypeBuilder<Item>& type) {
    type.member("Sprite", &Item::Sprite);
    type.member("Type", &Item::Type);
}

template <class Holder>
static void DescribeHolder(Runtime::TypeBuilder<Holder>& type) {
    // The builder's type depends on Holder, so the word template is needed here; without it the
    // compiler would read the angle bracket as a comparison.
    type.template base<Engine::Component>();
    type.member("AssetHolderItems", &Holder::AssetHolderItems);
}

DESCRIBE(BoosterAsset, "Rerorod.Common.CommonAssetHolder.BoosterAsset") {
    DescribeItem(type);
    type.member("InactiveSprite", &BoosterAsset::InactiveSprite);
    type.member("BackgroundParticles", &BoosterAsset::BackgroundParticles);
    // May stay empty: ActiveRewardSprite then falls back to Sprite.
    type.member("RewardSprite", &BoosterAsset::RewardSprite);
    type.member("Animation", &BoosterAsset::Animation);
}

DESCRIBE(CurrencyAsset, "Rerorod.Common.CommonAssetHolder.CurrencyAsset") {
    DescribeItem(type);
}

DESCRIBE(LevelTargetAsset, "Rerorod.Common.CommonAssetHolder.LevelTargetAsset") {
    DescribeItem(type);
    type.member("ProgressBarSprite", &LevelTargetAsset::ProgressBarSprite);
}

DESCRIBE(LevelTypeAsset, "Rerorod.Common.CommonAssetHolder.LevelTypeAsset") {
    DescribeItem(type);
}

DESCRIBE(BoosterAssetsHolder, "Rerorod.Common.CommonAssetHolder.BoosterAssetsHolder") {
    DescribeHolder(type);
}

DESCRIBE(CurrencyAssetsHolder, "Rerorod.Common.CommonAssetHolder.CurrencyAssetsHolder") {
    DescribeHolder(type);
}

DESCRIBE(LevelTargetAssetsHolder, "Rerorod.Common.CommonAssetHolder.LevelTargetAssetsHolder") {
    DescribeHolder(type);
}

DESCRIBE(LevelTypeAssetsHolder, "Rerorod.Common.CommonAssetHolder.LevelTypeAssetsHolder") {
    DescribeHolder(type);
}

// NoAds and Energy are single sprites without an enum key; currencies and boosters are reached
// through references to their own holders.
DESCRIBE(RewardAssetsHolder, "Rerorod.Common.CommonAssetHolder.RewardAssetsHolder") {
    type.base<Engine::Component>();
    type.member("NoAds", &RewardAssetsHolder::NoAds);
    type.member("Energy", &RewardAssetsHolder::Energy);
    type.member("CurrencyAssetsHolder", &RewardAssetsHolder::CurrencyAssetsHolder);
    type.member("BoosterAssetsHolder", &RewardAssetsHolder::BoosterAssetsHolder);
}

// Has a Type but no Sprite, so DescribeItem would not compile for it.
DESCRIBE(BoosterEntry, "Rerorod.Common.BoosterEntry") {
    type.member("Type", &BoosterEntry::Type);
    type.member("BundleIcon", &BoosterEntry::BundleIcon);
    type.member("BundleBack", &BoosterEntry::BundleBack);
}

}  // namespace Rerorod
