/*
 * Brings the pieces of a scene's interface to life and slides them off the screen and back.
 * SceneInitialized leads to Init, which puts the element on the shared canvas, stores its resting
 * position and waits for the UiManager's request to register. Show and Hide then move it between
 * that position and the one shifted by MoveDirectionVector. Both reset the one sequence they share
 * before they start another.
 */
#include "game/core/windows/BaseUI.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/UICanvas.h"
#include "game/core/windows/UiManager.h"
#include "game/events/SceneEvents.h"
#include "game/events/WindowEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(WindowClosedUIBehaviour, "Rerorod.Room.UI.WindowClosedUIBehaviour", None, AutoShow, AutoHide)

DESCRIBE(CommonUIElement, "Rerorod.Room.UI.CommonUIElement") {
    type.base<Engine::Component>();
    type.member("IgnoreCanvasSetup", &CommonUIElement::IgnoreCanvasSetup);
}

DESCRIBE(BaseUI, "Rerorod.Room.UI.BaseUI") {
    type.base<CommonUIElement>();
    type.member("IgnoredByUIManager", &BaseUI::IgnoredByUIManager);
    type.member("MoveDirectionVector", &BaseUI::MoveDirectionVector);
    type.member("Behaviour", &BaseUI::Behaviour);
    type.member("IgnoreShowHide", &BaseUI::IgnoreShowHide);
}

void CommonUIElement::OnCreate() {
    QL::EventManager::Subscribe<SceneInitialized>(this, {this, &CommonUIElement::OnSceneLoaded});
}

void CommonUIElement::Init() {
    const Engine::Ref<Engine::SceneObject> parent = Owner().Parent();
    // Only the direct parent is looked at: a part of another element stays under it and moves
    // along with it.
    if (IgnoreCanvasSetup || (parent && parent->GetComponent<CommonUIElement>())) return;
    if (const Engine::Ref<UICanvas> canvas = UICanvas::Instance()) canvas->SetupUi(Owner());
}

void BaseUI::Init() {
    CommonUIElement::Init();
    // Comes after the canvas set-up and before the forced hide below, so that the position stored
    // is the one on the canvas and not the hidden one.
    Home();
    QL::EventManager::Subscribe<UiManagerAddUiElementRequest>(this, {this, &BaseUI::OnAddUIElementRequest});
    // Jumps, as a slide would leave the element in view for the first half second.
    if (Behaviour == WindowClosedUIBehaviour::AutoHide) Hide(true);
}

/// Taken once: another scene may be announced while the element is off the screen.
Engine::Vector3 BaseUI::Home() {
    if (!_startAnchoredPosition) _startAnchoredPosition = Owner().Transform.AnchoredPosition;
    return *_startAnchoredPosition;
}

void BaseUI::OnAddUIElementRequest(const UiManagerAddUiElementRequest&) {
    const auto manager = GameState::TryGetManager<UiManager>();
    // With no manager yet, the subscription stays, so that a later request can still register the
    // element. Once there is one, a single request is enough, also for an element that is to be
    // ignored.
    if (!manager) return;
    if (!IgnoredByUIManager) manager->TryAddUi(this);
    QL::EventManager::Unsubscribe<UiManagerAddUiElementRequest>({this, &BaseUI::OnAddUIElementRequest});
}

void BaseUI::OnDestroy() {
    if (const auto manager = GameState::TryGetManager<UiManager>()) manager->TryRemoveUi(this);
}

void BaseUI::Show(bool force) {
    if (IgnoreShowHide || (_isShown && !force)) return;
    TweenHelper::ResetSequence(Seq);
    // Set when the move starts, not when it ends, so that a Hide during the slide is not dropped
    // as needless.
    _isShown = true;
    if (force) {
        Owner().Transform.AnchoredPosition = Home();
        ReportShown();
        return;
    }
    Seq = TweenHelper::CreateSequence(this);
    Seq.Append(MoveTo(Owner(), Home(), TweenDuration, Engine::Space::Anchored)).AppendCallback([this] {
        ReportShown();
    });
    SetInteractable(true);
}

void BaseUI::ReportShown() {
    QL::EventManager::Fire(UiShown{this});
    OnVisibleChanged();
}

void BaseUI::Hide(bool force) {
    if (IgnoreShowHide || (!_isShown && !force)) return;
    TweenHelper::ResetSequence(Seq, force);
    _isShown = false;
    // With a home of (0, 50, 0) and a direction of (0, 200, 0), it hides at (0, 250, 0). Reckoned
    // from home and not from the present place, so repeated hiding does not drift.
    const Engine::Vector3 hidden = Home() + MoveDirectionVector;
    if (force) {
        Owner().Transform.AnchoredPosition = hidden;
        OnVisibleChanged();
        return;
    }
    Seq = TweenHelper::CreateSequence(this);
    Seq.Append(MoveTo(Owner(), hidden, TweenDuration, Engine::Space::Anchored)).AppendCallback([this] {
        OnVisibleChanged();
    });
}

void BaseUI::OnWindowHidden() {
    // With None, an element that a window has hidden stays hidden until someone else shows it.
    if (Behaviour == WindowClosedUIBehaviour::AutoShow) Show();
    if (Behaviour == WindowClosedUIBehaviour::AutoHide) Hide();
}

}  // namespace Rerorod
