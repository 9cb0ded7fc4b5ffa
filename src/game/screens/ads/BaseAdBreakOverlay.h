#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class AdBreakQueue;
struct OnPauseChanged;

/// An ad in the middle of a level, announced by an overlay. After so much play, from the start or from its
/// last ad, it asks for its turn at each word or letter that the player tries.
class BaseAdBreakOverlay : public BaseLevelComponent {
public:
    Engine::Ref<Rerorod::AdBreakQueue> AdBreakQueue;
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;
    float FadeDuration = 0.3f;

    void Init(LevelStarter&) override;
    virtual int32_t Priority() const = 0;
    virtual bool TryShow();
    /// Whether the overlay is on the screen, or behind its ad.
    bool IsActive() const { return _isActive; }

    void OnFrame() override;

protected:
    virtual AdPlacementType Placement() const = 0;
    virtual void OnWatched() {}
    void ShowAd();

    Engine::Sequence _sequence;

private:
    template <class Event>
    void OnMove(const Event&);
    void OnPauseChange(const OnPauseChanged& event);
    void OnAdComplete(bool success);
    void Leave();

    bool _isPaused = false;
    bool _isActive = false;
    // Seconds
    float _delay = 0;
    float _timer = 0;
};

}  // namespace Rerorod
