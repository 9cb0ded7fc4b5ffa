#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/room/BaseMetaComponent.h"

namespace Rerorod {

struct BoosterEndlessChanged;
class BoosterView;
class BubbleBoosterDescriptionInfo;
class ButtonWrapper;
class EndlessBoosterTimer;
class PlainBubble;
class StartStarter;

/// A booster with its timer, there for as long as the booster is endless. A tap explains it.
class EndlessBoosterIcon : public Engine::Component {
public:
    Engine::Ref<Rerorod::BoosterView> BoosterView;
    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<EndlessBoosterTimer> Timer;
    Engine::Ref<PlainBubble> DescriptionBubble;
    Engine::Ref<Rerorod::BubbleBoosterDescriptionInfo> BubbleBoosterDescriptionInfo;

    void Setup(BoosterType type);
    void UpdateView();
    void OpenDescription();

private:
    void OnEndlessChanged(const BoosterEndlessChanged& event);

    BoosterType _boosterType = BoosterType::None;
};

/// The main screen's row of such icons.
class EndlessBoostersLayout : public BaseMetaComponent {
public:
    std::vector<Engine::Ref<EndlessBoosterIcon>> BoosterIcons;
    /// One for each icon.
    std::vector<BoosterType> Boosters;

    void Init(StartStarter&) override { SetupBoosterIcons(); }
    void SetupBoosterIcons();
};

}  // namespace Rerorod
