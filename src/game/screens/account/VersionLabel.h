#pragma once

#include "game/common_ui/TextWrapper.h"

namespace Rerorod {

/// The versions of the program and of its configs, which the support desk will ask for.
class VersionLabel : public Engine::Component {
public:
    Engine::Ref<Rerorod::TextWrapper> TextWrapper;

    void Init();
};

}  // namespace Rerorod
