#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/room/BaseMetaComponent.h"

namespace Rerorod {

class ButtonWrapper;
class StartStarter;

/// Opens the settings from the main screen.
class SettingsWindowButton : public BaseMetaComponent {
public:
    Engine::Ref<ButtonWrapper> Button;

    void Init(StartStarter& starter) override;
};

}  // namespace Rerorod
