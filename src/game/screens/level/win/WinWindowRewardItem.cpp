#include "game/screens/level/win/WinWindowRewardItem.h"

#include "engine/motion/FadeTweens.h"
#include "game/common_ui/BaseAnimationWrapper.h"
#include "game/common_ui/InOutAnimationEffect.h"
#include "game/common_ui/views/AnimatedCounter.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowBaseRewardItem, "Rerorod.Windows.Kitchen.WinWindow.WinWindowBaseRewardItem") {
    type.base<Engine::Component>();
    type.member("CountFormat", &WinWindowBaseRewardItem::CountFormat);
    type.member("AnimatedCounter", &WinWindowBaseRewardItem::AnimatedCounter);
    type.member("CanvasGroup", &WinWindowBaseRewardItem::CanvasGroup);
}

DESCRIBE(WinWindowRewardItem, "Rerorod.Windows.Kitchen.WinWindow.WinWindowRewardItem") {
    type.base<WinWindowBaseRewardItem>();
    type.member("IconEffect", &WinWindowRewardItem::IconEffect);
}

DESCRIBE(WinWindowLivesRewardItem, "Rerorod.Windows.Kitchen.WinWindow.WinWindowLivesRewardItem") {
    type.base<WinWindowBaseRewardItem>();
    type.member("EndlessText", &WinWindowLivesRewardItem::EndlessText);
    type.member("EndlessIcon", &WinWindowLivesRewardItem::EndlessIcon);
}

DESCRIBE(TotalIncomeLine, "Rerorod.Windows.Kitchen.WinWindow.TotalIncomeLine") {
    type.base<Engine::Component>();
    type.member("TotalIncome", &TotalIncomeLine::TotalIncome);
    type.member("SplashAnimation", &TotalIncomeLine::SplashAnimation);
}

void WinWindowBaseRewardItem::Setup(int32_t income, bool showIfZero) {
    CanvasGroup->Alpha = 0;
    Owner().SetActive(showIfZero || income != 0);
    AnimatedCounter->CountFormat = CountFormat;
    SetupStaticValue(income);
}

void WinWindowBaseRewardItem::SetupStaticValue(int32_t value) {
    AnimatedCounter->ForceCompleteAnimation();
    AnimatedCounter->SetupStartCount(value);
    _value = value;
}

void WinWindowBaseRewardItem::SetupAnimatedValue(int32_t value) {
    Count(std::exchange(_value, value), value, 1);
}

void WinWindowBaseRewardItem::Count(int32_t from, int32_t to, float seconds) {
    AnimatedCounter->SetupStartCount(from);
    AnimatedCounter->SetupEndCount(to);
    AnimatedCounter->StartAnimation(seconds);
}

Engine::Sequence WinWindowBaseRewardItem::GetItemAnimSequence(float delay, float duration) {
    if (!Owner().IsActive()) return {};
    _seq = TweenHelper::ReplaceSequence(this, _seq);
    return _seq.AppendInterval(delay)
        .AppendCallback([this, duration] {
            PlayAnimation();
            if (_value > 1) Count(1, _value, duration);
        })
        .Append(FadeTo(*CanvasGroup, 1, duration).SetEase(Engine::Ease::InOutQuad));
}

void WinWindowRewardItem::PlayAnimation() {
    IconEffect->PlayAppearAnimation();
}

void WinWindowRewardItem::Reset() {
    CanvasGroup->Alpha = 0;
    Owner().Transform.LocalScale = {1, 1, 1};
    IconEffect->ResetAnimation();
    Owner().SetActive(true);
}

void WinWindowLivesRewardItem::Setup(int32_t income, bool showIfZero) {
    WinWindowBaseRewardItem::Setup(income, showIfZero);
    EndlessIcon->SetActive(false);
}

void WinWindowLivesRewardItem::SetupEndless(QL::TimeDelta timeDelta) {
    Setup(0, !timeDelta.IsZero());
    EndlessText->Value = TimeDeltaExtensions::GetTimeString(timeDelta);
    EndlessIcon->SetActive(true);
}

void TotalIncomeLine::Setup(int32_t income) {
    TotalIncome->Setup(income, false);
    SplashAnimation->RewindToStartFrame();
    SplashAnimation->SetupPause(true);
}

void TotalIncomeLine::PlaySplashAnimation() {
    SplashAnimation->SetupPause(false);
    SplashAnimation->PlayFirstAnimation();
}

}  // namespace Rerorod
