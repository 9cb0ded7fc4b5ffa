/*
 * Sends copies of an image up from a pool: each pops up, drifts, fades and goes back to be used
 * again. The two animators differ in the template, the distances and the times that they pass to
 * Launch, which runs the flight and has Release take the copy back at its end. Idle copies do not
 * remember their sample, so one component must keep to one template. Init only fills the pool
 * ahead of time, as Launch makes a copy when none is idle.
 */
#include "game/kitchen/orders/FloatingPictures.h"

#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/ui/Image.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/views/EventItemText.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

// The idle images are left out, being state that builds up during play.
DESCRIBE(FloatingPictures, "Rerorod.Kitchen.FloatingPictures") {
    type.base<Engine::Component>();
    type.member("InitialPoolSize", &FloatingPictures::InitialPoolSize);
    type.member("AppearanceEase", &FloatingPictures::AppearanceEase);
    type.member("DisappearanceEase", &FloatingPictures::DisappearanceEase);
}

DESCRIBE(TipsSmileAnimator, "Rerorod.Kitchen.TipsSmileAnimator") {
    type.base<FloatingPictures>();
    type.member("TipsSmileTemplate", &TipsSmileAnimator::TipsSmileTemplate);
    type.member("TipsSmileOffset", &TipsSmileAnimator::TipsSmileOffset);
    type.member("TipsSmileAppearanceTime", &TipsSmileAnimator::TipsSmileAppearanceTime);
    type.member("TipsSmileDisappearanceTime", &TipsSmileAnimator::TipsSmileDisappearanceTime);
    type.member("TipsSmileFloatingUpTime", &TipsSmileAnimator::TipsSmileFloatingUpTime);
    type.member("TipsSmileFloatingUpDistance", &TipsSmileAnimator::TipsSmileFloatingUpDistance);
    type.member("FloatingUpEase", &TipsSmileAnimator::FloatingUpEase);
}

// EventItemLeftDirection is a setting and a running state at once: its first value picks the side
// of the first single item, and each single item then flips it.
DESCRIBE(EventItemsAnimator, "Rerorod.Kitchen.EventItemsAnimator") {
    type.base<FloatingPictures>();
    type.member("EventItemTemplate", &EventItemsAnimator::EventItemTemplate);
    type.member("ShowAmountText", &EventItemsAnimator::ShowAmountText);
    type.member("IsTournamentItem", &EventItemsAnimator::IsTournamentItem);
    type.member("EventItemAppearanceTime", &EventItemsAnimator::EventItemAppearanceTime);
    type.member("EventItemDisappearanceTime", &EventItemsAnimator::EventItemDisappearanceTime);
    type.member("EventItemMovingTime", &EventItemsAnimator::EventItemMovingTime);
    type.member("EventItemFinalPositionX", &EventItemsAnimator::EventItemFinalPositionX);
    type.member("EventItemFinalPositionY", &EventItemsAnimator::EventItemFinalPositionY);
    type.member("EventItemLeftDirection", &EventItemsAnimator::EventItemLeftDirection);
    type.member("MovingEase", &EventItemsAnimator::MovingEase);
}

// New copies go through Release, which hides them and puts them on the idle list.
void FloatingPictures::FillPool(const Engine::Ref<Engine::Image>& sample) {
    for (int32_t i = 0; i < InitialPoolSize; ++i) Release(CreateInstance(sample, &Owner()));
}

Engine::Ref<Engine::Image> FloatingPictures::Launch(const Engine::Ref<Engine::Image>& sample,
                                                    Engine::Vector3 startPos, const Drift& drift) {
    // Going through Release guarantees that the list has an image to take below. The new copy
    // stays in the pool afterwards, so the pool grows to the largest number that were in the air
    // together.
    if (_idleImages.empty()) Release(CreateInstance(sample, &Owner()));
    const Engine::Ref<Engine::Image> image = _idleImages.back();
    _idleImages.pop_back();

    Engine::SceneObject& object = image->Owner();
    Engine::CanvasGroup& group = *object.GetComponent<Engine::CanvasGroup>();
    // A used copy comes back faded out, at full size and where its last flight ended, so scale,
    // position and alpha are all set anew before the tweens start from them.
    object.Transform.LocalScale = {};
    object.Transform.SetPosition(startPos);
    object.SetActive(true);
    group.Alpha = 1;
    // Growing and drifting start together, and the fade waits for the longer of them. With 0.2
    // seconds to appear, 1 to move and 0.3 to disappear, the fade starts at 1 and the copy is idle
    // again at 1.3.
    TweenHelper::CreateSequence(this)
        .Append(Engine::ScaleTo(object, 1, drift.AppearanceTime).SetEase(AppearanceEase))
        .Join(Engine::MoveBy(object, drift.Distance, drift.MovingTime, Engine::Space::Local)
                  .SetEase(drift.Ease))
        .Append(Engine::FadeTo(group, 0, drift.DisappearanceTime).SetEase(DisappearanceEase))
        .OnComplete([this, image] { Release(image); });
    return image;
}

void FloatingPictures::Release(const Engine::Ref<Engine::Image>& image) {
    image->Owner().SetActive(false);
    _idleImages.push_back(image);
}

void TipsSmileAnimator::ShowTipsSmile(Engine::Vector3 startPos) {
    // The values follow the order of Drift's fields, where the time of moving comes before that of
    // disappearing. The drift is straight up, with no sideways part.
    Launch(TipsSmileTemplate, startPos + TipsSmileOffset,
           {{0, TipsSmileFloatingUpDistance},
            FloatingUpEase,
            TipsSmileAppearanceTime,
            TipsSmileFloatingUpTime,
            TipsSmileDisappearanceTime});
}

// IsTournamentItem chooses which of the two controllers is asked; the other one's event plays no
// part.
std::optional<Engine::Asset<Engine::Sprite>> EventItemsAnimator::EventSprite() const {
    if (!IsTournamentItem) {
        const CascadeEventController& event = *GameState::Instance().CascadeEventController;
        if (!event.IsEventActive()) return std::nullopt;
        return event.GetEventSpriteFromResources("event_icon");
    }
    const TournamentController& tournament = *GameState::Instance().TournamentController;
    if (!tournament.IsEventRunning()) return std::nullopt;
    return tournament.GetEventSprite(TournamentEventCdnResourcesNames::EventWindowIcon);
}

void EventItemsAnimator::ShowEventItems(Engine::Vector3 startPos, int32_t amount) {
    const auto sprite = EventSprite();
    // Leaves before the direction is flipped, so a call without a running event does not use up a
    // turn.
    if (!sprite) return;
    Engine::Vector3 distance(EventItemFinalPositionX, EventItemFinalPositionY);
    // The halves add up to the amount even when it is odd: 5 gives 2 along the distance and 3 the
    // opposite way. The minus turns both X and Y around.
    if (amount >= 2) {
        ShowItem(*sprite, startPos, distance, amount / 2);
        ShowItem(*sprite, startPos, -distance, amount - amount / 2);
        return;
    }
    // Only X is mirrored for a single item, so it keeps its height. With a final X of 50 and the
    // flag false at first, items go to 50, -50, 50 and so on.
    if (EventItemLeftDirection) distance.X = -distance.X;
    EventItemLeftDirection = !EventItemLeftDirection;
    ShowItem(*sprite, startPos, distance, amount);
}

void EventItemsAnimator::ShowItem(const Engine::Asset<Engine::Sprite>& sprite, Engine::Vector3 startPos,
                                  Engine::Vector3 distance, int32_t amount) {
    const Engine::Ref<Engine::Image> image = Launch(
        EventItemTemplate, startPos,
        {distance, MovingEase, EventItemAppearanceTime, EventItemMovingTime, EventItemDisappearanceTime});
    // Set at each launch, since a reused copy still has the sprite of its last flight.
    image->Sprite = sprite;
    const auto text = image->Owner().GetComponent<EventItemText>();
    if (!text) return;
    // The text is prepared even when the amount is not to be shown; only the amount itself depends
    // on ShowAmountText.
    text->Init();
    if (ShowAmountText) text->SetupText(Runtime::Format("+{0}", amount));
}

}  // namespace Rerorod
