#pragma once

#include <optional>
#include <string>

#include "game/core/abtests/AfCampaignControllerState.h"
#include "game/core/state/StateController.h"
#include "ql/core/EventBus.h"
#include "runtime/OrderedMap.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class OrvantaContext;
struct AbTestConfigSelectorConfig;
struct PurchaseStateUpdated;
struct UpdateProgress;

/// Different players can take part in different A/B tests: this chooses the variant of the tests' document.
/// The first rule that names one wins: having paid, the campaign that brought the player, a device that is
/// known to freeze, the country. The choice is made anew whenever one of these, or the rules, change.
class AbTestConfigSelectionController : public StateController<AfCampaignControllerState> {
public:
    static constexpr const char* UaCampaignKey = "campaign";

    AbTestConfigSelectionController(GameState& owner, OrvantaContext& context);

    void Init() override;
    void PostLoad() override;
    void TryRefreshConfig() override;
    void Reset() override;

    /// Empty for the ordinary document.
    std::string AbTestConfigVariant() const { return _state->AbTestConfigVariant.value_or(""); }
    QL::EventBus<std::string> AbConfigVariantChanged;
    void UpdateAbTestConfigVariant();
    /// The variant that the rules name as things stand, without taking it.
    std::string ChooseVariant();

    /// Empty when no campaign brought the player.
    std::string UaCampaign() const;
    /// Takes the attribution's conversion data. The first that comes counts for good.
    void UpdateUaInfo(const Runtime::OrderedMap<std::string, std::string>& conversionData);
    /// The same for the controller of the moment: this is what to subscribe, as a rebuild of the game state
    /// replaces the controller.
    static void OnConversionDataReceived(const Runtime::OrderedMap<std::string, std::string>& conversionData);

    // For testers.
    void OverrideUaCampaign(const std::string& name);
    std::string GetDebugInfo() const;

private:
    void OnPurchaseStateUpdated(const PurchaseStateUpdated& purchase);
    void OnUpdateProgress(const UpdateProgress& progress);
    void SaveAndSelect();
    bool IsPayerStatusRecorded() const;
    bool IsAnrDevice() const;

    // The rules; one that does not apply gives nothing.
    std::string PayerVariant() const;
    std::string UaCampaignVariant() const;
    std::string AnrDeviceVariant() const;
    std::string FallbackVariant() const;

    QL::IConfigsLoader& _configsLoader;
    std::shared_ptr<const AbTestConfigSelectorConfig> _config;
    bool _isLoaded = false;
};

}  // namespace Rerorod
