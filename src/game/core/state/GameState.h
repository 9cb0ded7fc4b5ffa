#pragma once

#include <memory>
#include <string>
#include <utility>

#include "game/core/state/ManagerResolver.h"
#include "runtime/OrderedMap.h"

namespace Engine {
class CancellationToken;
template <class T>
class Task;
}  // namespace Engine

namespace Runtime {
class TimeSpan;
}

namespace Rerorod {

class AbTestConfigSelectionController;
class AbTestController;
class AdvertisementController;
class AnalyticsController;
class AvatarsController;
class BalanceController;
class BaseStateController;
class BoostersController;
class BundleController;
class CascadeEventController;
class CloudController;
class CompensationsController;
class CrossPromoController;
class CurrencyController;
class DefsController;
class EnergyController;
class GeoInformationController;
class HelpshiftController;
class KitchenController;
class LevelController;
class LevelFontController;
class LocaleController;
class NetworkController;
class NotificationsController;
class ObjectTemplatesController;
class PartialConfigRolloutController;
class PauseController;
class PlayerInfoController;
class PrestigeLeaderboardController;
class ProgressController;
class PurchasesController;
class RandomBoosterController;
class RateDialogController;
class RewardsController;
class SceneController;
class SessionController;
class SkillCheckController;
class SoundController;
class TarvelgameLevelController;
class TimeController;
class TournamentController;
class TutorialsController;
class UpgradesController;
class VersionController;
class VibrationController;
class VisitorsController;
class GameState;
struct StateData;

/// Something that the game state does, or leaves undone, until the object ends or is disposed of.
class GameStateGroup {
public:
    GameStateGroup(GameState& owner, void (GameState::*close)()) : _owner(&owner), _close(close) {}
    GameStateGroup(GameStateGroup&& other) noexcept
        : _owner(std::exchange(other._owner, nullptr)), _close(other._close) {}
    ~GameStateGroup() { Dispose(); }

    void Dispose() {
        if (_owner) (std::exchange(_owner, nullptr)->*_close)();
    }

private:
    GameState* _owner;
    void (GameState::*_close)();
};

/// While one is open nothing is saved; the end of the last one saves at once. It keeps together what belongs
/// together: `const UnsaveGroup group = GameState::Instance().BeginGroupSave();`
struct UnsaveGroup : GameStateGroup {
    using GameStateGroup::GameStateGroup;
};
/// Marks what a cheat does, for those who must not take it for play.
struct CheatGroup : GameStateGroup {
    using GameStateGroup::GameStateGroup;
};

/// All that the game knows about its player, in 45 controllers, one for each area. It loads them from the two
/// save files, calls their hooks and decides when to save. It also knows the running scenes' managers.
///
/// A rebuild (at the start, when the save is replaced, after a reset) makes all controllers anew, so nobody
/// keeps one: code asks each time, `GameState::Instance().ProgressController->...`.
class GameState : public std::enable_shared_from_this<GameState> {
public:
    /// Seconds of real time between two saves that nobody forces.
    static constexpr double SaveInterval = 30;

    /// Throws an InvalidOperationException before there is one.
    static GameState& Instance();
    /// Null before there is one.
    static GameState* Find();
    /// The first call makes the instance and loads the saves.
    static void TryCreate();
    /// Makes a new instance whose save files lie in that folder.
    static void TryCreateWithDocumentPath(const std::string& documentPath);

    /// Null when no scene has registered one: callers check.
    template <class T>
    static std::shared_ptr<T> TryGetManager() {
        const GameState* state = Find();
        return state ? state->ManagerResolver.TryGetManager<T>() : nullptr;
    }

    explicit GameState(std::string documentPath = {});
    virtual ~GameState();
    GameState(const GameState&) = delete;

    void Update();
    void OnAppFocus(bool inFocus);
    void OnAppPause(bool isPaused);
    void OnAppQuit();
    void OnClockSetBack(Runtime::TimeSpan by);
    /// Hands the newest configs to all controllers. Each load of a scene does so, for configs that have
    /// arrived since the last one; in a level nothing happens, so that it ends as it began.
    void TryRefreshConfigs();

    /// Writes both files now, or, unless forced, when the last time was SaveInterval ago; until then the
    /// request waits. False when nothing was written, or not everything.
    bool Save(bool force);
    /// Saves if a request to save waits.
    bool SaveIfNeeded();
    /// Writes the device's file only, for its own settings. A request that waits goes on waiting.
    bool SaveLocalOnly();
    /// Writes the player's file only. A request that waits goes on waiting.
    bool SaveGlobalOnly();
    /// The same, and gives what was written, or null.
    std::shared_ptr<const StateData> SaveGlobalOnlyWithDocument();
    void SaveAndUpload(bool important);
    /// True when the cloud has the save now.
    Engine::Task<bool> SaveAndUploadAsync(bool important, Engine::CancellationToken cancellation);
    UnsaveGroup BeginGroupSave();
    CheatGroup BeginCheatGroup();
    bool IsUnsaveMode() const { return _unsaveCount > 0; }
    bool IsCheatMode() const { return _cheatCount > 0; }

    /// Makes all controllers anew and loads the saves.
    void Reload();
    /// Puts another save, as a rule the cloud's, in the place of this one, whose payments come along. False
    /// when it cannot be written, or a newer client wrote this one.
    bool ReplaceSave(const StateData& newState);
    /// Deletes the save files; the running state stays.
    void ResetProfile();
    /// Starts from the beginning; a complete reset also forgets preferences, configs and open payments.
    void ResetGame(bool complete);
    /// What a save would hold now.
    std::string GetStateString();

    using Controllers = Runtime::OrderedMap<std::string, std::shared_ptr<BaseStateController>>;
    const Controllers& GetStateControllers() const { return *_controllers; }

    /// Empty for the usual folder.
    const std::string DocumentPath;
    /// No save could be loaded.
    bool IsFirstSession = false;
    /// A newer client wrote the save: nothing is loaded from it, and nothing is saved over it.
    bool IsFromFuture = false;
    bool SavedWithoutUpload = false;

    // In the order in which they are made and called.
    Rerorod::TimeController* TimeController = nullptr;
    Rerorod::SessionController* SessionController = nullptr;
    Rerorod::GeoInformationController* GeoInformationController = nullptr;
    Rerorod::VersionController* VersionController = nullptr;
    Rerorod::AbTestConfigSelectionController* AbTestConfigSelectionController = nullptr;
    Rerorod::ProgressController* ProgressController = nullptr;
    Rerorod::AbTestController* AbTestController = nullptr;
    Rerorod::PauseController* PauseController = nullptr;
    Rerorod::LocaleController* LocaleController = nullptr;
    Rerorod::DefsController* DefsController = nullptr;
    Rerorod::SceneController* SceneController = nullptr;
    Rerorod::BundleController* BundleController = nullptr;
    Rerorod::CurrencyController* CurrencyController = nullptr;
    Rerorod::RewardsController* RewardsController = nullptr;
    Rerorod::TutorialsController* TutorialsController = nullptr;
    Rerorod::BoostersController* BoostersController = nullptr;
    Rerorod::EnergyController* EnergyController = nullptr;
    Rerorod::KitchenController* KitchenController = nullptr;
    Rerorod::VisitorsController* VisitorsController = nullptr;
    Rerorod::SoundController* SoundController = nullptr;
    Rerorod::LevelController* LevelController = nullptr;
    Rerorod::ObjectTemplatesController* ObjectTemplatesController = nullptr;
    Rerorod::UpgradesController* UpgradesController = nullptr;
    Rerorod::PurchasesController* PurchasesController = nullptr;
    Rerorod::NetworkController* NetworkController = nullptr;
    Rerorod::AnalyticsController* AnalyticsController = nullptr;
    Rerorod::HelpshiftController* HelpshiftController = nullptr;
    Rerorod::AdvertisementController* AdvertisementController = nullptr;
    Rerorod::RateDialogController* RateDialogController = nullptr;
    Rerorod::NotificationsController* NotificationsController = nullptr;
    Rerorod::VibrationController* VibrationController = nullptr;
    Rerorod::RandomBoosterController* RandomBoosterController = nullptr;
    Rerorod::CrossPromoController* CrossPromoController = nullptr;
    Rerorod::PartialConfigRolloutController* PartialConfigRolloutController = nullptr;
    Rerorod::CascadeEventController* CascadeEventController = nullptr;
    Rerorod::CloudController* CloudController = nullptr;
    Rerorod::PlayerInfoController* PlayerInfoController = nullptr;
    Rerorod::AvatarsController* AvatarsController = nullptr;
    Rerorod::CompensationsController* CompensationsController = nullptr;
    Rerorod::PrestigeLeaderboardController* PrestigeLeaderboardController = nullptr;
    Rerorod::TournamentController* TournamentController = nullptr;
    Rerorod::SkillCheckController* SkillCheckController = nullptr;
    Rerorod::TarvelgameLevelController* TarvelgameLevelController = nullptr;
    Rerorod::BalanceController* BalanceController = nullptr;
    Rerorod::LevelFontController* LevelFontController = nullptr;

    Rerorod::ManagerResolver ManagerResolver;

protected:
    virtual void AddControllers();
    /// Makes a controller for the key and puts it into its field.
    template <class T, class... Arguments>
    void Add(const std::string& name, T*& field, Arguments&... arguments) {
        const auto controller = std::make_shared<T>(*this, arguments...);
        _controllers->Add(name, controller);
        field = controller.get();
    }

private:
    static void Create(const std::string& documentPath);
    void Reset();
    void MakeControllers();

    /// Ends early when the controllers are replaced meanwhile.
    template <class Action>
    void ForEach(const Action& action);
    /// A controller that fails is logged, and does not keep the others from their turn.
    template <class Action>
    void ForEachGuarded(const Action& action);
    /// The pass may fail; what waits is saved all the same.
    template <class Action>
    void RunAndSave(bool withSave, const Action& pass);

    bool CanWrite() const;
    void EndGroupSave();
    void EndCheatGroup() { --_cheatCount; }

    std::shared_ptr<Controllers> _controllers = std::make_shared<Controllers>();
    bool _isLoaded = false;  // before that, a save would overwrite what was not read yet
    double _lastSaveTime = 0;
    bool _isSaveRequested = false;
    int32_t _unsaveCount = 0;
    int32_t _cheatCount = 0;
};

}  // namespace Rerorod
