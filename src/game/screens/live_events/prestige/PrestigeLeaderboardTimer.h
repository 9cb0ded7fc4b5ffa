#pragma once

#include "engine/objects/Component.h"
#include "ql/core/IntervalAsyncUpdater.h"

namespace Rerorod {

/// Writes into the text on its object how long the prestige round's competition still runs.
class PrestigeLeaderboardTimer : public Engine::Component {
public:
    void OnEnable() override { _updater.Start(); }
    void OnDisable() override { _updater.Stop(); }

private:
    void UpdateText();

    QL::IntervalAsyncUpdater _updater{[this] { UpdateText(); }};
};

}  // namespace Rerorod
