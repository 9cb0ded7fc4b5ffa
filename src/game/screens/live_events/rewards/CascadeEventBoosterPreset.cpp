#include "game/screens/live_events/rewards/CascadeEventBoosterPreset.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/localization/TimeDeltaExtensions.h"

namespace Rerorod {

DESCRIBE(CascadeEventBoosterPreset, "Rerorod.Common.UI.CascadeEventBoosterPreset") {
    type.base<Engine::Component>();
    type.member("BoosterIcon", &CascadeEventBoosterPreset::BoosterIcon);
    type.member("Text", &CascadeEventBoosterPreset::Text);
    type.member("TimerIconRoot", &CascadeEventBoosterPreset::TimerIconRoot);
}

void CascadeEventBoosterPreset::Init(const RewardItemInfo& item,
                                     const Engine::Asset<Engine::Sprite>& sprite) {
    SetupIcon(sprite);
    if (item.Type == RewardItemType::EndlessBooster)
        SetupTimer(item.Duration);
    else
        SetupCounter(item.Value);
}

void CascadeEventBoosterPreset::SetupIcon(const Engine::Asset<Engine::Sprite>& sprite) {
    BoosterIcon->Sprite = sprite;
}

void CascadeEventBoosterPreset::SetupTimer(QL::TimeDelta duration) {
    TimerIconRoot->SetActive(true);
    Text->Value = TimeDeltaExtensions::GetTimeString(duration);
}

void CascadeEventBoosterPreset::SetupCounter(int32_t amount) {
    TimerIconRoot->SetActive(false);
    Text->Value = std::to_string(amount);
}

}  // namespace Rerorod
