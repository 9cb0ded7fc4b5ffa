/*
 * Ties the cheat menu to the scene events. Install sets a hook that brings up the holder, which
 * then listens for scenes loading and closing; both handlers end in SetCheatRoot, where menus are
 * exchanged.
 */
#include "game/debug/DebugHolder.h"

#include "game/debug/CheatsRoot.h"
#include "game/debug/DebugGuiController.h"
#include "game/debug/cheats/scenes/AllKitchenCheatsGroup.h"
#include "game/debug/cheats/scenes/AllMetaCheatsGroup.h"
#include "game/debug/cheats/scenes/CrosswordsCheatsGroup.h"
#include "game/debug/console/DebugConsole.h"
#include "game/events/SceneEvents.h"
#include "game/screens/scene/BaseStarter.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

static std::shared_ptr<BaseDebugGroup> MenuOf(SceneType scene) {
    if (scene == SceneType::Start) return std::make_shared<AllMetaCheatsGroup>();
    if (scene == SceneType::Level) return std::make_shared<AllKitchenCheatsGroup>();
    if (scene == SceneType::CrosswordsLevel) return std::make_shared<CrosswordsCheatsGroup>();
    return nullptr;
}

void DebugHolder::Install() {
    // Nothing is created yet; the two instances are asked for only when the hook is called.
    BaseStarter::InitDebugTools = [] {
        DebugConsole::Instance();
        DebugHolder::Instance();
    };
}

void DebugHolder::OnCreate() {
    SingleBehaviour::OnCreate();
    QL::EventManager::Subscribe<SceneLoadCompletedPost>(this, {this, &DebugHolder::OnSceneOpen});
    QL::EventManager::Subscribe<LoadingOpen>(this, {this, &DebugHolder::OnLoadingOpen});
}

void DebugHolder::OnDestroy() {
    // Mirrors OnCreate: a subscription added there needs its counterpart here, or events could
    // reach a destroyed holder.
    QL::EventManager::Unsubscribe<SceneLoadCompletedPost>({this, &DebugHolder::OnSceneOpen});
    QL::EventManager::Unsubscribe<LoadingOpen>({this, &DebugHolder::OnLoadingOpen});
}

void DebugHolder::OnSceneOpen(const SceneLoadCompletedPost& event) {
    const auto menu = MenuOf(event.SceneType);
    // Scenes without a menu must skip CheatsRoot, whose constructor dereferences the group.
    SetCheatRoot(menu ? std::make_shared<CheatsRoot>(menu) : nullptr);
}

void DebugHolder::SetCheatRoot(std::shared_ptr<BaseDebugGroup> root) {
    // The new menu has already been built by now, so its constructors must not rely on the old one
    // having been cleaned up.
    if (_currentGroup) _currentGroup->Deinit();
    _currentGroup = std::move(root);
    // The controller holds its own pointer and would go on drawing the old menu if it were not
    // told, also when the new one is null.
    DebugGuiController::Instance().SetDrawable(_currentGroup);
}

}  // namespace Rerorod
