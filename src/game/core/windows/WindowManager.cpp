#include "game/core/windows/WindowManager.h"

#include <algorithm>
#include <utility>

#include "game/basics/RerorodLogTag.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/windows/BlockingForeground.h"
#include "game/core/windows/SystemDialogs.h"
#include "game/core/windows/WindowBackground.h"
#include "game/core/windows/WindowCache.h"
#include "game/core/windows/WindowCanvas.h"
#include "game/core/windows/WindowContentLoader.h"
#include "game/core/windows/WindowDebugText.h"
#include "game/core/windows/WindowShowHideAnimation.h"
#include "game/events/WindowEvents.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

using Engine::Promise;
using Engine::Ref;
using Runtime::TypeInfo;

namespace {

template <class... Args>
void LogWindowError(std::string_view pattern, const Args&... args) {
    QL::Log::TraceErrorFormat(RerorodLogTag::Window, pattern, args...);
}

}  // namespace

WindowManager& WindowManager::Get() {
    return *OrvantaContext::Instance().WindowManager;
}

WindowManager::WindowManager(std::shared_ptr<WindowContentLoader> loader, std::shared_ptr<WindowCache> cache,
                             Ref<WindowCanvas> canvas)
    : _loader(std::move(loader)), _cache(std::move(cache)), _canvas(std::move(canvas)) {
    _instance = this;
    QL::EventManager::Subscribe<WindowStateChanged>(_canvas, {this, &WindowManager::OnStateChanged});
}

WindowManager::~WindowManager() {
    if (_instance == this) _instance = nullptr;
}

// What is open

bool WindowManager::HasWindows() const {
    return CurrentWindow() || !_queue.empty() || _loader->IsWindowLoading();
}

Ref<WindowController> WindowManager::CurrentWindow() const {
    const auto top =
        std::find_if(_windows.rbegin(), _windows.rend(), [](const auto& window) { return !!window; });
    return top == _windows.rend() ? nullptr : *top;
}

bool WindowManager::IsTypeEnqueued(const TypeInfo* type) const {
    if (!type) {
        LogWindowError("WindowManager.IsTypeEnqueued: type is null!");
        return false;
    }
    return FindWindow({CurrentWindow()}, *type) ||
           std::ranges::count(_queue, type, &WindowAction::WindowType) > 0;
}

BaseWindow* WindowManager::FindWindow(const Controllers& controllers, const TypeInfo& type) {
    for (auto controller = controllers.rbegin(); controller != controllers.rend(); ++controller) {
        if (*controller && ComponentOfType((*controller)->Owner(), type))
            return (*controller)->Window().Get();
    }
    return nullptr;
}

void WindowManager::AddActiveWindow(const Ref<WindowController>& controller) {
    if (!controller) return LogWindowError("WindowManager.AddActiveWindow: controller is null!");
    _activeWindows.push_back(controller);
}

void WindowManager::RemoveActiveWindow(const Ref<WindowController>& controller) {
    std::erase(_activeWindows, controller.Get());
}

// Requests

bool WindowManager::IsWindowBundleLoaded(const TypeInfo& type) const {
    return _loader->IsWindowBundleDownloaded(type);
}

Promise<std::shared_ptr<Engine::Bundle>> WindowManager::PreloadWindowBundle(const TypeInfo& type) {
    return _loader->DownloadBundleForWindow(type);
}

void WindowManager::EnqueueCallback(std::function<void()> callback) {
    if (!callback) return LogWindowError("WindowManager.EnqueueCallback: callback is null!");
    if (!HasWindows()) return callback();
    _queue.push_back({.Callback = std::move(callback)});
}

Promise<bool> WindowManager::Enqueue(Request request) {
    if (!HasWindows()) return Show(std::move(request));
    if (IsTypeEnqueued(request.Type)) return Promise<bool>::Resolved(false);
    _queue.push_back({[this, request] { Show(request); }, request.Type, request.Outcome});
    QL::EventManager::Fire(WindowWindowEnqueued{request.Type});
    return request.Outcome;
}

Promise<bool> WindowManager::Show(Request request) {
    if (!TryOpenExisting(request))
        (_loader->IsEmbedded(*request.Type) ? LoadEmbeddedWindow(request) : LoadWindow(request)).Forget();
    return request.Outcome;
}

/// False when it takes a new instance.
bool WindowManager::TryOpenExisting(const Request& request) {
    if (FindWindow(_activeWindows, *request.Type)) {
        request.Outcome.Resolve(false);
        return true;
    }
    Ref<Engine::Component> instance = _cache->Load(*request.Type);
    const auto kept = std::ranges::find_if(_inactiveWindows, [&](const Ref<BaseWindow>& window) {
        return window && ComponentOfType(window->Owner(), *request.Type);
    });
    if (kept != _inactiveWindows.end()) {
        instance = *kept;
        _inactiveWindows.erase(kept);
    }
    if (!instance) return false;
    OpenWindow(request, instance->Owner());
    return true;
}

Engine::Task<> WindowManager::LoadEmbeddedWindow(Request request) {
    try {
        const WindowContentLoader::Model model = co_await _loader->LoadWindowFromBundle(request.Type);
        _cache->Save(*request.Type, model);
        if (TryOpenExisting(request)) co_return;
    } catch (...) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
    request.Outcome.Resolve(false);
}

Engine::Task<> WindowManager::LoadWindow(Request request) {
    const std::string name = request.Type->ShortName();
    const int scene = _sceneLoads;
    _loader->PauseForLoading();
    _loadingQueue.Add(request.Type);
    Runtime::ExceptionPtr failure;
    try {
        const WindowContentLoader::Model model = co_await _loader->LoadWindowFromBundle(request.Type);
        // Not wanted any more after a change of scene, or when a second request was served first.
        const bool isWanted = scene == _sceneLoads && _loadingQueue.Contains(request.Type);
        if (!isWanted) {
            request.Outcome.Resolve(false);
        } else if (!TryOpenExisting(request)) {
            const Ref<Engine::SceneObject> instance = _canvas->InstantiateNew(model);
            if (!instance)
                throw ContentNotFoundException("WindowManager.InitWindow(" + name + "): no instance!", name);
            OpenWindow(request, *instance);
        }
    } catch (...) {
        failure = Runtime::ExceptionPtr::Current();
    }
    if (scene != _sceneLoads) {  // the new scene's own requests go on
        request.Outcome.Resolve(false);
        co_return;
    }
    _loader->UnPause();
    _loadingQueue.Remove(request.Type);
    if (!failure) co_return;

    LogWindowError("WindowManager.LoadWindow({0}): {1}", name, failure->ToString());
    request.Outcome.Resolve(false);
    SystemDialogs::ShowErrorWindow(ErrorWindowType::GameError, "Error in window initialization",
                                   [] { OrvantaContext::Instance().LoadingService->GoEntryPoint(); });
}

void WindowManager::OpenWindow(const Request& request, Engine::SceneObject& object) {
    const Ref<WindowController> controller = object.GetComponent<WindowController>();
    auto* window = dynamic_cast<BaseWindow*>(ComponentOfType(object, *request.Type).Get());
    if (!controller || !window) {
        LogWindowError(controller ? "WindowManager.OpenWindow({0}): no component!"
                                  : "WindowManager.OpenWindow({0}): no type!",
                       request.Type->ShortName());
        request.Outcome.Resolve(false);
        return object.Destroy();
    }

    controller->ResetWindow();
    controller->Closed().Then([outcome = request.Outcome](bool hasHidden) { outcome.Resolve(hasHidden); });
    object.SetActive(true);
    _canvas->Attach(*controller);
    if (!request.Init) return controller->Show();
    try {
        request.Init(*window);
    } catch (...) {
        controller->Kill();  // half set up, it would lie on the screen and refuse every later request
        Keep(*controller);
        throw;
    }
}

// Closing

bool WindowManager::IsClosableByBackButton(const Ref<WindowController>& controller) {
    return controller && controller->CanBeHiddenByPlayer();
}

void WindowManager::TryToHideByBackgroundClick() {
    const Ref<WindowController> top = CurrentWindow();
    if (top && top->CanBeHiddenByBackgroundClick()) top->CommonHide();
}

/// As the close button does it: an offer may ask first.
void WindowManager::TryToHideByBackButton() {
    if (IsClosableByBackButton(CurrentWindow())) CurrentWindow()->Window()->Hide();
}

void WindowManager::TryToHideAllWindows(const std::function<void()>& callback) {
    while (IsClosableByBackButton(CurrentWindow())) {
        const Ref<WindowController> top = CurrentWindow();
        top->Hide();
        if (CurrentWindow() == top) break;
    }
    if (callback) callback();
}

// The stack

void WindowManager::OnStateChanged(const WindowStateChanged& change) {
    std::erase(_windows, static_cast<WindowController*>(nullptr));  // the destroyed ones
    const bool isStacked = std::ranges::count(_windows, change.Window, &Ref<WindowController>::Get) > 0;
    if (change.State == WindowState::Appear) OnAppear(*change.Window, change.Force);
    if (change.State == WindowState::Disappear || (change.State == WindowState::Hidden && isStacked))
        OnHide(*change.Window);
}

void WindowManager::OnAppear(WindowController& window, bool force) {
    std::erase(_windows, &window);  // a suspended one that is asked for again moves to the top
    const Ref<WindowController> below = CurrentWindow();
    if (below && below->CanBeSuspended && !below->IsSuspended()) below->Suspend();
    _windows.emplace_back(&window);
    SetupLayers(window, force);
    QL::EventManager::Fire(WindowTopWindowChanged{&window});
}

void WindowManager::OnHide(WindowController& window) {
    Keep(window);
    if (_windows.empty()) return;
    if (_windows.back() != &window) {
        // One that stays in sight below others may end there, as an offer does whose payment is answered.
        if (window.CanBeSuspended) {
            LogWindowError("WindowManager.OnHide: Try to hide non-top window ({0} instead of {1}).",
                           window.Owner().Name, _windows.back()->Owner().Name);
        }
        std::erase(_windows, &window);
        return SetupLayers(*_windows.back(), false);
    }
    _windows.pop_back();

    const Ref<WindowController> top = CurrentWindow();
    if (!top) return OnLastWindowHides(window);
    if (top->IsSuspended()) top->WakeUp();
    SetupLayers(*top, false);
    QL::EventManager::Fire(WindowTopWindowChanged{top.Get()});
    WindowCanvas::MoveToFirstPlane(window);
}

void WindowManager::OnLastWindowHides(const WindowController& window) {
    if (_background) {
        const bool force = !window.WithBackground || window.ShowHideAnimation->EndAnim == EndAnimType::NoAnim;
        QL::EventManager::Fire(
            WindowShowBlur{.Force = force, .ApplyColorCorrection = window.ApplyColorCorrection});
        _background->Hide(force);
    }
    // Up to the first that opens a window, whose end leads back here.
    while (!_queue.empty() && !CurrentWindow() && !_loader->IsWindowLoading()) {
        const WindowAction next = std::move(_queue.front());
        _queue.pop_front();
        Engine::Guard(next.Callback);
        const bool isOpening = next.WindowType && !next.Outcome.IsSettled();
        if (isOpening) return;
    }
}

void WindowManager::SetupLayers(WindowController& top, bool force) {
    const bool hasWindowsWithBackground =
        std::ranges::any_of(_windows, [](const auto& window) { return window && window->WithBackground; });
    _canvas->SetupLayers(top, Background(), hasWindowsWithBackground, force);
}

void WindowManager::Keep(const WindowController& window) {
    const Ref<BaseWindow> content = window.Window();
    if (!content || window.Cached()) return;
    std::erase(_inactiveWindows, content.Get());
    _inactiveWindows.push_back(content);
}

// Scenes

void WindowManager::PrepareForSceneLoading() {
    Refresh();
    _loader->PreloadToCache();
}

void WindowManager::RefreshSceneRelatedWindows() {
    Refresh();
    for (const Ref<BaseWindow>& window : std::exchange(_inactiveWindows, {})) {
        if (window) window->Owner().Destroy();
    }
}

void WindowManager::Refresh() {
    ++_sceneLoads;
    _loadingQueue.Clear();
    _canvas->SetupCanvasLayer();
    _loader->UnPause();
}

void WindowManager::OnSceneUnloaded() {
    if (_isClosing) return;
    const std::deque<WindowAction> dropped = std::exchange(_queue, {});
    Controllers windows = std::exchange(_windows, {});
    windows.insert(windows.end(), _activeWindows.begin(), _activeWindows.end());
    for (const Ref<WindowController>& window : windows) {
        if (!window) continue;
        window->KillSilently();
        Keep(*window);
    }
    for (const WindowAction& action : dropped) action.Outcome.Resolve(false);
    if (_background) _background->Resetup();
    ResetDebugText();
}

void WindowManager::ClearWindowCache() {
    _cache->ClearCache();
}

// What all windows share

Ref<Engine::Component> WindowManager::SharedPart(const TypeInfo& type, void (WindowManager::*onLoaded)()) {
    if (!_cache->Contains(type) && _loader->IsWindowBundleDownloaded(type)) {
        _loader->LoadWindowFromBundle(&type).Result().Then([this, &type, onLoaded](const auto& model) {
            _cache->Save(type, model);
            if (_cache->Contains(type)) (this->*onLoaded)();
        });
    }
    return _cache->Load(type);
}

Ref<WindowBackground> WindowManager::Background() {
    if (_background) return _background;
    const auto part = SharedPart(Runtime::TypeOf<WindowBackground>(), &WindowManager::OnBackgroundLoaded);
    if (part && !_background) {
        _background = static_cast<WindowBackground*>(part.Get());
        _background->Init();
    }
    return _background;
}

// The first window may have opened without it.
void WindowManager::OnBackgroundLoaded() {
    if (CurrentWindow()) SetupLayers(*CurrentWindow(), false);
}

void WindowManager::SetScreenBlock(bool blockOn) {
    _isScreenBlocked = blockOn;
    UpdateScreenBlock();
}

void WindowManager::UpdateScreenBlock() {
    const auto part = SharedPart(Runtime::TypeOf<BlockingForeground>(), &WindowManager::UpdateScreenBlock);
    if (auto* foreground = static_cast<BlockingForeground*>(part.Get()))
        _isScreenBlocked ? foreground->Show() : foreground->Hide();
}

Ref<WindowDebugText> WindowManager::DebugText() const {
    if (!_background) return nullptr;
    return _background->Owner().GetComponentInChildren<WindowDebugText>(Engine::Inactive::Include);
}

void WindowManager::SetDebugText(const std::string& text) {
    if (DebugText()) DebugText()->SetText(text);
}

void WindowManager::AppendDebugText(const std::string& text) {
    if (DebugText()) DebugText()->Append(text);
}

void WindowManager::AppendDebugLine(const std::string& text) {
    if (DebugText()) DebugText()->AppendLine(text);
}

}  // namespace Rerorod
