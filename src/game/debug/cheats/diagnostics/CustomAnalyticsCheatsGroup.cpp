/*
 * Shows whether the game's analytics are on, who the user is, when the next flush is due and how
 * many events wait. The client may be absent, so the labels go through one helper that replaces
 * its answer with "N/A".
 */
#include "game/debug/cheats/diagnostics/CustomAnalyticsCheatsGroup.h"

#include "engine/device/Device.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "libs/analytics/client/CustomAnalytics.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

/// What the analytics client says, for a label.
static std::string WarpParam(std::string (*ask)(const QL::CustomAnalytics& client)) {
    // The question is a plain function pointer, so the lambdas passed in must capture nothing and
    // work from the client they are given.
    const auto& client = GameAnalytics::Facade().CustomAnalytics;
    return client ? ask(*client) : "N/A";
}

CustomAnalyticsCheatsGroup::CustomAnalyticsCheatsGroup() {
    using Client = const QL::CustomAnalytics&;
    AddLabel(
        [] { return Format("Is enabled {0}", State().DefsController->FeaturesInfo()->CustomAnalytics); });
    AddButton(
        [] {
            // Three cases can show: "N/A" without a client, "Empty" for a client without a user
            // id, or the id.
            return "User id: " + WarpParam([](Client client) { return client.UserId().value_or("Empty"); }) +
                   " [click to copy]";
        },
        [] {
            const auto& client = GameAnalytics::Facade().CustomAnalytics;
            // Copies an empty string when the id is missing, so the words "N/A" and "Empty" never
            // land on the clipboard.
            Engine::Device::Shared().SetClipboard(client ? client->UserId().value_or("") : "");
        });
    AddLabel([] {
        return "Time To Flush: " + WarpParam([](Client client) { return client.TimeToFlush().ToString(); });
    });
    AddLabel([] {
        return "Event Queue Size: " +
               WarpParam([](Client client) { return std::to_string(client.QueueSize()); });
    });
}

}  // namespace Rerorod
