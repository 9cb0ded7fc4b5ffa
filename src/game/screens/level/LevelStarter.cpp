/*
 * Builds a level's scene in a fixed order: managers, components, the ready flags, then the
 * session's start and the event that announces the level. Init checks the current level's id and
 * hands over to a coroutine, which does the rest after its wait. The windows helper made in
 * InitManagers is shared by most of the managers and is shut down with the scene. Code that runs
 * before the last steps finds the managers present but the session not yet active.
 */
#include "game/screens/level/LevelStarter.h"

#include "engine/tasks/Waits.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/levels/LevelController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/PauseController.h"
#include "game/core/windows/UICanvas.h"
#include "game/events/LevelEvents.h"
#include "game/screens/ads/NoAdsOfferManager.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/level/EndLevelEffectsController.h"
#include "game/screens/level/KitchenBackButtonManager.h"
#include "game/screens/level/KitchenWindowsHelper.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/PlayLevelFlowManager.h"
#include "game/screens/live_events/cascade/CascadeEventLevelView.h"
#include "game/screens/lives/EnergyManager.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "game/screens/shop/PurchaseManager.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelStarter, "Rerorod.Starter.Level.LevelStarter") {
    type.base<Engine::Component>();
    type.member("KitchenUICanvas", &LevelStarter::KitchenUICanvas);
    type.member("CascadeEventLevelView", &LevelStarter::CascadeEventLevelView);
    type.member("EndLevelEffectsController", &LevelStarter::EndLevelEffectsController);
}

void LevelStarter::Init() {
    if (_isInit) return;
    if (LevelId::CheckLevelValid(GameState::Instance().LevelController->CurLevelId, true))
        DelayedInit().Forget();
    else
        QL::Log::TraceError(RerorodLogTag::Kitchen, "KitchenStarter: Level is not launched properly");
}

Engine::Task<> LevelStarter::DelayedInit() {
    co_await Engine::FrameEnd();
    co_await Engine::FrameEnd();
    // The scene may have been closed during the two frames, and then nothing must be built on it.
    if (IsDestroyed()) co_return;

    const GameState& game = GameState::Instance();
    // The view is optional, and with the new gameplay switched on it is hidden before any manager
    // or component is set up.
    if (CascadeEventLevelView && game.DefsController->FeaturesInfo()->NewGameplay)
        CascadeEventLevelView->Hide();
    InitManagers();
    InitComponents();
    PostInitComponents();
    InitFinished();
    // The session becomes active once IsInit is true and the components carry their flag. The
    // event comes last, so that its listeners meet an active level and cleared pauses.
    if (const auto session = GameState::TryGetManager<LevelProcessManager>()) session->StartLevel();
    game.PauseController->Clear();
    QL::EventManager::Fire(Tarvelgame_LevelStart{});
}

// Also runs alone through PreInitKitchenStarter, in which case neither the components nor the
// ready flags are touched.
void LevelStarter::InitManagers() {
    BaseStarter::InitManagers();
    _windowsHelper = std::make_shared<KitchenWindowsHelper>();

    const LevelId level = GameState::Instance().LevelController->CurLevelId;
    // Regular and prestige levels are phrases; every other type gets the crossword manager.
    if (level.LevelType == LevelHandlerType::Regular || level.LevelType == LevelHandlerType::Prestige)
        AddManager<LevelManager>(_windowsHelper, level);
    else
        AddManager<CrosswordsLevelManager>(_windowsHelper, level);
    const auto session = AddManager<LevelProcessManager>(&CallbackHandler, _windowsHelper, *this);
    AddManager<BoosterManager>(std::as_const(_windowsHelper));
    AddManager<WindowHelperHolder>(nullptr, _windowsHelper);
    AddManager<PlayLevelFlowManager>();
    // The session is created early, but its handlers are set up after the booster, window and play
    // flow managers have been added.
    session->SetupHandlers();

    AddManager<EnergyManager>(_windowsHelper);
    AddManager<CurrencyManager>(_windowsHelper);
    const auto tutorials = AddManager<Rerorod::TutorialsManager>(RestaurantName());
    AddManager<PurchaseManager>(_windowsHelper);
    AddManager<NoAdsOfferManager>();
    // Tutorials are created before the purchase and offer managers but initialised after them.
    tutorials->Init();
    AddManager<KitchenBackButtonManager>();
}

void LevelStarter::InitFinished() {
    // Components that don't derive from BaseLevelComponent have no such flag and are passed over.
    for (const auto& component : Components()) {
        if (auto* ofLevel = dynamic_cast<BaseLevelComponent*>(component.Get())) ofLevel->InitFinished = true;
    }
    _isInit = true;
}

void LevelStarter::OnDestroy() {
    BaseStarter::OnDestroy();
    // The base class is torn down first, while the helper that the managers share is still usable.
    // The helper is null when the scene ends before InitManagers has run, for instance during the
    // two frames' wait or after an invalid level id.
    if (_windowsHelper) _windowsHelper->DeInit();
}

}  // namespace Rerorod
