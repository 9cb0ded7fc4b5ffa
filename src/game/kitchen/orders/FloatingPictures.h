#pragma once

#include <optional>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/motion/Ease.h"
#include "game/screens/level/hud/combo/ComboView.h"

namespace Engine {
class Image;
class Sprite;
}  // namespace Engine

namespace Rerorod {

/// The base of what lets copies of an image pop up, drift and fade. Any number of them can be in the air.
class FloatingPictures : public Engine::Component {
public:
    int32_t InitialPoolSize = 0;
    Engine::Ease AppearanceEase;
    Engine::Ease DisappearanceEase;

protected:
    struct Drift {
        Engine::Vector3 Distance;
        Engine::Ease Ease;
        // Seconds
        float AppearanceTime = 0;
        float MovingTime = 0;
        float DisappearanceTime = 0;
    };

    void FillPool(const Engine::Ref<Engine::Image>& sample);
    /// The sample's object needs a canvas group.
    Engine::Ref<Engine::Image> Launch(const Engine::Ref<Engine::Image>& sample, Engine::Vector3 startPos,
                                      const Drift& drift);

private:
    void Release(const Engine::Ref<Engine::Image>& image);

    std::vector<Engine::Ref<Engine::Image>> _idleImages;
};

/// The smile of a visitor who leaves tips.
class TipsSmileAnimator : public FloatingPictures {
public:
    Engine::Ref<Engine::Image> TipsSmileTemplate;
    Engine::Vector3 TipsSmileOffset;
    float TipsSmileAppearanceTime = 0;
    float TipsSmileDisappearanceTime = 0;
    float TipsSmileFloatingUpTime = 0;
    float TipsSmileFloatingUpDistance = 0;
    Engine::Ease FloatingUpEase;

    void Init() { FillPool(TipsSmileTemplate); }
    void ShowTipsSmile(Engine::Vector3 startPos);
};

/// The items of the running event or tournament; without one nothing is seen.
class EventItemsAnimator : public FloatingPictures, public IComboRewardFlight {
public:
    Engine::Ref<Engine::Image> EventItemTemplate;
    bool ShowAmountText = false;
    bool IsTournamentItem = false;
    float EventItemAppearanceTime = 0;
    float EventItemDisappearanceTime = 0;
    float EventItemMovingTime = 0;
    float EventItemFinalPositionX = 0;
    float EventItemFinalPositionY = 0;
    /// Of the next single item; they take turns.
    bool EventItemLeftDirection = false;
    Engine::Ease MovingEase;

    void Init() override { FillPool(EventItemTemplate); }
    /// More than one are shared between two pictures that fly apart.
    void ShowEventItems(Engine::Vector3 startPos, int32_t amount);
    void Fly(Engine::Vector3 startPosition, int32_t amount) override {
        ShowEventItems(startPosition, amount);
    }

private:
    /// Nothing while no such event runs.
    std::optional<Engine::Asset<Engine::Sprite>> EventSprite() const;
    void ShowItem(const Engine::Asset<Engine::Sprite>& sprite, Engine::Vector3 startPos,
                  Engine::Vector3 distance, int32_t amount);
};

}  // namespace Rerorod
