#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/Task.h"
#include "game/core/windows/BaseWindow.h"
#include "runtime/OrderedSet.h"

namespace Engine {
class Bundle;
}

namespace Rerorod {

class BlockingForeground;
class WindowBackground;
class WindowCache;
class WindowCanvas;
class WindowContentLoader;
class WindowDebugText;
struct WindowStateChanged;

/// The one owner of all windows. It turns a request for a class of window into an instance, keeps the open
/// ones on a stack with the dark background below the top one, and lets requests wait until no window is
/// open. Screens usually ask through the CommonWindowsHelper.
///
/// A request comes with a set-up, which prepares the window and shows it; without one the window is simply
/// shown. The answer tells when the request is over: true when its window has hidden, false when none opened
/// or it ended with its scene.
class WindowManager {
public:
    template <class T>
    using Setup = std::function<void(T& window)>;

    /// The application context's.
    static WindowManager& Get();
    /// Null while there is none.
    static WindowManager* Find() { return _instance; }

    WindowManager(std::shared_ptr<WindowContentLoader> loader, std::shared_ptr<WindowCache> cache,
                  Engine::Ref<WindowCanvas> canvas);
    ~WindowManager();
    WindowManager(const WindowManager&) = delete;

    /// Opens the window above whatever is open, unless one of this class is still to be seen.
    template <class T>
    Engine::Promise<bool> ShowWindow(Setup<T> init = {}) {
        return Show(RequestFor(std::move(init)));
    }
    /// Opens the window when no other is open. Dropped when another request waits already.
    template <class T>
    Engine::Promise<bool> ShowOrEnqueueSingleWindow(Setup<T> init = {}) {
        return IsQueueEmpty() ? EnqueueWindow(std::move(init)) : Engine::Promise<bool>::Resolved(false);
    }
    /// Opens the window when its turn comes. Dropped when one of this class is on top or waits.
    template <class T>
    Engine::Promise<bool> EnqueueWindow(Setup<T> init = {}) {
        return Enqueue(RequestFor(std::move(init)));
    }
    void EnqueueCallback(std::function<void()> callback);

    /// Whether windows are open, wait or are being loaded.
    bool HasWindows() const;
    bool IsQueueEmpty() const { return _queue.empty(); }
    bool IsTypeEnqueued(const Runtime::TypeInfo* type) const;
    Engine::Ref<WindowController> CurrentWindow() const;
    /// The highest open window of that class.
    template <class T>
    Engine::Ref<T> GetActiveWindow() const {
        return dynamic_cast<T*>(FindWindow(_windows, Runtime::TypeOf<T>()));
    }
    template <class T>
    bool HasWindow() const {
        return FindWindow(_windows, Runtime::TypeOf<T>()) != nullptr;
    }
    /// Counts those that still hide, but none that is suspended.
    template <class T>
    bool HasActiveWindowType() const {
        return FindWindow(_activeWindows, Runtime::TypeOf<T>()) != nullptr;
    }

    template <class T>
    bool IsWindowBundleLoaded() const {
        return IsWindowBundleLoaded(Runtime::TypeOf<T>());
    }
    template <class T>
    Engine::Promise<std::shared_ptr<Engine::Bundle>> PreloadWindowBundle() {
        return PreloadWindowBundle(Runtime::TypeOf<T>());
    }

    void TryToHideByBackgroundClick();
    void TryToHideByBackButton();
    static bool IsClosableByBackButton(const Engine::Ref<WindowController>& controller);
    /// From the top down, as far as the player could close them. The callback follows in any case.
    void TryToHideAllWindows(const std::function<void()>& callback = {});

    /// Keeps taps from the scene, and from the windows that are open by now.
    void SetScreenBlock(bool blockOn);

    void PrepareForSceneLoading();
    /// A scene has begun: the windows of the last one go, but for the cached ones.
    void RefreshSceneRelatedWindows();
    /// Kills all windows, and drops the requests that wait.
    void OnSceneUnloaded();
    void ClearWindowCache();
    /// From here on the end of a scene leaves the windows alone.
    void OnApplicationQuit() { _isClosing = true; }

    void SetDebugText(const std::string& text);
    void AppendDebugText(const std::string& text);
    void AppendDebugLine(const std::string& text);
    void ResetDebugText() { SetDebugText({}); }

    // Controllers report when their object is switched on and off.
    void AddActiveWindow(const Engine::Ref<WindowController>& controller);
    void RemoveActiveWindow(const Engine::Ref<WindowController>& controller);

private:
    using Controllers = std::vector<Engine::Ref<WindowController>>;
    struct Request {
        const Runtime::TypeInfo* Type;
        Setup<BaseWindow> Init;
        Engine::Promise<bool> Outcome = {};
    };
    /// What waits in the queue: a request, or a plain callback without a type.
    struct WindowAction {
        std::function<void()> Callback;
        const Runtime::TypeInfo* WindowType = nullptr;
        Engine::Promise<bool> Outcome = {};
    };

    template <class T>
    static Request RequestFor(Setup<T> init) {
        if (!init) return {&Runtime::TypeOf<T>(), nullptr};
        return {&Runtime::TypeOf<T>(), [init](BaseWindow& window) { init(dynamic_cast<T&>(window)); }};
    }
    static BaseWindow* FindWindow(const Controllers& controllers, const Runtime::TypeInfo& type);
    bool IsWindowBundleLoaded(const Runtime::TypeInfo& type) const;
    Engine::Promise<std::shared_ptr<Engine::Bundle>> PreloadWindowBundle(const Runtime::TypeInfo& type);

    Engine::Promise<bool> Enqueue(Request request);
    Engine::Promise<bool> Show(Request request);
    bool TryOpenExisting(const Request& request);
    Engine::Task<> LoadEmbeddedWindow(Request request);
    Engine::Task<> LoadWindow(Request request);
    void OpenWindow(const Request& request, Engine::SceneObject& object);

    void OnStateChanged(const WindowStateChanged& change);
    void OnAppear(WindowController& window, bool force);
    void OnHide(WindowController& window);
    void OnLastWindowHides(const WindowController& window);
    void SetupLayers(WindowController& top, bool force);
    void Keep(const WindowController& window);
    void Refresh();

    /// Empty until its template has been loaded; `onLoaded` tells when.
    Engine::Ref<Engine::Component> SharedPart(const Runtime::TypeInfo& type,
                                              void (WindowManager::*onLoaded)());
    Engine::Ref<WindowBackground> Background();
    Engine::Ref<WindowDebugText> DebugText() const;
    void OnBackgroundLoaded();
    void UpdateScreenBlock();

    static inline WindowManager* _instance = nullptr;
    const std::shared_ptr<WindowContentLoader> _loader;
    const std::shared_ptr<WindowCache> _cache;
    const Engine::Ref<WindowCanvas> _canvas;

    Controllers _windows;  // the stack; its top is the last
    Controllers _activeWindows;
    std::vector<Engine::Ref<BaseWindow>> _inactiveWindows;  // hidden ones, kept until the next scene
    std::deque<WindowAction> _queue;
    Runtime::OrderedSet<const Runtime::TypeInfo*> _loadingQueue;
    int _sceneLoads = 0;
    Engine::Ref<WindowBackground> _background;
    bool _isScreenBlocked = false;
    bool _isClosing = false;
};

}  // namespace Rerorod
