#pragma once

#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/ButtonWrapper.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

struct BoosterAmountChanged;
struct BoosterEndlessChanged;
class BoosterView;
class EndlessBoosterTimer;
struct TutorialComplete;

/// What the buttons of boosters have in common: a picture, the amount or a plus that leads to more, and a
/// timer. Once set up, a button follows its booster by itself.
class BaseBoosterButton : public ButtonWrapper {
public:
    Rerorod::BoosterType BoosterType = Rerorod::BoosterType::None;
    Engine::Ref<Rerorod::BoosterView> BoosterView;
    Engine::Ref<Engine::SceneObject> Amount;
    Engine::Ref<Engine::SceneObject> PlusIcon;
    /// May be missing.
    Engine::Ref<Rerorod::EndlessBoosterTimer> EndlessBoosterTimer;

    virtual void UpdateView() = 0;

protected:
    /// Draws the button, now and whenever its booster changes.
    void FollowBooster();
    /// Time that was won before the booster was explained begins to run after that.
    void StartPendingEndlessBooster() const;
    bool IsTutorialShown() const;
    void UpdateAmountView();
    virtual void OnEndlessChanged(bool /*isActive*/) { UpdateView(); }

private:
    void OnBoosterAmountChanged(const BoosterAmountChanged& event);
    void OnBoosterEndlessChanged(const BoosterEndlessChanged& event);
    void OnTutorialComplete(const TutorialComplete& event);
};

}  // namespace Rerorod
