#pragma once

#include <string>
#include <string_view>

#include "game/core/state/StateController.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

struct PlayerInfoState;

/// The player's name and avatar. Until the player types a name there is a generated one, which is saved as
/// two numbers and shown as two words of the player's language.
class PlayerInfoController : public StateController<PlayerInfoState> {
public:
    static constexpr const char* FacebookAvatarId = "__Facebook";
    static constexpr std::string_view GeneratedNamePrefix = "stdname_";
    static constexpr const char* GeneratedPlayerNameFirstPartIdTemplate = "Social.Names.First{0}";
    static constexpr const char* GeneratedPlayerNameSecondPartIdTemplate = "Social.Names.Second{0}";
    static constexpr const char* FallbackPlayerNameId = "Social.Names.Player";

    explicit PlayerInfoController(GameState& owner);
    ~PlayerInfoController() override;

    /// The name as it is saved; empty until somebody has asked for the display name.
    std::string PlayerName() const;
    void SetPlayerName(const std::string& name);
    std::string PlayerDisplayName();
    std::string FallbackPlayerDisplayName() const;
    void GeneratePlayerName();
    /// What can be kept of a name that the player typed; empty when that is nothing.
    static std::string CleanTypedName(std::string_view typed);

    /// The default one while the configs lack the player's own.
    std::string PlayerAvatarId() const;
    void SetPlayerAvatarId(const std::string& avatarId);
    std::string DefaultAvatarId() const;

    QL::EventBus<std::string> OnPlayerNameChanged;
    QL::EventBus<std::string> OnPlayerAvatarIdChanged;

    void Init() override;
    void PostLoad() override;
    void Reset() override;

private:
    void OnCachedAuthTypesChanged();
};

}  // namespace Rerorod
