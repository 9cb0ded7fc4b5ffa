#pragma once

#include "engine/assets/Asset.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/SoundId.h"
#include "game/screens/boosters/BaseBoosterButton.h"

namespace Engine {
class Image;
class SceneObject;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class BubbleBoosterDescriptionInfo;
class ButtonWrapper;
class PlainBubble;

/// A booster that the player may take along into the next level. The choice lives only here, and is announced
/// as BoosterSelected. One that is endless or was won with an ad is chosen already; without any left, the
/// button offers more.
class SelectableBoosterButton : public BaseBoosterButton {
public:
    Engine::Ref<Engine::SceneObject> SelectedRoot;
    Engine::Ref<Engine::SceneObject> SelectedIcon;
    Engine::Ref<Engine::SceneObject> SelectedByAdIcon;
    Engine::Ref<Engine::SceneObject> LockedRoot;
    Engine::Ref<Engine::SceneObject> LockIcon;
    SoundId ActivationSound{"Button_Activation", "Common"};
    SoundId DeactivationSound{"Button_Deactivation", "Common"};

    // These may be missing
    Engine::Ref<Engine::SceneObject> RecommendedRoot;
    Engine::Ref<Engine::SceneObject> EmptyBoosterImage;
    Engine::Ref<ButtonWrapper> OpenDescriptionButton;

    // What belongs to the description button
    Engine::Ref<Engine::Image> InfoButtonImage;
    Engine::Asset<Engine::Sprite> InfoButtonDisabledSprite;
    Engine::Asset<Engine::Sprite> InfoButtonEnabledSprite;
    Engine::Ref<PlainBubble> Bubble;
    Engine::Ref<Rerorod::BubbleBoosterDescriptionInfo> BubbleBoosterDescriptionInfo;

    void Setup(Rerorod::BoosterType type, bool isRecommended = false);
    bool Selected() const { return _isSelected; }
    void SetSelected(bool isSelected);
    void ToggleButtonSelection();
    /// A chosen booster can no longer be put back.
    void TryLockBooster();
    /// Buttons of other types ignore it.
    void ForceSelect(Rerorod::BoosterType type, bool isSelectedByAd);
    void UpdateView() override;

private:
    void OnButtonClick();
    void OpenDescription();
    void OnEndlessChanged(bool isActive) override;
    bool HasAdBooster() const;

    bool _isSelected = false;
    bool _isRecommended = false;
    bool _isSelectedByAd = false;
    bool _waitsForTutorial = false;
};

}  // namespace Rerorod
