/*
 * Brings up a progress bar for a change in the number of chosen boosters, fills it to the new step
 * and hides it again. Refresh filters out calls that change nothing and picks the sound, and Go
 * builds the whole run as one sequence. A new change replaces the sequence of the one before, so
 * quick choices do not queue up.
 */
#include "game/screens/level/start/KestrimLevelProgressBar.h"

#include <utility>

#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/widgets/Slider.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/sound/SoundHelper.h"
#include "ql/core/Collections.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(KestrimLevelProgressBar, "Rerorod.Windows.Common.KestrimLevelProgressBar") {
    type.base<Engine::Component>();
    type.member("LocaleTextDynamic", &KestrimLevelProgressBar::LocaleTextDynamic);
    type.member("Progress", &KestrimLevelProgressBar::Progress);
    type.member("CanvasGroup", &KestrimLevelProgressBar::CanvasGroup);
    type.member("FillSteps", &KestrimLevelProgressBar::FillSteps);
    type.member("BarSoundSteps", &KestrimLevelProgressBar::BarSoundSteps);
    type.member("BarAppearSound", &KestrimLevelProgressBar::BarAppearSound);
}

void KestrimLevelProgressBar::Refresh(int32_t selectedCount) {
    const int32_t before = std::exchange(_lastActiveBoostersCount, selectedCount);
    // A step sounds the same whether it is gained or lost: going from 1 to 2 plays step 1, and so
    // does going from 2 to 1.
    if (selectedCount != before)
        Go(selectedCount, selectedCount > before ? selectedCount - 1 : selectedCount);
}

void KestrimLevelProgressBar::Go(int32_t targetCount, int32_t soundStep) {
    // Only a fully hidden bar plays this sound. A change while the bar is still visible goes
    // without it.
    if (CanvasGroup->Alpha == 0) SoundHelper::PlaySound(BarAppearSound);
    // The last entry of FillSteps stands for all boosters. With four entries, counts 0 to 2 get
    // the unfinished text and 3 gets the full one. The signed size keeps the subtraction from
    // wrapping round on an empty list.
    LocaleTextDynamic->SetText(targetCount >= std::ssize(FillSteps) - 1 ? ProgressFullTextId
                                                                        : ProgressNotFullTextId);
    const float fill = QL::FindByClampIndex(FillSteps, targetCount);
    const SoundId sound = QL::FindByClampIndex(BarSoundSteps, soundStep);

    _activeSequence = TweenHelper::ReplaceSequence(this, _activeSequence, false);
    const auto appendShow = [this](float share) {
        _activeSequence.Append(Engine::FadeTo(*CanvasGroup, share, ShowHideAnimationTime))
            .Join(Engine::ScaleTo(Owner(), share, ShowHideAnimationTime));
    };
    // The run takes 0.5 seconds to show, 0.3 to fill, 4 to wait and 0.5 to hide, 5.3 in all. The
    // step sound comes when the bar is fully shown and starts to fill.
    appendShow(1);
    _activeSequence.AppendCallback([sound] { SoundHelper::PlaySound(sound); })
        .Append(Engine::TweenTo(*Progress, &Engine::Slider::GetValue, &Engine::Slider::SetValue, fill,
                                FillAnimationTime))
        .AppendInterval(DisappearDelay);
    appendShow(0);
}

void KestrimLevelProgressBar::Deinit() {
    _activeSequence.Kill();
    ResetParams();
}

void KestrimLevelProgressBar::ResetParams() {
    Progress->SetValue(0);
    CanvasGroup->Alpha = 0;
    Owner().Transform.LocalScale = {};
    // With the count at 0, a first Refresh with no boosters chosen does not bring the bar up.
    _lastActiveBoostersCount = 0;
}

}  // namespace Rerorod
