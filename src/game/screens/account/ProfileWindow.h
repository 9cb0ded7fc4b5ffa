#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/TextField.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class IProfanityChecker;
class ProfileWindowAvatarContainer;

/// Lets the player choose an avatar and a name. The avatar is kept by the save button; a name is kept as soon
/// as it has passed the check for bad words. Choosing the Facebook picture first logs the player in. One
/// request runs at a time.
class ProfileWindow : public BaseWindow {
public:
    Engine::Ref<Engine::Image> CurrentAvatarImage;
    Engine::Ref<Engine::TextField> PlayerNameInputField;
    Engine::Ref<Engine::ScrollView> AvatarContainersScrollRect;
    Engine::Ref<Engine::SceneObject> AvatarContainersParent;
    Engine::Ref<ProfileWindowAvatarContainer> AvatarContainerTemplate;
    Engine::Ref<ButtonWrapper> SaveButton;
    /// Seen while the window waits for an answer.
    Engine::Ref<Engine::SceneObject> LoadingRoot;

    void Init();
    void DeInit() override;
    void TrySelectAvatar(const std::string& avatarId);

private:
    Engine::CancellationToken BeginRequest();
    Engine::Task<> EndRequestAfter(Engine::Task<> request);
    void FillAvatarContainers();
    void ShowSelectedAvatar();
    void FacebookFlow();
    Engine::Task<> LogInForFacebookAvatar(Engine::CancellationToken token);
    Engine::Task<> SelectFacebookAvatar(Engine::CancellationToken token);
    void ShowName();
    void OnSaveClick();
    void OnPlayerNameInputFieldSelect(std::string);
    void OnPlayerNameEndEdit(std::string playerName);
    Engine::Task<> TrySetNewNameAsync(std::string newName);

    std::vector<Engine::Ref<ProfileWindowAvatarContainer>> _avatarContainers;
    std::shared_ptr<IProfanityChecker> _profanityChecker;
    std::string _selectedAvatarId;
    std::optional<Engine::CancellationSource> _cancellationTokenSource;  // while a request is under way
};

}  // namespace Rerorod
