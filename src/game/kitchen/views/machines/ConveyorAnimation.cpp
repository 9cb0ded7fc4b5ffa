/*
 * Moves food pieces between a pool and a belt as food is placed in and taken from ReadyPlaces.
 * Init hooks up the events and hides the pool; after that OnFoodPlaced takes a view from the front
 * of FoodViews, and OnPlaceEmptied returns the oldest one to its back. In between, OnFrame
 * advances the queue, and what MovePieces reports decides whether the belt runs. The machine's
 * start and stop events only set a flag, which OnFrame reads.
 */
#include "game/kitchen/views/machines/ConveyorAnimation.h"

#include "engine/tasks/Clock.h"
#include "game/basics/RerorodLogTag.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/places/PlaceGroup.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Exception.h"

namespace Rerorod {

DESCRIBE(ConveyorFood, "Rerorod.Kitchen.Views.ConveyorFood") {
    type.base<GameComponent>();
    type.member("AnimationWrapper", &ConveyorFood::AnimationWrapper);
}

DESCRIBE(ConveyorAnimation, "Rerorod.Kitchen.Views.ConveyorAnimation") {
    type.base<BaseLevelComponent>();
    type.member("ConveyorAnimationWrapper", &ConveyorAnimation::ConveyorAnimationWrapper);
    type.member("RerorodPlace", &ConveyorAnimation::RerorodPlace);
    type.member("ReadyPlaces", &ConveyorAnimation::ReadyPlaces);
    type.member("StartPoint", &ConveyorAnimation::StartPoint);
    type.member("EndPoint", &ConveyorAnimation::EndPoint);
    type.member("FoodViews", &ConveyorAnimation::FoodViews);
    type.member("FoodLayer", &ConveyorAnimation::FoodLayer);
    type.member("StartFoodOrder", &ConveyorAnimation::StartFoodOrder);
    type.member("ConveyorSpeedFactor", &ConveyorAnimation::ConveyorSpeedFactor);
    type.member("DistanceBetweenFoodOnEndPoint", &ConveyorAnimation::DistanceBetweenFoodOnEndPoint);
    type.member("ConveyorAnimationSpeedFactor", &ConveyorAnimation::ConveyorAnimationSpeedFactor);
}

void ConveyorAnimation::Init(LevelStarter&) {
    ReadyPlaces->OnFoodPlaced.Subscribe(this, {this, &ConveyorAnimation::OnFoodPlaced});
    ReadyPlaces->OnPlaceEmptied.Subscribe(this, {this, &ConveyorAnimation::OnPlaceEmptied});
    RerorodPlace->OnRerorodStarted.Subscribe(this, {this, &ConveyorAnimation::OnRerorodStarted});
    RerorodPlace->OnRerorodStopped.Subscribe(this, {this, &ConveyorAnimation::OnRerorodStopped});
    UpdateBelt(false);
    for (const auto& piece : FoodViews) piece->Hide();
}

void ConveyorAnimation::OnFrame() {
    // While the machine cooks, MovePieces is not even called, so the pieces stand still along with
    // the belt.
    UpdateBelt(!_isPauseByRerorod && MovePieces());
}

void ConveyorAnimation::OnFoodPlaced(FoodPlace*) {
    if (FoodViews.empty())
        return QL::Log::TraceError(RerorodLogTag::Behaviour, "Not enough food views for conveyor.");
    const Engine::Ref<ConveyorFood> added = _foodsOnConveyors.emplace_back(FoodViews.front());
    FoodViews.erase(FoodViews.begin());
    added->Owner().Transform.SetPosition(StartPoint->Transform.GetPosition());
    added->Show();
    int32_t order = StartFoodOrder;
    // Numbers the whole queue afresh, since removals at the front shift everyone's place: with
    // StartFoodOrder 5 the oldest piece gets 5, the next 6.
    for (const auto& piece : _foodsOnConveyors) piece->SetupSortingLayer(FoodLayer, order++);
}

void ConveyorAnimation::OnPlaceEmptied(FoodPlace*) {
    if (_foodsOnConveyors.empty()) throw Runtime::InvalidOperationException("No food is on the conveyor");
    // The view must be back in the pool before the pop, which drops the queue's own reference to
    // it.
    FoodViews.emplace_back(_foodsOnConveyors.front())->Hide();
    _foodsOnConveyors.pop_front();
}

bool ConveyorAnimation::MovePieces() {
    const Engine::Vector3 end = EndPoint->Transform.GetPosition();
    const float beltLength = (end - StartPoint->Transform.GetPosition()).Length();
    // A belt 10 long with a factor of 0.1 and a cooking time of 2 s gives a speed of 0.5, so a
    // frame of 0.02 s moves a piece by 0.01.
    const float step = beltLength * PerRerorodTime(ConveyorSpeedFactor) * Engine::Clock::Get().FrameTime;
    bool isMoving = false;
    float distanceFromEnd = 0;
    for (const auto& piece : _foodsOnConveyors) {
        const Engine::Vector3 position = piece->Owner().Transform.GetPosition();
        const Engine::Vector3 toEnd = end - position;
        // A piece right at the end has no direction, and dividing by its zero distance would spoil
        // the position.
        const Engine::Vector3 direction = position == end ? Engine::Vector3() : toEnd / toEnd.Length();
        // Each piece stops short of the end by the room of those before it: on a belt of 10 with a
        // share of 0.1, the slots lie 0, 1 and 2 from the end. This relies on the queue being
        // oldest first.
        const Engine::Vector3 toSlot = toEnd - direction * distanceFromEnd;
        const bool arrives = step >= toSlot.Length();
        // The last step is cut to what is left, so a piece lands on its slot and does not
        // overshoot.
        piece->Owner().Transform.SetPosition(position + (arrives ? toSlot : direction * step));
        isMoving |= !arrives;
        distanceFromEnd += beltLength * DistanceBetweenFoodOnEndPoint;
    }
    return isMoving;
}

void ConveyorAnimation::UpdateBelt(bool isMoving) {
    ConveyorAnimationWrapper->SetupTimeScale(PerRerorodTime(ConveyorAnimationSpeedFactor));
    ConveyorAnimationWrapper->SetupPause(!isMoving);
}

/// A machine that takes no time, or is not set up yet, counts as one that takes a second.
float ConveyorAnimation::PerRerorodTime(float amount) const {
    const float seconds = RerorodPlace->RerorodTime().Sec();
    return seconds > 0 ? amount / seconds : amount;
}

}  // namespace Rerorod
