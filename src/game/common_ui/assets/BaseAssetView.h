#pragma once

#include "engine/objects/Ref.h"
#include "game/common_ui/ImageWrapper.h"
#include "game/common_ui/assets/AssetsHolder.h"

namespace Rerorod {

/// A picture that stands for a value of an enumeration: it looks the value up in its holder.
template <class THolder, class TAsset>
class BaseAssetView : public ImageWrapper {
public:
    using Key = decltype(TAsset::Type);

    Engine::Ref<THolder> AssetsHolder;
    bool SetNativeSize = false;

    /// An unknown value is logged, and leaves the picture as it is.
    void SetupSpriteByType(Key type);
    /// Null when there is none.
    const TAsset* GetAssetByType(Key type) const;
    /// Names the object after the view's class.
    void SetupName();

    /// What all views add to their descriptions.
    template <class Builder>
    static void Describe(Builder& type) {
        type.template base<ImageWrapper>();
        type.member("AssetsHolder", &BaseAssetView::AssetsHolder);
        type.member("SetNativeSize", &BaseAssetView::SetNativeSize);
    }
};

class CurrencyAssetView : public BaseAssetView<CurrencyAssetsHolder, CurrencyAsset> {};

class LevelTargetView : public BaseAssetView<LevelTargetAssetsHolder, LevelTargetAsset> {};

class LevelTypeIconView : public BaseAssetView<LevelTypeAssetsHolder, LevelTypeAsset> {};

}  // namespace Rerorod
