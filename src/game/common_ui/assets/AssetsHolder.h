#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Component.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/basics/enums/RewardEnums.h"

namespace Engine {
class ParticleSystem;
class SkeletonData;
}  // namespace Engine

namespace Rerorod {

/// What the values of an enumeration look like. A holder is a template of its own that never comes to life:
/// views refer to it as "template:Widgets/Assets/Boosters" and look their picture up.
template <class TItem>
class BaseAssetsHolder : public Engine::Component {
public:
    std::vector<TItem> AssetHolderItems;

    /// The first of that type; null when there is none.
    const TItem* GetAssetByType(decltype(TItem::Type) type) const {
        for (const TItem& item : AssetHolderItems) {
            if (item.Type == type) return &item;
        }
        return nullptr;
    }
};

template <class TType>
struct BaseAssetHolderItem {
    Engine::Asset<Engine::Sprite> Sprite;
    TType Type{};
};

struct BoosterAsset : BaseAssetHolderItem<BoosterType> {
    Engine::Asset<Engine::Sprite> InactiveSprite;
    Engine::Ref<Engine::ParticleSystem> BackgroundParticles;
    Engine::Asset<Engine::Sprite> RewardSprite;
    /// Moves in the place of the sprite.
    Engine::Asset<Engine::SkeletonData> Animation;

    /// How the booster looks among rewards.
    const Engine::Asset<Engine::Sprite>& ActiveRewardSprite() const {
        return RewardSprite ? RewardSprite : Sprite;
    }
};
struct CurrencyAsset : BaseAssetHolderItem<CurrencyType> {};
struct LevelTargetAsset : BaseAssetHolderItem<LevelTarget> {
    Engine::Asset<Engine::Sprite> ProgressBarSprite;
};
struct LevelTypeAsset : BaseAssetHolderItem<LevelType> {};

class BoosterAssetsHolder : public BaseAssetsHolder<BoosterAsset> {};
class CurrencyAssetsHolder : public BaseAssetsHolder<CurrencyAsset> {};
class LevelTargetAssetsHolder : public BaseAssetsHolder<LevelTargetAsset> {};
class LevelTypeAssetsHolder : public BaseAssetsHolder<LevelTypeAsset> {};

/// The pictures of everything that the player can be given.
class RewardAssetsHolder : public Engine::Component {
public:
    Engine::Asset<Engine::Sprite> NoAds;
    Engine::Asset<Engine::Sprite> Energy;
    Engine::Ref<Rerorod::CurrencyAssetsHolder> CurrencyAssetsHolder;
    Engine::Ref<Rerorod::BoosterAssetsHolder> BoosterAssetsHolder;
};

/// A booster on the pictures of a bundle of rewards.
struct BoosterEntry {
    BoosterType Type{};
    Engine::Asset<Engine::Sprite> BundleIcon;
    Engine::Asset<Engine::Sprite> BundleBack;
};

}  // namespace Rerorod
