/*
 * Holds the language that LocaleController saves and loads; Unknown stands for the device's.
 */
#pragma once

#include "engine/device/SystemLanguage.h"
#include "game/core/state/BaseState.h"

namespace Rerorod {

struct LocaleControllerState : BaseState {
    Engine::SystemLanguage CurrentLocale = Engine::SystemLanguage::Unknown;
};

}  // namespace Rerorod
