#include "game/common_ui/views/ProgressBar.h"

#include "engine/ui/Text.h"
#include "engine/ui/widgets/Slider.h"

namespace Rerorod {

DESCRIBE(ProgressBar, "Rerorod.Behaviour.Common.UI.ProgressBar")
{
    type.base<Engine::Component>();
    type.member("Bar", &ProgressBar::Bar);
    type.member("ProgressBarText", &ProgressBar::ProgressBarText);
}

float ProgressBar::GetProgress() const {
    return Bar->GetValue();
}

void ProgressBar::SetProgress(float progress) {
    Bar->SetValue(progress);
}

void ProgressBar::Setup(float progress) {
    SetProgress(progress);
    if (ProgressBarText) ProgressBarText->Value = Runtime::Format("{0}%", static_cast<int>(progress * 100));
}

}  // namespace Rerorod
