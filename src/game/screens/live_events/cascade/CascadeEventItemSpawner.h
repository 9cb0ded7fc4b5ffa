#pragma once

#include "game/common_ui/pool/SimplePool.h"
#include "game/screens/boosters/effects/CascadeEventEffectItemView.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class CascadeEventLevelView;
struct CascadeEventItemsDue;
struct LetterRevealed;

class CascadeEventEffectItemViewPool : public SimplePool<CascadeEventEffectItemView> {};

/// Sends a token from each cell that shows the event's letter to the level's counter. The item counts when it
/// lands, or when the level's rewards are due, whichever comes first.
class CascadeEventItemSpawner : public BaseLevelComponent {
public:
    Engine::Ref<CascadeEventEffectItemViewPool> ViewsPool;

    void Init(LevelStarter& starter) override;

private:
    void OnLetterRevealed(const LetterRevealed& revealed);
    void OnItemsDue(const CascadeEventItemsDue&);
    void CountItem();

    Engine::Ref<CascadeEventLevelView> _levelView;
    std::string _targetLetter;  // of the level's start, as the counter shows it; empty without an event
    int32_t _uncountedItems = 0;
};

}  // namespace Rerorod
