#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/tasks/Cancellation.h"
#include "game/core/environment/GeoInformationControllerState.h"
#include "game/core/state/StateController.h"
#include "ql/core/EventBus.h"

namespace Engine {
template <class T>
class Task;
}

namespace Rerorod {

/// Knows the player's country, by which configs, ads and prices are chosen. After every load it asks the
/// store and a geo-IP service anew, and believes the best source that has answered. Nobody waits for that:
/// until then the saved country counts, or none.
class GeoInformationController : public StateController<BaseState, GeoInformationControllerState> {
public:
    using StateController::StateController;

    /// "DE"; empty while it is not known.
    std::string UserCountryCode() const { return _localState->UserCountryCode.value_or(""); }
    bool HasUserCode() const { return !UserCountryCode().empty(); }
    UserCountrySource Source() const { return _localState->CountrySource; }
    QL::EventBus<> OnUserCountryCodeChanged;

    /// For lists such as "tier1,BR,!US": codes and tiers between commas, those after "!" excluded. An empty
    /// list holds everybody; any other holds nobody whose country is not known.
    bool IsUserCountryInCurrentLimitations(std::string_view countryCodes) const;

    /// Ignored when the code is not two capital letters, or a better source has named the country.
    void TrySetCountryCode(const std::string& code, UserCountrySource source);
    void ClearCountryCode();
    void RequestUserCountryCodeFromExternalSources();
    void CancelAllRequests();

    void PostLoad() override;
    void Reset() override;

private:
    void SetUserCountryCode(const std::string& code);
    Engine::Task<void> Accept(Engine::Task<std::string> detection, UserCountrySource source,
                              Engine::CancellationToken cancellation);

    std::optional<Engine::CancellationSource> _cancellation;
};

}  // namespace Rerorod
