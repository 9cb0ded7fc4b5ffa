/*
 * Keeps the row of mistake marks in step with the level controller and hides parts of the bar when
 * events ask for it. A changed count redraws the marks outright, while a wrong letter or a revive
 * animates a single slot. The controller owns the count; only the revive path changes it from
 * here, once the fade is complete.
 */
#include "game/screens/phrase/TopUI.h"

#include "engine/math/Vector.h"
#include "engine/motion/Ease.h"
#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/screens/level/PlayedLevel.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TopUI, "Rerorod.Level.UI.TopUI") {
    type.base<Engine::Component>();
    type.member("MistackesGroup", &TopUI::MistackesGroup);
    type.member("MistackeSlots", &TopUI::MistackeSlots);
    type.member("MistackeCheckmarks", &TopUI::MistackeCheckmarks);
    type.member("PauseButton", &TopUI::PauseButton);
}

void TopUI::OnStart() {
    QL::EventManager::Subscribe<Tarvelgame_WrongLetter>(this, {this, &TopUI::OnWrongLetter});
    QL::EventManager::Subscribe<TarvelgameOnRevive>(this, {this, &TopUI::OnRevive});
    QL::EventManager::Subscribe<Tarvelgame_DisableMistackes>(this, {this, &TopUI::OnDisableMistakes});
    QL::EventManager::Subscribe<Tarvelgame_DisablePauseButton>(this, {this, &TopUI::OnDisablePauseButton});
    // A crossword shows no mistakes, so its group is hidden and the count is not followed. The
    // event subscriptions above are made in either case.
    if (PlayedLevel::Of(GameState::Instance().LevelController->CurLevelId).IsCrossword())
        return MistackesGroup->SetActive(false);
    GameState::Instance().TarvelgameLevelController->OnMistakeCountChanged.Subscribe(
        this, {this, &TopUI::OnMistakeCountChanged});
    UpdateMistakes();
}

void TopUI::UpdateMistakes() {
    int32_t left = GameState::Instance().TarvelgameLevelController->Mistakes();
    // Counts down along the row: with two mistakes and three marks the tests are 2, 1 and 0 above
    // zero, so the first two show.
    for (const auto& checkmark : MistackeCheckmarks) checkmark->Owner().SetActive(left-- > 0);
}

void TopUI::OnWrongLetter(const Tarvelgame_WrongLetter&) {
    // The count is taken to include the new mistake already, so the first one has index 0. A count
    // of zero, or one beyond the slots, animates nothing.
    const int32_t index = GameState::Instance().TarvelgameLevelController->Mistakes() - 1;
    if (index >= 0 && index < std::ssize(MistackeSlots)) AnimateSlot(static_cast<size_t>(index), true);
}

void TopUI::OnRevive(const TarvelgameOnRevive&) {
    AnimateSlot(MistackeCheckmarks.size() - 1, false).OnComplete([] {
        GameState::Instance().TarvelgameLevelController->Revive();
    });
}

Engine::Tween TopUI::AnimateSlot(size_t index, bool isMarked) {
    const auto swing = [slot = MistackeSlots.at(index)](float degrees) {
        return Engine::RotateTo(*slot, degrees, 0.075)
            .SetEase(Engine::Ease::InOutSine)
            .SetLoops(2, Engine::Loop::BackAndForth);
    };
    const float degrees = isMarked ? 20 : -20;
    swing(degrees);
    // The first swing takes 0.075 s each way, 0.15 s in all, so this one to the other side begins
    // after it has ended.
    swing(-degrees).SetDelay(0.2);

    const Engine::Ref<Engine::Image> mark = MistackeCheckmarks.at(index);
    const float from = isMarked ? 0 : 1, to = 1 - from;
    mark->Owner().SetActive(true);
    // Scale and alpha start from set values, since UpdateMistakes touches neither and an earlier
    // run may have left them at the other end.
    mark->Owner().Transform.LocalScale = {from, from, 1};
    mark->Color.A = from;
    Engine::ScaleTo(mark->Owner(), Engine::Vector3{to, to, 1}, 0.15).SetEase(Engine::Ease::Linear);
    // Only the fade is returned, so a caller's OnComplete comes after 0.15 s, before the second
    // swing starts.
    return Engine::FadeTo(*mark, to, 0.15).SetEase(Engine::Ease::Linear);
}

void TopUI::OnDisableMistakes(const Tarvelgame_DisableMistackes&) {
    MistackesGroup->SetActive(false);
}

void TopUI::OnDisablePauseButton(const Tarvelgame_DisablePauseButton& event) {
    PauseButton->SetActive(!event.IsDisabled);
}

}  // namespace Rerorod
