/*
 * Clamps a progress to its range and hands the share of that range to whichever bars are set.
 * Setup adds a percent text to this. A missing bar or text is skipped.
 */
#include "game/common_ui/views/ProgressBar.h"

#include <algorithm>
#include <utility>

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Slider.h"
#include "game/basics/RerorodLogTag.h"
#include "ql/log/Log.h"

namespace Rerorod {

DESCRIBE(ProgressBar, "Rerorod.Behaviour.Common.UI.ProgressBar") {
    type.base<Engine::Component>();
    type.member("Bar", &ProgressBar::Bar);
    type.member("BarSliced", &ProgressBar::BarSliced);
    type.member("ProgressBarText", &ProgressBar::ProgressBarText);
    type.member("MinValue", &ProgressBar::MinValue);
    type.member("MaxValue", &ProgressBar::MaxValue);
}

void ProgressBar::SetProgress(float progress) {
    // In this order of arguments a NaN becomes MinValue.
    _progress = std::max(MinValue, std::min(progress, MaxValue));
    // In a range from 20 to 60, a progress of 30 gives 0.25. An empty range gives 0 instead of a
    // division by zero.
    const float share = MaxValue > MinValue ? (_progress - MinValue) / (MaxValue - MinValue) : 0;
    if (Bar) Bar->FillAmount = share;
    if (BarSliced) BarSliced->SetNormalizedValue(share);
}

void ProgressBar::SetText(std::string text) {
    if (ProgressBarText) ProgressBarText->Value = std::move(text);
}

void ProgressBar::Setup(float progress) {
    SetProgress(progress);
    // Made from the value as passed, not from the share, and cut off rather than rounded: 0.999
    // reads 99%.
    SetText(Runtime::Format("{0}%", static_cast<int>(progress * 100)));
}

void ProgressBar::OnCreate() {
    if (!Bar && !BarSliced) QL::Log::TraceError(RerorodLogTag::Utils, "Progress bar: no Bar set");
}

}  // namespace Rerorod
