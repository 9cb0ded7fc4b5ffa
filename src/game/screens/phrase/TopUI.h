#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Image;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

struct TarvelgameOnRevive;
struct Tarvelgame_DisableMistackes;
struct Tarvelgame_DisablePauseButton;
struct Tarvelgame_WrongLetter;

/// The bar above the phrase: the pause button, and a slot for each mistake that the player may make. A revive
/// takes the last mistake back when its mark has faded.
class TopUI : public Engine::Component {
public:
    static inline Engine::Ref<TopUI> Instance;

    Engine::Ref<Engine::SceneObject> MistackesGroup;
    std::vector<Engine::Ref<Engine::SceneObject>> MistackeSlots;
    /// One for each slot.
    std::vector<Engine::Ref<Engine::Image>> MistackeCheckmarks;
    Engine::Ref<Engine::SceneObject> PauseButton;

    void UpdateMistakes();

    void OnCreate() override { Instance = this; }
    void OnStart() override;

private:
    void OnMistakeCountChanged(int32_t) { UpdateMistakes(); }
    void OnWrongLetter(const Tarvelgame_WrongLetter& event);
    void OnRevive(const TarvelgameOnRevive& event);
    void OnDisableMistakes(const Tarvelgame_DisableMistackes& event);
    void OnDisablePauseButton(const Tarvelgame_DisablePauseButton& event);
    /// Shakes the slot while its mark comes or goes; gives the mark's fade.
    Engine::Tween AnimateSlot(size_t index, bool isMarked);
};

}  // namespace Rerorod
