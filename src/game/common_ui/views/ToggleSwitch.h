#pragma once

#include <functional>

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Component.h"
#include "game/basics/ids/SoundId.h"

namespace Engine {
class Button;
class Image;
}  // namespace Engine

namespace Rerorod {

/// What switches have in common: a button that turns something on and off with a sound, and an owner who
/// wants to know. Setting one up again takes the place of what was there.
class BaseToggleSwitch : public Engine::Component {
public:
    using SwitchAction = std::function<void(bool isOn)>;

    Engine::Ref<Engine::Button> Button;
    SoundId ActivateSound{"Button_Activation", "Common"};
    SoundId DeactivateSound{"Button_Deactivation", "Common"};

    void Setup(bool state, SwitchAction switchAct);
    bool CurrentState() const { return _currentState; }

protected:
    virtual void Show(bool isOn) = 0;
    virtual void OnClick() = 0;

    void Switch(bool isOn);
    void Report(bool isOn);

    SwitchAction _switchAct;

private:
    bool _currentState = false;
};

/// Exchanges a picture. Its owner hears of the change first, and still finds the old state.
class ToggleSwitch : public BaseToggleSwitch {
public:
    Engine::Ref<Engine::Image> Graphic;
    Engine::Asset<Engine::Sprite> OnSprite;
    Engine::Asset<Engine::Sprite> OffSprite;
    /// Seen only while it is on. May be missing.
    Engine::Ref<Engine::SceneObject> AdditionalView;

protected:
    void Show(bool isOn) override;
    void OnClick() override;
};

/// Shows one of two objects. Its owner hears of the change when it has happened.
class ObjectToggleSwitch : public BaseToggleSwitch {
public:
    Engine::Ref<Engine::SceneObject> OnState;
    Engine::Ref<Engine::SceneObject> OffState;

    void ForceState(bool state) { Setup(state, _switchAct); }

protected:
    void Show(bool isOn) override;
    void OnClick() override;
};

}  // namespace Rerorod
