#pragma once

#include <optional>

#include "game/core/state/BaseManager.h"
#include "game/screens/room/popups/PopupHandler.h"

namespace Rerorod {

struct MainMetaScreenShown;
struct PopupHandlerInfo;
struct SceneBeforeLoading;
struct WindowHide;

/// Opens the main screen's offers and reminders one after the other, by the priorities and up to the limit
/// under `popups` in DefsConfig.xml. A new kind is a PopupHandler, named there and made in Init. A run begins
/// only while the player looks at the bare main panel; an occasion that comes at another time is not
/// remembered.
class MetaPopupsManager : public BaseManager {
public:
    using Handlers = std::vector<std::shared_ptr<PopupHandler>>;

    /// Begins with the game's own handlers.
    void Init();
    void Init(Handlers handlers);
    void DeInit() override;

    void BlockPopupTriggers() { _forceBlock = true; }
    void UnblockPopupTriggers() { _forceBlock = false; }

    Engine::Task<> TryStartQueue(PopupTrigger trigger);
    bool WillShowAnyWindowOnRequest(PopupTrigger trigger) const;

private:
    struct Entry {
        std::shared_ptr<PopupHandler> Handler;
        bool IsUnlimited;
    };

    bool CanStartQueue() const;
    /// Highest priority first. Those for an empty queue are apart from the others.
    std::vector<Entry> EntriesFor(PopupTrigger trigger, bool forEmptyQueue) const;
    Engine::Task<> RunQueue(PopupsRequestArgs args);

    void OnPause(bool isPaused);
    void OnMainMetaScreenShown(const MainMetaScreenShown&);
    void OnSceneChange(const SceneBeforeLoading&);
    void OnWindowClosed(const WindowHide& event);
    void OnTournamentTimeCompleted();

    Handlers _handlers;
    std::optional<Engine::CancellationSource> _source;  // from Init to DeInit
    bool _isRunning = false;
    bool _forceBlock = false;
};

}  // namespace Rerorod
