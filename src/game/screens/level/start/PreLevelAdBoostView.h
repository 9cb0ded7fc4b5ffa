#pragma once

#include <functional>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"

namespace Rerorod {

struct BoosterSelected;
class ButtonWrapper;

/// Offers a booster by lot for a watched ad, for as long as there is one to draw that the player has not
/// chosen.
class PreLevelAdBoostView : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> GetBoostButton;

    void Init(std::function<void()> onAdBoosterEarned);
    void OnBoosterSelected(const BoosterSelected& event);

private:
    void Refresh();
    void OnGetBoostClick();
    void OnAdEnded(bool success);

    std::function<void()> _onAdBoosterEarned;
    std::vector<BoosterType> _availableBoosters;
};

}  // namespace Rerorod
