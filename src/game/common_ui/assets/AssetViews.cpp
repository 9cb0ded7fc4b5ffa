/*
 * Views that look up an asset by its type in a holder and show its sprite. The templates carry the
 * lookup, the error logs and the naming for each pair of holder and asset. The animated level
 * target adds a bounce with sparks: it remembers the object's scale when a sprite is first set and
 * bounces from that.
 */
#include "game/common_ui/assets/AssetViews.h"

#include "engine/graphics/Sprite.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/BaseAnimationWrapper.h"
#include "ql/core/Log.h"
#include "runtime/Describe.h"
#include "runtime/Exception.h"

namespace Rerorod {

DESCRIBE(CurrencyAssetView, "Rerorod.Behaviour.CurrencyAssetView")
{ CurrencyAssetView::Describe(type); }

DESCRIBE(LevelTargetView, "Rerorod.Behaviour.LevelTargetView")
{ LevelTargetView::Describe(type); }

DESCRIBE(LevelTypeIconView, "Rerorod.Behaviour.LevelTypeIconView")
{ LevelTypeIconView::Describe(type); }

DESCRIBE(LevelTargetAnimatedView, "Rerorod.Behaviour.LevelTargetAnimatedView")
{
    type.base<LevelTargetView>();
    type.member("BounceCurve", &LevelTargetAnimatedView::BounceCurve);
    type.member("BounceStrength", &LevelTargetAnimatedView::BounceStrength);
    type.member("SparkEffectAnimation", &LevelTargetAnimatedView::SparkEffectAnimation);
    type.member("SparkEffectAnimationName", &LevelTargetAnimatedView::SparkEffectAnimationName);
}

// Null has two causes: no holder, which is logged here, or a holder without that type, which is
// left to the caller to report.
template <class THolder, class TAsset>
const TAsset* BaseAssetView<THolder, TAsset>::GetAssetByType(Key type) const {
    if (AssetsHolder) return AssetsHolder->GetAssetByType(type);
    QL::Log::TraceErrorFormat(RerorodLogTag::Behaviour, "AssetsHolder is null {0}",
                              Runtime::ShortTypeName<THolder>());
    return nullptr;
}

template <class THolder, class TAsset>
void BaseAssetView<THolder, TAsset>::SetupSpriteByType(Key type) {
    if (const TAsset* asset = GetAssetByType(type)) {
        SetupSprite(asset->Sprite, SetNativeSize);
        // The image is switched on only once a sprite was found. After a failed lookup, sprite and
        // image stay as they were.
        Image()->SetEnabled(true);
    } else if (AssetsHolder) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Behaviour, "Can't find sprite by type {0}", type);
    }
}

template <class THolder, class TAsset>
void BaseAssetView<THolder, TAsset>::SetupName() {
    // typeid of *this finds the class of the actual object, so a derived view gets its own name
    // and not that of the template.
    Owner().Name = Runtime::ShortTypeName(typeid(*this));
}

// The template's methods are defined in this source file, so each pair used elsewhere must be
// instantiated here. A new pair without its line fails to link.
template class BaseAssetView<BoosterAssetsHolder, BoosterAsset>;
template class BaseAssetView<CurrencyAssetsHolder, CurrencyAsset>;
template class BaseAssetView<LevelTargetAssetsHolder, LevelTargetAsset>;
template class BaseAssetView<LevelTypeAssetsHolder, LevelTypeAsset>;

void LevelTargetAnimatedView::SetupSprite(const Engine::Asset<Engine::Sprite>& sprite, bool setNative) {
    LevelTargetView::SetupSprite(sprite, setNative);
    // A zero scale stands for "not stored yet". Later sprites leave the stored value alone, so one
    // that is set in the middle of a bounce doesn't make the swollen size the normal one.
    if (_defaultScale == Engine::Vector3{}) _defaultScale = Owner().Transform.LocalScale;
}

// Needs a sprite to have been set first, since that is when the scale is stored. The goal is
// reckoned from the stored scale and not from the current one, so repeated bounces don't add up:
// scale 1 and strength 1.2 aim at 1.2 each time.
void LevelTargetAnimatedView::PlayBounceAnim() {
    // Ends the last bounce before a new one begins, so that two tweens don't pull at the same
    // scale. The sparks are joined to the tween rather than put behind it, and
    // SparkEffectAnimation must be set by the time they start.
    ResetSequence();
    CreateSequence()
        .Append(Engine::ScaleTo(Owner(), _defaultScale * BounceStrength, 0.5).SetEase(BounceCurve))
        .JoinCallback([this] { SparkEffectAnimation->PlayAnimation(SparkEffectAnimationName); });
}

}  // namespace Rerorod
