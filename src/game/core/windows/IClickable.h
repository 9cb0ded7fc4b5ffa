#pragma once

#include "runtime/Delegate.h"

namespace Rerorod {

/// What a window's controller needs of the buttons that close it.
class IClickable {
public:
    virtual ~IClickable() = default;
    virtual void AddListener(Runtime::Action listener) = 0;
    virtual void RemoveAllListeners() = 0;
};

}  // namespace Rerorod
