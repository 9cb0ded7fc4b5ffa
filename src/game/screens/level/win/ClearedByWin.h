#pragma once

#include "engine/objects/Component.h"

namespace Rerorod {

struct WindowShow;

/// Takes a solved puzzle off the table once the win window covers it. Otherwise it would be back for a
/// moment between that window and the next screen.
class ClearedByWin : public Engine::Component {
public:
    void OnCreate() override;

private:
    void OnWindowShow(const WindowShow& event);
};

}  // namespace Rerorod
