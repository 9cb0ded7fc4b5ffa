#include "game/core/account/PlayerInfoController.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "game/config/account/LoginInfos.h"
#include "game/core/account/PlayerInfoState.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "ql/docs/StringSanitizer.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/Random.h"
#include "runtime/Text.h"

namespace Rerorod {

namespace {

/// The numbers of the words; nothing for a name that was not generated.
std::optional<std::vector<int32_t>> ParseGeneratedName(std::string_view name) {
    constexpr std::string_view prefix = PlayerInfoController::GeneratedNamePrefix;
    if (!name.starts_with(prefix)) return std::nullopt;
    std::vector<int32_t> numbers;
    for (const std::string& part : Runtime::Split(name.substr(prefix.size()), "_")) {
        const auto number = Runtime::ParseStrictInt32(part);
        if (!number) return std::nullopt;
        numbers.push_back(*number);
    }
    return numbers;
}

/// The last word of a list is never drawn.
int32_t DrawNamePart(const LocaleController& locale, const char* idTemplate) {
    int32_t count = 0;
    while (locale.CanTranslate(Runtime::Format(idTemplate, count))) ++count;
    return Runtime::Random::Shared().Next(0, count - 1);
}

}  // namespace

PlayerInfoController::PlayerInfoController(GameState& owner) : StateController(owner) {}
PlayerInfoController::~PlayerInfoController() = default;

void PlayerInfoController::Init() {
    QL::BrainCloudAuthService::OnCachedAuthTypesChanged().Subscribe(
        this, {this, &PlayerInfoController::OnCachedAuthTypesChanged});
}

void PlayerInfoController::Reset() {
    StateController::Reset();
    QL::BrainCloudAuthService::OnCachedAuthTypesChanged().Unsubscribe(
        {this, &PlayerInfoController::OnCachedAuthTypesChanged});
}

void PlayerInfoController::PostLoad() {
    StateController::PostLoad();
    if (PlayerAvatarId().empty()) _state->PlayerAvatarId = DefaultAvatarId();
}

std::string PlayerInfoController::PlayerName() const {
    return _state->PlayerName.value_or("");
}

void PlayerInfoController::SetPlayerName(const std::string& name) {
    if (name == PlayerName()) return;
    _state->PlayerName = name;
    OnPlayerNameChanged.Fire(name);
    Owner.Save(false);
}

std::string PlayerInfoController::PlayerDisplayName() {
    if (PlayerName().empty()) GeneratePlayerName();
    const auto words = ParseGeneratedName(PlayerName());
    if (!words) return PlayerName();
    if (words->size() != 2) return FallbackPlayerDisplayName();

    const LocaleController& locale = *Owner.LocaleController;
    const std::string firstId = Runtime::Format(GeneratedPlayerNameFirstPartIdTemplate, words->at(0));
    const std::string secondId = Runtime::Format(GeneratedPlayerNameSecondPartIdTemplate, words->at(1));
    if (!locale.CanTranslate(firstId) || !locale.CanTranslate(secondId)) return FallbackPlayerDisplayName();
    return locale.Translate(firstId) + " " + locale.Translate(secondId);
}

std::string PlayerInfoController::FallbackPlayerDisplayName() const {
    return Owner.LocaleController->Translate(FallbackPlayerNameId);
}

void PlayerInfoController::GeneratePlayerName() {
    const int32_t first = DrawNamePart(*Owner.LocaleController, GeneratedPlayerNameFirstPartIdTemplate);
    const int32_t second = DrawNamePart(*Owner.LocaleController, GeneratedPlayerNameSecondPartIdTemplate);
    SetPlayerName(Runtime::Format("{0}{1}_{2}", GeneratedNamePrefix, first, second));
}

std::string PlayerInfoController::CleanTypedName(std::string_view typed) {
    const std::string name(Runtime::Trim(QL::StringSanitizer::Sanitize(typed, "PlayerName")));
    return name.starts_with(GeneratedNamePrefix) ? "" : name;
}

std::string PlayerInfoController::PlayerAvatarId() const {
    const std::string id = _state->PlayerAvatarId.value_or("");
    const auto offered = Owner.DefsController->AvatarsInfo();
    const bool isGone = !id.empty() && id != FacebookAvatarId &&
                        std::ranges::count(offered->AvatarInfos, id, &AvatarInfo::Id) == 0;
    return isGone ? DefaultAvatarId() : id;
}

void PlayerInfoController::SetPlayerAvatarId(const std::string& avatarId) {
    if (avatarId == PlayerAvatarId()) return;
    _state->PlayerAvatarId = avatarId;
    OnPlayerAvatarIdChanged.Fire(avatarId);
    Owner.Save(false);
}

void PlayerInfoController::OnCachedAuthTypesChanged() {
    if (PlayerAvatarId() == FacebookAvatarId &&
        !QL::BrainCloudAuthService::IsLinked(QL::AuthenticationType::Facebook))
        SetPlayerAvatarId(DefaultAvatarId());
}

std::string PlayerInfoController::DefaultAvatarId() const {
    return Owner.DefsController->AvatarsInfo()->DafualtAvatarId;
}

}  // namespace Rerorod
