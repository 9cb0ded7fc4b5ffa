#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"

namespace Rerorod {

class BoosterLayout;
class ButtonWrapper;
class DifficultyGradeViewsGroup;
class LocaleTextDynamic;
struct LevelId;

/// The big button of the room: it names the next level, shows how hard it is, and starts it with the boosters
/// chosen above it. Without lives it leads to the lives window, after the last level into the prestige
/// rounds.
class NextLevelButton : public FlyingRewardTarget {
public:
    static constexpr const char* ButtonTextId = "UI.Room.StartLevelButton";
    static constexpr const char* PrestigeTextId =
        "Windows.StartLevelWindow.LevelNameFormat.PrestigeLevelNameFormat";

    Engine::Ref<Rerorod::DifficultyGradeViewsGroup> DifficultyGradeViewsGroup;
    Engine::Ref<ButtonWrapper> NormalButton;
    Engine::Ref<LocaleTextDynamic> RegularButtonText;
    Engine::Ref<ButtonWrapper> PrestigeButton;
    Engine::Ref<LocaleTextDynamic> PrestigeButtonText;
    /// Names the round.
    Engine::Ref<LocaleTextDynamic> PrestigeText;
    Engine::Ref<Rerorod::BoosterLayout> BoosterLayout;

    void Init() override;
    void UpdateView(const LevelId& levelId);

private:
    void OnPlayButton();
};

}  // namespace Rerorod
