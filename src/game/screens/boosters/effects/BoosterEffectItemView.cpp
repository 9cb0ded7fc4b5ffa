#include "game/screens/boosters/effects/BoosterEffectItemView.h"

#include "engine/motion/ParticleSystem.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Trail.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/assets/AssetsHolder.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterEffectItemView, "Rerorod.Level.Core.BoosterEffectItemView") {
    type.base<Engine::Component>();
    type.member("FadeInDuration", &BoosterEffectItemView::FadeInDuration);
    type.member("ScaleInStepDuration", &BoosterEffectItemView::ScaleInStepDuration);
    type.member("StartInScale", &BoosterEffectItemView::StartInScale);
    type.member("FirstStepInScale", &BoosterEffectItemView::FirstStepInScale);
    type.member("SecondStepInScale", &BoosterEffectItemView::SecondStepInScale);
    type.member("EndStepInScale", &BoosterEffectItemView::EndStepInScale);
    type.member("MoveOutDelay", &BoosterEffectItemView::MoveOutDelay);
    type.member("MoveOutDuration", &BoosterEffectItemView::MoveOutDuration);
    type.member("CurveX", &BoosterEffectItemView::CurveX);
    type.member("CurveY", &BoosterEffectItemView::CurveY);
    type.member("FirstStepOutScale", &BoosterEffectItemView::FirstStepOutScale);
    type.member("FirstOutScaleDuration", &BoosterEffectItemView::FirstOutScaleDuration);
    type.member("SecondStepOutScale", &BoosterEffectItemView::SecondStepOutScale);
    type.member("SecondOutScaleDuration", &BoosterEffectItemView::SecondOutScaleDuration);
    type.member("EndStepOutScale", &BoosterEffectItemView::EndStepOutScale);
    type.member("EndOutScaleDuration", &BoosterEffectItemView::EndOutScaleDuration);
    type.member("TrailRendererWidthDelay", &BoosterEffectItemView::TrailRendererWidthDelay);
    type.member("TrailRendererStartWidth", &BoosterEffectItemView::TrailRendererStartWidth);
    type.member("TrailRendererFirstStepWidth", &BoosterEffectItemView::TrailRendererFirstStepWidth);
    type.member("TrailRendererFirstStepDuration", &BoosterEffectItemView::TrailRendererFirstStepDuration);
    type.member("TrailRendererSecondStepWidth", &BoosterEffectItemView::TrailRendererSecondStepWidth);
    type.member("TrailRendererSecondStepDuration", &BoosterEffectItemView::TrailRendererSecondStepDuration);
    type.member("TrailRendererEndWidth", &BoosterEffectItemView::TrailRendererEndWidth);
    type.member("TrailRendererEndDuration", &BoosterEffectItemView::TrailRendererEndDuration);
    type.member("AppearParticles", &BoosterEffectItemView::AppearParticles);
    type.member("BoosterAssetsHolder", &BoosterEffectItemView::BoosterAssetsHolder);
    type.member("IconImage", &BoosterEffectItemView::IconImage);
    type.member("CanvasGroup", &BoosterEffectItemView::CanvasGroup);
    type.member("TrailRenderer", &BoosterEffectItemView::TrailRenderer);
}

DESCRIBE(BoosterEffectItemViewPool, "Rerorod.Level.Core.BoosterEffectItemViewPool") {
    BoosterEffectItemViewPool::Describe(type);
}

void BoosterEffectItemView::SetupIcon(BoosterType type) {
    const BoosterAsset* asset = BoosterAssetsHolder->GetAssetByType(type);
    IconImage->Sprite = asset ? asset->Sprite : nullptr;
}

Engine::Sequence BoosterEffectItemView::GetInSequence() {
    Owner().SetActive(true);
    CanvasGroup->Alpha = 0;
    Owner().Transform.LocalScale = {StartInScale, StartInScale, 1};
    return TweenHelper::CreateSequence(this)
        .AppendCallback([this] {
            for (const auto& particles : AppearParticles) particles->Play();
        })
        .Append(Engine::TweenTo(*CanvasGroup, &Engine::CanvasGroup::Alpha, 1, FadeInDuration))
        .Join(Engine::ScaleTo(Owner(), FirstStepInScale, ScaleInStepDuration))
        .Append(Engine::ScaleTo(Owner(), SecondStepInScale, ScaleInStepDuration))
        .Append(Engine::ScaleTo(Owner(), EndStepInScale, ScaleInStepDuration))
        .SetEase(Engine::Ease::InOutSine);
}

Engine::Sequence BoosterEffectItemView::GetOutSequence(const Engine::Ref<Engine::SceneObject>& target) {
    TrailRenderer->StartWidth = TrailRendererStartWidth;
    return TweenHelper::CreateSequence(this)
        .Append(Engine::ScaleTo(Owner(), FirstStepOutScale, FirstOutScaleDuration)
                    .SetEase(Engine::Ease::InOutSine))
        .Append(Engine::ScaleTo(Owner(), SecondStepOutScale, SecondOutScaleDuration)
                    .SetEase(Engine::Ease::InOutSine))
        .Append(Engine::ScaleTo(Owner(), EndStepOutScale, EndOutScaleDuration).SetEase(Engine::Ease::InCubic))
        .Insert(MoveOutDelay,
                TweenHelper::DOMoveXInTargetLocalSpace(Owner(), target, {}, MoveOutDuration).SetEase(CurveX))
        .Insert(MoveOutDelay,
                TweenHelper::DOMoveYInTargetLocalSpace(Owner(), target, {}, MoveOutDuration).SetEase(CurveY))
        .Insert(TrailRendererWidthDelay, TrailSequence())
        .AppendCallback([this] { CanvasGroup->Alpha = 0; })
        .AppendInterval(0.5)
        .AppendCallback([this] { Deinit(); });
}

Engine::Sequence BoosterEffectItemView::TrailSequence() {
    const auto widen = [this](float width, float seconds) {
        return Engine::TweenTo(*TrailRenderer, &Engine::Trail::StartWidth, width, seconds);
    };
    return TweenHelper::CreateSequence(this)
        .Append(widen(TrailRendererFirstStepWidth, TrailRendererFirstStepDuration))
        .Join(Engine::TweenTo(*TrailRenderer, &Engine::Trail::EndWidth, 0, TrailRendererFirstStepDuration))
        .Append(widen(TrailRendererSecondStepWidth, TrailRendererSecondStepDuration))
        .Append(widen(TrailRendererEndWidth, TrailRendererEndDuration));
}

void BoosterEffectItemView::Deinit() {
    Owner().Transform.SetLocalPosition({});
    Owner().Transform.LocalScale = {1, 1, 1};
    for (const auto& particles : AppearParticles) particles->Stop();
    Owner().SetActive(false);
}

}  // namespace Rerorod
