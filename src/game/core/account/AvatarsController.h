#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/basics/ids/SceneName.h"
#include "game/core/state/StateController.h"
#include "ql/core/EventBus.h"
#include "runtime/OrderedMap.h"

namespace Engine {
class Sprite;
}

namespace Rerorod {

class AvatarsSetup;
class OrvantaContext;
struct AvatarsInfo;

/// Holds the pictures that players and their opponents can have. The config lists them, a bundle holds them,
/// and each load of the main screen brings the two in line.
class AvatarsController : public StateController<BaseState> {
public:
    using Sprite = Engine::Asset<Engine::Sprite>;

    static constexpr const char* BundleName = "avatars";

    AvatarsController(GameState& owner, OrvantaContext& context);
    ~AvatarsController() override;

    std::shared_ptr<const Rerorod::AvatarsInfo> AvatarsInfo() const;
    Engine::Task<> OnSceneLoad(SceneName sceneName);
    /// Empty, with an error in the log, for an avatar that is not loaded.
    Sprite GetCachedAvatarSprite(const std::string& avatarId) const;
    std::vector<std::string> GetAvailableAvatarIds() const;

    bool FacebookAvatarsEnabled() const;
    bool NeedLoadFacebookAvatar() const;
    /// The player's own Facebook picture, while the profile is linked with Facebook.
    Sprite CachedFacebookAvatar;
    bool IsFacebookAvatarLoadInProgress = false;
    QL::EventBus<> OnFacebookAvatarLoaded;

    void Init() override;
    void Reset() override;

private:
    Engine::Task<Engine::Ref<AvatarsSetup>> GetAvatarsSetup();
    void OnBrainCloudCachedAuthTypesChanged();
    bool IsFacebookAvatarWanted() const;
    Engine::Task<> LoadFacebookAvatarAsync();

    OrvantaContext& _context;
    Engine::Ref<AvatarsSetup> _avatarsSetup;
    Runtime::OrderedMap<std::string, Sprite> _cachedAvatars;
};

}  // namespace Rerorod
