#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class ButtonWrapper;

/// Stands in for the back key of a phone, and is hidden wherever there is one.
class DesktopExitGameButton : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> Wrapper;

    void OnStart() override;

private:
    void OnClick();
};

}  // namespace Rerorod
