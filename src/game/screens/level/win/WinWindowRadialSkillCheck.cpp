#include "game/screens/level/win/WinWindowRadialSkillCheck.h"

#include <cmath>

#include "engine/tasks/Clock.h"
#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/rewards/SkillCheckController.h"
#include "game/core/state/GameState.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(RadialSkillCheckMultiplierText, "Rerorod.Windows.Kitchen.WinWindow.RadialSkillCheckMultiplierText") {
    type.base<Engine::Component>();
    type.member("Text", &RadialSkillCheckMultiplierText::Text);
    type.member("PivotTransform", &RadialSkillCheckMultiplierText::PivotTransform);
}

DESCRIBE(WinWindowRadialSkillCheck, "Rerorod.Windows.Kitchen.WinWindow.WinWindowRadialSkillCheck") {
    type.base<Engine::Component>();
    type.member("WheelTransform", &WinWindowRadialSkillCheck::WheelTransform);
    type.member("MultipliersTexts", &WinWindowRadialSkillCheck::MultipliersTexts);
    type.member("SegmentsCount", &WinWindowRadialSkillCheck::SegmentsCount);
    type.member("WheelAngleOffset", &WinWindowRadialSkillCheck::WheelAngleOffset);
}

void RadialSkillCheckMultiplierText::SetupMultiplier(float multiplier, float angle) {
    Text->SetupText(Runtime::Format(MultiplierTextTemplate, multiplier));
    PivotTransform->Transform.Rotation = angle;
    Text->Show();
}

void RadialSkillCheckMultiplierText::HideMultiplier() {
    Text->Hide();
}

void WinWindowRadialSkillCheck::Init(int32_t curCoins, int32_t curLevel, float fullCycleTime) {
    Owner().SetActive(true);
    _fullCycleTime = fullCycleTime;
    _isMoving = fullCycleTime > 0;
    TurnTo(0);

    const auto multiplierOf = [&](SkillCheckPosition position) {
        return GameState::Instance().SkillCheckController->GetMultiplicationRewards(
            position, static_cast<float>(curCoins), curLevel);
    };
    using enum SkillCheckPosition;
    SetupMultipliers(multiplierOf(Lateral), multiplierOf(Average), multiplierOf(Max));
    SetupMultiplierViews();
}

void WinWindowRadialSkillCheck::Deinit() {
    Owner().SetActive(false);
}

void WinWindowRadialSkillCheck::SetupMultipliers(float lateral, float average, float max) {
    _multipliersSet.clear();
    for (int32_t sector = 0; sector < SegmentsCount; ++sector)
        _multipliersSet.push_back(sector % 6 == 0 ? max : sector % 2 == 1 ? average : lateral);
}

void WinWindowRadialSkillCheck::SetupMultiplierViews() {
    if (MultipliersTexts.size() < _multipliersSet.size())
        QL::Log::TraceError(RerorodLogTag::Behaviour, "Not enough Multiplier text components!");
    for (size_t i = 0; i < std::min(MultipliersTexts.size(), _multipliersSet.size()); ++i)
        MultipliersTexts[i]->SetupMultiplier(_multipliersSet[i],
                                             GetSectorArcLength() * static_cast<float>(i));
}

void WinWindowRadialSkillCheck::OnFrame() {
    if (_isMoving) TurnTo(_currentAngle + FullTurn * Engine::Clock::Get().FrameTime / _fullCycleTime);
}

void WinWindowRadialSkillCheck::TurnTo(float angle) {
    _currentAngle = std::fmod(angle, FullTurn);
    WheelTransform->Transform.Rotation = -_currentAngle;
}

int32_t WinWindowRadialSkillCheck::GetMultiplierIndex() const {
    return static_cast<int32_t>((_currentAngle + WheelAngleOffset) / GetSectorArcLength()) % SegmentsCount;
}

int32_t WinWindowRadialSkillCheck::GetNormalizedMultiplierIndexByMult(float mult) const {
    for (size_t i = 0; i < _multipliersSet.size(); ++i) {
        if (Runtime::Approximately(_multipliersSet[i], mult)) return static_cast<int32_t>(i) + 1;
    }
    return 0;
}

}  // namespace Rerorod
