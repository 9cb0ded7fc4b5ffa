#pragma once

#include "engine/objects/Component.h"
#include "game/basics/ids/SoundId.h"

namespace Rerorod {

struct KitchenBurnFood;
struct KitchenUpgradeEffect;

/// Plays the sounds of what happens in a kitchen.
class KitchenSound : public Engine::Component {
public:
    SoundId BurnSound;
    SoundId OrderItemCompleteSound;
    SoundId ReadySound;
    SoundId TipsSound;
    SoundId TrashSound;
    /// Once in a scene, however many upgrades are new.
    SoundId UpgradeSound;
    SoundId ProgressChangedSound;
    // These are only loaded in advance.
    SoundId BubbleTipSound;
    SoundId SweetDreamsBoosterSound;
    SoundId KingsFeastBoosterSound;

    void OnStart() override;

private:
    template <class Event>
    void PlayOn(const SoundId& sound);
    void OnBurn(const KitchenBurnFood& event);
    void OnUpgrade(const KitchenUpgradeEffect&);
};

}  // namespace Rerorod
