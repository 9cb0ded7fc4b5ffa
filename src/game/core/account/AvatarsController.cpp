#include "game/core/account/AvatarsController.h"

#include <algorithm>

#include "engine/bundles/Bundle.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/TaskUtils.h"
#include "game/config/account/LoginInfos.h"
#include "game/core/account/AvatarsSetup.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "libs/auth/social/FacebookAuthService.h"
#include "ql/bundles/IBundlesLoader.h"
#include "ql/log/Log.h"

namespace Rerorod {

static bool IsFacebookLinked() {
    return QL::BrainCloudAuthService::IsLinked(QL::AuthenticationType::Facebook);
}

AvatarsController::AvatarsController(GameState& owner, OrvantaContext& context)
    : StateController(owner), _context(context) {}
AvatarsController::~AvatarsController() = default;

void AvatarsController::Init() {
    QL::BrainCloudAuthService::OnCachedAuthTypesChanged().Subscribe(
        this, {this, &AvatarsController::OnBrainCloudCachedAuthTypesChanged});
}

void AvatarsController::Reset() {
    StateController::Reset();
    QL::BrainCloudAuthService::OnCachedAuthTypesChanged().Unsubscribe(
        {this, &AvatarsController::OnBrainCloudCachedAuthTypesChanged});
    _avatarsSetup = nullptr;
    CachedFacebookAvatar = nullptr;
    _cachedAvatars.Clear();
}

std::shared_ptr<const AvatarsInfo> AvatarsController::AvatarsInfo() const {
    return Owner.DefsController->AvatarsInfo();
}

bool AvatarsController::FacebookAvatarsEnabled() const {
    return AvatarsInfo()->FacebookAvatarsEnabled;
}

bool AvatarsController::NeedLoadFacebookAvatar() const {
    return IsFacebookLinked() && FacebookAvatarsEnabled() && !CachedFacebookAvatar &&
           !IsFacebookAvatarLoadInProgress;
}

void AvatarsController::OnBrainCloudCachedAuthTypesChanged() {
    if (NeedLoadFacebookAvatar()) LoadFacebookAvatarAsync().Forget();
    if (!IsFacebookLinked()) CachedFacebookAvatar = nullptr;
}

bool AvatarsController::IsFacebookAvatarWanted() const {
    return IsFacebookLinked() && Owner.AvatarsController == this;
}

/// At the start the cloud names the identity before its provider has the player back.
Engine::Task<> AvatarsController::LoadFacebookAvatarAsync() {
    IsFacebookAvatarLoadInProgress = true;
    while (IsFacebookAvatarWanted() && !QL::FacebookAuthService::IsLoggedIn()) co_await Engine::NextFrame();
    std::shared_ptr<Engine::Sprite> picture;
    if (IsFacebookAvatarWanted())
        picture = co_await TaskUtils::SafeInvoke(QL::FacebookAuthService::LoadUserAvatar());
    IsFacebookAvatarLoadInProgress = false;
    if (!picture || !IsFacebookAvatarWanted()) co_return;
    CachedFacebookAvatar = picture;
    OnFacebookAvatarLoaded.Fire();
}

Engine::Task<> AvatarsController::OnSceneLoad(SceneName sceneName) {
    if (sceneName.Type != SceneType::Start) co_return;
    const std::vector<AvatarInfo> listed = AvatarsInfo()->AvatarInfos;
    for (const std::string& id : GetAvailableAvatarIds()) {
        if (std::ranges::count(listed, id, &AvatarInfo::Id) == 0) _cachedAvatars.Remove(id);
    }
    // No screen waits for it: the provider may never answer.
    if (NeedLoadFacebookAvatar() && QL::FacebookAuthService::IsLoggedIn()) LoadFacebookAvatarAsync().Forget();
    if (_cachedAvatars.Count() == listed.size()) co_return;

    const Engine::Ref<AvatarsSetup> setup = co_await GetAvatarsSetup();
    if (!setup) co_return;
    for (auto avatar = listed.rbegin(); avatar != listed.rend(); ++avatar) {
        if (const Sprite sprite = setup->TryGetAvatar(avatar->Id)) _cachedAvatars.Set(avatar->Id, sprite);
    }
}

Engine::Task<Engine::Ref<AvatarsSetup>> AvatarsController::GetAvatarsSetup() {
    if (_avatarsSetup) co_return _avatarsSetup;
    try {
        const auto download = _context.BundlesLoader->DownloadBundle(BundleName);
        const auto bundle = co_await download;
        _avatarsSetup = bundle->Template("AvatarsSetup")->GetComponent<AvatarsSetup>();
    } catch (...) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
    co_return _avatarsSetup;
}

AvatarsController::Sprite AvatarsController::GetCachedAvatarSprite(const std::string& avatarId) const {
    if (const Sprite* sprite = _cachedAvatars.Find(avatarId)) return *sprite;
    QL::Log::TraceError(
        RerorodLogTag::State,
        "AvatarsController.GetCachedAvatarSprite: no cached avatar for avatar id '" + avatarId + "'");
    return nullptr;
}

std::vector<std::string> AvatarsController::GetAvailableAvatarIds() const {
    std::vector<std::string> ids;
    for (const auto& [id, sprite] : _cachedAvatars) ids.push_back(id);
    return ids;
}

}  // namespace Rerorod
