/*
 * Draws the present step of a handler and sorts the taps made over it. Show clears what the last
 * step left, then sets up the bubble, a hole with its parts for each target and, where asked for,
 * a custom view. _onHoles keeps those parts in the order of the targets, so that they can follow a
 * moving hole and be removed later. The handler is held weakly, and taps and the skip button go to
 * it only while it lives.
 */
#include "game/screens/tutorial/TutorialView.h"

#include <algorithm>
#include <utility>

#include "engine/motion/FadeTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/HoleScreenView.h"
#include "game/core/state/GameState.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "game/core/windows/WindowCanvas.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "game/screens/tutorial/view/BaseCustomTutorialView.h"
#include "game/screens/tutorial/view/TutorialBubbleView.h"
#include "game/screens/tutorial/view/TutorialCircleView.h"
#include "game/screens/tutorial/view/TutorialClickRect.h"
#include "game/screens/tutorial/view/TutorialCursorView.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TutorialView, "Rerorod.Tutorial.TutorialView") {
    type.base<Engine::Component>();
    type.member("HoleScreen", &TutorialView::HoleScreen);
    type.member("Bubble", &TutorialView::Bubble);
    type.member("Cursor", &TutorialView::Cursor);
    type.member("Circle", &TutorialView::Circle);
    type.member("ClickRect", &TutorialView::ClickRect);
    type.member("SkipButton", &TutorialView::SkipButton);
    type.member("SkipButtonCanvasGroup", &TutorialView::SkipButtonCanvasGroup);
}

Engine::Ref<TutorialView> TutorialView::Current() {
    const GameState* state = GameState::Find();
    const Engine::Ref<Engine::SceneObject> object =
        state ? state->TutorialsController->TutorialView : nullptr;
    return object ? object->GetComponent<TutorialView>() : nullptr;
}

bool TutorialView::IsActive() const {
    return Owner().IsActiveInHierarchy();
}

void TutorialView::Show(BaseTutorialHandler& handler,
                        const std::vector<Engine::Ref<Engine::SceneObject>>& targets) {
    const TutorialSettings& settings = *handler.TutorialSettings;
    const auto index = static_cast<size_t>(handler.CurrentStepIndex());
    // One check for both ends: the idle index -1 turns into a huge unsigned number and is caught
    // just like an index past the last step.
    if (index >= settings.TutorialSteps.size()) return;
    const TutorialStep& step = settings.TutorialSteps[index];
    _handler = handler.weak_from_this();
    // Also hides the skip button, so each step begins without it.
    ClearStep();

    const Engine::Ref<Engine::Canvas> canvas = Owner().GetComponent<Engine::Canvas>();
    if (!canvas->WorldCamera) canvas->WorldCamera = WindowCanvas::UICamera();
    Owner().SetActive(true);
    Bubble->Setup(step.Bubble);
    if (step.Bubble.Enable) Bubble->SetupText(handler.GetTextForBubble());

    HoleScreen->OnHoleMoved = {this, &TutorialView::FollowHole};
    for (size_t i = 0; i < targets.size(); ++i) {
        // A target without a layout still gets its hole, with default values. With three targets
        // and two layouts, the target at index 2 is logged and drawn that way.
        const bool hasLayout = i < step.HoleScreens.size();
        if (!hasLayout)
            QL::Log::TraceErrorFormat(RerorodLogTag::Tutorial,
                                      "[{0}][Step[{1}]] TutorialHoleScreenState not found for target[{2}] ",
                                      settings.TutorialName(), index, i);
        AddHole(targets[i], hasLayout ? step.HoleScreens[i] : TutorialHoleScreenState());
    }
    HoleScreen->SetupBackground(step.EnableDarkBackground);

    if (!step.UseCustomView || !step.CustomTutorialView) return;
    _customView = step.CustomTutorialView->Copy(&Owner())->GetComponent<BaseCustomTutorialView>();
    _customView->Init(*this, handler);
}

void TutorialView::AddHole(const Engine::Ref<Engine::SceneObject>& target,
                           const TutorialHoleScreenState& layout) {
    // The new entry goes in first, as take both counts the entries and fills the last one.
    _onHoles.emplace_back();
    const auto take = [&](const auto& sample) {
        // A size of 1 means the first hole, which uses the view's own parts. From the second on,
        // each part is a copy under the same parent.
        const auto part = _onHoles.size() == 1 ? sample : CreateInstance(sample, sample->Owner().Parent());
        _onHoles.back().emplace_back(&part->Owner());
        return part;
    };
    const HoleScreenState hole =
        HoleScreen->SetupHole(target, layout.HoleScale, layout.HoleOffset, layout.IgnoreCanvasScale);
    take(Circle)->Setup(hole);
    take(Cursor)->Setup(layout.Cursor, hole);
    take(ClickRect)->Setup(hole);
}

void TutorialView::FollowHole(size_t index, Engine::Vector2 way) {
    // Adds the way to the position, so the offset that Setup gave each part is kept.
    for (const Engine::Ref<Engine::SceneObject>& part : _onHoles.at(index))
        part->Transform.AnchoredPosition += way;
}

void TutorialView::ClearStep() {
    if (const auto custom = std::exchange(_customView, nullptr)) {
        // The custom view gets null here if the handler no longer exists.
        custom->DeInit(*this, _handler.lock().get());
        custom->Owner().Destroy();
    }
    // Starts at 1 because entry 0 holds Circle, Cursor and ClickRect themselves, which the next
    // step needs again; they are only hidden below. After three holes, the six copies of the
    // second and third are destroyed.
    for (size_t hole = 1; hole < _onHoles.size(); ++hole) {
        for (const Engine::Ref<Engine::SceneObject>& copy : _onHoles[hole]) copy->Destroy();
    }
    _onHoles.clear();
    Cursor->Hide();
    Circle->Hide();
    ClickRect->Hide();
    HoleScreen->ClearHoles();
    Bubble->SetupSprite(nullptr);
    Bubble->Hide();
    HideSkipButton();
}

void TutorialView::Hide() {
    // Comes before the reset, so that a custom view can still be given its handler.
    ClearStep();
    _handler.reset();
    Owner().SetActive(false);
}

void TutorialView::ShowSkipButton() {
    _skipFade.Kill();
    SkipButton->Show();
    // Replaces the listeners, so showing the button twice does not make one press skip twice.
    SkipButton->RemoveAllAndAddListener({this, &TutorialView::OnSkip});
    _skipFade = FadeTo(*SkipButtonCanvasGroup, 1, 0.5);
}

void TutorialView::HideSkipButton() {
    // A fade still running would raise Alpha again after it is set to 0 below.
    _skipFade.Kill();
    SkipButton->Hide();
    SkipButton->RemoveAllListeners();
    SkipButtonCanvasGroup->Alpha = 0;
}

void TutorialView::OnSkip() {
    // The locked pointer keeps the handler alive until SkipTutorial has returned.
    if (const auto handler = _handler.lock()) handler->SkipTutorial();
    if (const auto manager = GameState::TryGetManager<TutorialsManager>()) manager->KillOtherViews();
}

void TutorialView::OnPointerClick(const Engine::PointerEvent&) {
    if (const auto handler = _handler.lock()) handler->OnTutorialScreenTap();
}

bool TutorialView::Accepts(Engine::Vector2 pixel) const {
    // True means that the overlay takes the tap, which then reaches OnPointerClick. A pixel inside
    // one of the click rectangles gives false, and the tap goes on to what lies beneath; with no
    // rectangle, the overlay takes every tap.
    return std::ranges::none_of(Owner().GetComponentsInChildren<TutorialClickRect>(),
                                [pixel](const auto& rect) { return rect->IsClickInRect(pixel); });
}

}  // namespace Rerorod
