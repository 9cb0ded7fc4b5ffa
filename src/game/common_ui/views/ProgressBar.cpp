#include "game/common_ui/views/ProgressBar.h"

#include "engine/ui/Text.h"
#include "engine/ui/widgets/Slider.h"
#include "game/basics/RerorodLogTag.h"
#include "ql/core/Log.h"

namespace Rerorod {

DESCRIBE(ProgressBar, "Rerorod.Behaviour.Common.UI.ProgressBar")
{
    type.base<Engine::Component>();
    type.member("Bar", &ProgressBar::Bar);
    type.member("ProgressBarText", &ProgressBar::ProgressBarText);
}

float ProgressBar::GetProgress() const {
    return Bar ? Bar->GetValue() : 0;
}

void ProgressBar::SetProgress(float progress) {
    if (Bar) Bar->SetValue(progress);
}

void ProgressBar::SetText(std::string text) {
    if (ProgressBarText) ProgressBarText->Value = std::move(text);
}

void ProgressBar::Setup(float progress) {
    SetProgress(progress);
    SetText(Runtime::Format("{0}%", static_cast<int>(progress * 100)));
}

void ProgressBar::OnCreate() {
    if (!Bar) QL::Log::TraceError(RerorodLogTag::Utils, "Progress bar: no Bar set");
}

}  // namespace Rerorod
