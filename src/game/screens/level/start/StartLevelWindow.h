#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/LevelId.h"
#include "game/core/windows/BaseWindow.h"

namespace Engine {
class Image;
class SceneObject;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

class BoosterLayout;
struct BoosterSelected;
class ButtonWrapper;
class DifficultyGradeViewsGroup;
class EventItemPrestigeBonusView;
class KestrimLevelProgressBar;
class KestrimLevelView;
class LocaleTextDynamic;
class LoseReasonsView;
class PlainBubble;
class TextWrapper;

/// Stands before a level, or before the next try at a lost one: it names the level, dresses for how hard it
/// is, shows what a first try or a prestige round adds to the reward, and lets the player choose boosters.
/// Starting the level is not its business: whoever does so begins before the window closes.
/// No flow opens it: NextLevelButton chooses boosters and starts the level by itself.
class StartLevelWindow : public BaseWindow {
public:
    Engine::Ref<TextWrapper> EpisodeName;
    Engine::Ref<Rerorod::LoseReasonsView> LoseReasonsView;
    Engine::Ref<Rerorod::BoosterLayout> BoosterLayout;
    Engine::Ref<Rerorod::DifficultyGradeViewsGroup> DifficultyGradeViewsGroup;
    Engine::Ref<Rerorod::KestrimLevelView> KestrimLevelView;
    Engine::Ref<Rerorod::KestrimLevelProgressBar> KestrimLevelProgressBar;
    Engine::Ref<ButtonWrapper> PlayButton;
    Engine::Ref<LocaleTextDynamic> PlayButtonText;

    // The reward for winning a hard level at once
    Engine::Ref<Engine::SceneObject> FirstTryRewardRoot;
    Engine::Ref<Engine::Image> Background;
    /// With room for the event's line, and without.
    Engine::Asset<Engine::Sprite> BigBackground;
    Engine::Asset<Engine::Sprite> SmallBackground;
    Engine::Ref<Engine::SceneObject> EventRewardRoot;
    Engine::Ref<Engine::Image> EventIcon;
    Engine::Ref<ButtonWrapper> FirstTryInfoButton;
    Engine::Ref<PlainBubble> FirstTryInfoBubble;
    Engine::Ref<Engine::Text> RewardsMultiplierText;
    Engine::Ref<Engine::Text> AdditionalCoinsCounterText;

    // The prestige round, for which the middle of the window moves aside
    Engine::Ref<Engine::SceneObject> PrestigeBlockRoot;
    Engine::Ref<LocaleTextDynamic> PrestigeRoundHeaderText;
    Engine::Ref<Engine::Text> PrestigeTrophiesCounterText;
    Engine::Ref<EventItemPrestigeBonusView> EventView;
    Engine::Ref<Engine::SceneObject> KestrimLevelViewRect;
    Engine::Ref<Engine::SceneObject> KestrimViewBackRect;
    Engine::Vector2 PrestigeActivePosition;
    Engine::Vector2 DefaultPosition;

    void SetupFromRoom();
    /// Closing the window then leaves the level.
    void SetupReplayWindow();
    void SetupRecommendation(BoosterType boosterType);
    std::vector<BoosterType> ActiveBoosters() const;
    void DeInit() override;

private:
    void CommonSetup(bool isLost);
    void SetupPlayButton(bool isReplay);
    void SetupFirstTryBlock();
    void SetupPrestigeBlock();
    void OnBoosterSelectionChanged(const BoosterSelected& event);
    void OnTapPlayButton();
    void OnHide();

    LevelId _levelId;
    bool _isSetUp = false;
    bool _exitsLevelOnClose = false;
};

}  // namespace Rerorod
