#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class ObjectTemplatesController : public BaseStateController {
public:
    using BaseStateController::BaseStateController;
};

}  // namespace Rerorod
