#include "game/core/windows/WindowController.h"

#include <utility>

#include "engine/objects/Console.h"
#include "engine/ui/Canvas.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/windows/BaseWindow.h"
#include "game/core/windows/WindowManager.h"
#include "game/core/windows/WindowShowHideAnimation.h"
#include "game/events/WindowEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

namespace {

/// The new promise is in place first: a continuation may open the window again, and wait for that one.
void ResolveAndRenew(Engine::Promise<>& promise) {
    std::exchange(promise, {}).Resolve();
}

}  // namespace

DESCRIBE_ENUM(BackgroundType, "Rerorod.Common.UI.BackgroundType", None, DarkTone, GradientTone,
              DarkGradientTone)

DESCRIBE(IClickable, "Rerorod.Common.UI.IClickable") {}

DESCRIBE(WindowController, "Rerorod.Common.UI.WindowController") {
    type.base<Engine::Component>();
    type.member("ShowHideAnimation", &WindowController::ShowHideAnimation);
    type.member("SubAnimations", &WindowController::SubAnimations);
    type.member("BackgroundHide", &WindowController::BackgroundHide);
    type.member("CanBeSuspended", &WindowController::CanBeSuspended);
    type.member("HideButton", &WindowController::HideButton);
    type.member("HideButtons", &WindowController::HideButtons);
    type.member("MaxOrderInLayer", &WindowController::MaxOrderInLayer);
    type.member("OverrideCanvas", &WindowController::OverrideCanvas);
    type.member("BackgroundType", &WindowController::BackgroundType);
    type.member("WithBackground", &WindowController::WithBackground);
    type.member("ApplyColorCorrection", &WindowController::ApplyColorCorrection);
}

void WindowController::Show(bool force) {
    _regularHide = false;
    if (!force && _state != WindowState::Hidden && !IsSuspended()) return;
    TryInit();
    ChangeState(WindowState::Appear, force);
    PlayShow(force);
    _sequence.AppendCallback([this] { QL::EventManager::Fire(WindowAnimationComplete{{this}}); });
    if (force) OnShown();
    UpdateUiState();
}

void WindowController::DelayedShow(float delay) {
    TryInit();
    Suspend();
    FinishAnimations();
    Owner().SetActive(false);
    _sequence = TweenHelper::CreateSequence(this).AppendInterval(delay).AppendCallback([this] { Show(); });
}

void WindowController::CommonHide() {
    _regularHide = true;
    Hide();
}

void WindowController::Hide(bool force) {
    if (!force && !IsInteractable()) return;
    ResolveAndRenew(_startHide);
    ChangeState(WindowState::Disappear);
    PlayHide();
    if (force) {
        FinishAnimations();
        OnHidden();
    } else {
        _sequence.AppendCallback([this] { OnHidden(); });
    }
}

void WindowController::Suspend() {
    ChangeState(WindowState::Suspended);
    PlayHide();
    _sequence.AppendCallback([this] { Owner().SetActive(false); });
}

void WindowController::WakeUp() {
    ChangeState(WindowState::Shown);
    Owner().SetActive(true);
    PlayShow(false);
}

void WindowController::Kill() {
    FinishAnimations();
    ChangeState(WindowState::Hidden);
    KillSilently();
}

void WindowController::KillSilently() {
    FinishAnimations();
    _state = WindowState::Hidden;
    PutAway();
    _closed.Resolve(false);
}

void WindowController::ResetWindow() {
    _shown = {};
    _startHide = {};
    _hidden = {};
    std::exchange(_closed, {}).Resolve(false);
}

void WindowController::SetCanBeHiddenByPlayer(bool canBeHidden) {
    if (std::exchange(_canBeHiddenByPlayer, canBeHidden) == canBeHidden) return;
    std::vector<Engine::Ref<IClickable>> buttons = HideButtons;
    buttons.push_back(HideButton);
    for (const Engine::Ref<IClickable>& button : buttons) {
        if (!button) continue;
        button->RemoveAllListeners();
        if (canBeHidden) button->AddListener({this, &WindowController::OnHideClick});
    }
}

Engine::Ref<BaseWindow> WindowController::Window() const {
    return Owner().GetComponent<BaseWindow>();
}

void WindowController::UpdateUiState() {
    const WindowManager* manager = WindowManager::Find();
    WindowController& top = manager && manager->CurrentWindow() ? *manager->CurrentWindow() : *this;
    if (top.Window()) top.Window()->UpdateUiState(top.IsInteractable());
}

void WindowController::OnEnable() {
    if (WindowManager* manager = WindowManager::Find()) manager->AddActiveWindow(this);
}

void WindowController::OnDisable() {
    if (WindowManager* manager = WindowManager::Find()) manager->RemoveActiveWindow(this);
}

void WindowController::OnDestroy() {
    _closed.Resolve(false);
}

void WindowController::TryInit() {
    if (std::exchange(_isInit, true)) return;
    ShowHideAnimation->Init();
    for (const auto& part : SubAnimations) part->Init();
    // Without a group to switch input off, a second tap on a hiding window would buy or grant twice.
    Owner().GetOrAddComponent<Engine::CanvasGroup>();
    SetCanBeHiddenByPlayer(true);
}

void WindowController::ChangeState(WindowState state, bool force) {
    if (std::exchange(_state, state) == state) return;
    Owner().GetOrAddComponent<Engine::CanvasGroup>()->Interactable = IsInteractable();
    if (state == WindowState::Appear) {
        Owner().SetActive(true);
        QL::EventManager::Fire(WindowAppear{{this}});
    }
    if (state == WindowState::Shown) QL::EventManager::Fire(WindowShow{{this}});
    if (state == WindowState::Disappear) QL::EventManager::Fire(WindowDisappear{{this}});
    if (state == WindowState::Hidden) QL::EventManager::Fire(WindowHide{{this}});
    QL::EventManager::Fire(WindowStateChanged{.Window = this, .State = state, .Force = force});
    if (_state == WindowState::Hidden) PutAway();
}

void WindowController::PlayShow(bool force) {
    FinishAnimations();
    _sequence = ShowHideAnimation->GetShowSequence();
    _sequence.InsertCallback(ShowHideAnimation->GetShowCallbackTime(), [this] { OnShown(); });
    for (const auto& part : SubAnimations) {
        part->Owner().SetActive(true);
        _subSequences.push_back(part->GetShowSequence());
    }
    if (force) FinishAnimations();
}

void WindowController::PlayHide() {
    FinishAnimations();
    _sequence = ShowHideAnimation->GetHideSequence();
    for (const auto& part : SubAnimations) {
        _subSequences.push_back(
            part->GetHideSequence().AppendCallback([part] { part->Owner().SetActive(false); }));
    }
}

// Each ends at its rest values, from which the next one starts.
void WindowController::FinishAnimations() {
    TweenHelper::ResetSequence(std::exchange(_sequence, {}));
    for (const Engine::Sequence& sequence : std::exchange(_subSequences, {}))
        TweenHelper::ResetSequence(sequence);
}

void WindowController::OnShown() {
    if (!IsInteractable()) return;
    ChangeState(WindowState::Shown);
    ResolveAndRenew(_shown);
}

void WindowController::OnHidden() {
    const Engine::Promise<bool> closed = std::exchange(_closed, {});
    ChangeState(WindowState::Hidden);
    Engine::Guard([this] { UpdateUiState(); });
    ResolveAndRenew(_hidden);
    // A continuation that has opened the window again must not lose its set-up.
    if (!IsDestroyed() && _state == WindowState::Hidden && Window())
        Engine::Guard([this] { Window()->DeInit(); });
    closed.Resolve(true);
}

void WindowController::OnHideClick() {
    Window()->Hide();
}

void WindowController::PutAway() {
    Owner().SetActive(false);
    if (Cached() && Owner().Parent() != CacheRoot) Owner().SetParent(CacheRoot, Engine::Placement::KeepLocal);
}

}  // namespace Rerorod
