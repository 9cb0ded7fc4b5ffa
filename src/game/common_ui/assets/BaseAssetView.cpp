/*
 * Turns an enum value into a picture on screen: the view asks its holder for the matching asset,
 * then hands that asset's sprite to SetupSprite and enables the image. A missing holder and a
 * missing value are logged as separate errors. The template's methods are defined here rather than
 * in the header, so they exist for other sources only through the explicit instantiations at the
 * end.
 */
#include "game/common_ui/assets/BaseAssetView.h"

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/RerorodLogTag.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Exception.h"

namespace Rerorod {

DESCRIBE(CurrencyAssetView, "Rerorod.Behaviour.CurrencyAssetView") {
    CurrencyAssetView::Describe(type);
}

DESCRIBE(LevelTargetView, "Rerorod.Behaviour.LevelTargetView") {
    LevelTargetView::Describe(type);
}

DESCRIBE(LevelTypeIconView, "Rerorod.Behaviour.LevelTypeIconView") {
    LevelTypeIconView::Describe(type);
}

template <class THolder, class TAsset>
const TAsset* BaseAssetView<THolder, TAsset>::GetAssetByType(Key type) const {
    // The pointer leads into the holder's own vector, so it holds only while that list stays
    // unchanged.
    if (AssetsHolder) return AssetsHolder->GetAssetByType(type);
    QL::Log::TraceErrorFormat(RerorodLogTag::Behaviour, "AssetsHolder is null {0}",
                              Runtime::ShortTypeName<THolder>());
    return nullptr;
}

template <class THolder, class TAsset>
void BaseAssetView<THolder, TAsset>::SetupSpriteByType(Key type) {
    if (const TAsset* asset = GetAssetByType(type)) {
        // SetupSprite is virtual: for a LevelTargetAnimatedView this call also records the resting
        // scale.
        SetupSprite(asset->Sprite, SetNativeSize);
        Image()->SetEnabled(true);
    } else if (AssetsHolder) {
        // Reached only with a holder present; without one, GetAssetByType has already logged the
        // cause.
        QL::Log::TraceErrorFormat(RerorodLogTag::Behaviour, "Can't find sprite by type {0}", type);
    }
}

template <class THolder, class TAsset>
void BaseAssetView<THolder, TAsset>::SetupName() {
    // typeid of the dereferenced object gives its dynamic class, so a CurrencyAssetView is named
    // after itself and not after this template.
    Owner().Name = Runtime::ShortTypeName(typeid(*this));
}

// A view over a new pair of holder and asset needs its own line here, or its calls fail to link.
template class BaseAssetView<BoosterAssetsHolder, BoosterAsset>;

template class BaseAssetView<CurrencyAssetsHolder, CurrencyAsset>;

template class BaseAssetView<LevelTargetAssetsHolder, LevelTargetAsset>;

template class BaseAssetView<LevelTypeAssetsHolder, LevelTypeAsset>;

}  // namespace Rerorod
