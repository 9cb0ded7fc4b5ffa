#pragma once

#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "game/screens/level/win/WinWindowStretchAndReturnEffect.h"

namespace Engine {
class LayoutGroup;
}

namespace Rerorod {

class WinWindowBaseRewardItem;

/// The solved phrase, and who said it.
class WinWindowPhraseBlock : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> PhraseBlock;
    Engine::Ref<Engine::CanvasGroup> PhraseCanvasGroup;
    Engine::Ref<Engine::Text> PhraseText;
    Engine::Ref<Engine::Text> ReferenceText;
    WinWindowStretchAndReturnEffect StretchAndReturnEffect;

    void Init(const std::string& phraseText, const std::string& referenceText);
    Engine::Sequence GetAnimationSequence();
    void DeInit() { PhraseCanvasGroup->Alpha = 0; }
};

/// A row of rewards, of which those that the player has earned appear one after the other.
class WinWindowBaseBlock : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasGroup> MainBlockCanvasGroup;
    std::vector<Engine::Ref<WinWindowBaseRewardItem>> RewardLines;
    Engine::Ref<Engine::LayoutGroup> LayoutGroup;

    virtual void Deinit();
    virtual void Hide() { MainBlockCanvasGroup->Alpha = 0; }

protected:
    /// Joins them to the sequence's last step.
    void SetAllActiveRewardsAnimations(const Engine::Sequence& sequence);
    /// The lines keep their places while they move.
    void FreezeLayout();
};

/// All that the level has paid, and what the wheel has made of it.
class WinWindowTotalBlock : public WinWindowBaseBlock {
public:
    static constexpr const char* TotalMultiplierTextTemplate = "x{0}";

    Engine::Ref<Engine::SceneObject> TotalBlockContentRectTransform;
    Engine::Ref<Engine::CanvasGroup> TotalMultiplierCanvasGroup;
    Engine::Ref<Engine::Text> TotalMultiplierText;
    WinWindowStretchAndReturnEffect StretchAndReturnEffect;

    Engine::Sequence GetMainAnimationSequence();
    Engine::Sequence GetTotalMultiplierSequence(float multiplier);
    void Hide() override;
};

/// A part of the rewards, which shows itself and then melts into the middle.
class WinWindowRewardBlock : public WinWindowBaseBlock {
public:
    Engine::Sequence GetMainAnimationSequence();
    Engine::Sequence GetHideItemsAnimations();
};

}  // namespace Rerorod
