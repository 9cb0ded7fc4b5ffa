/*
 * Lifts and squashes a pivot along Y in three equal steps and brings it back to rest. The rest
 * height and scale are read once, at the start or on the first Play, and every hop is built from
 * them. Play then starts the linked effects too.
 */
#include "game/common_ui/views/ItemPunchEffect.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"

namespace Rerorod {

DESCRIBE(ItemPunchEffect, "Rerorod.Common.ItemPunchEffect") {
    type.base<Engine::Component>();
    type.member("Duration", &ItemPunchEffect::Duration);
    type.member("TargetPivot", &ItemPunchEffect::TargetPivot);
    type.member("OtherEffects", &ItemPunchEffect::OtherEffects);
}

void ItemPunchEffect::Setup() {
    // Only the first reading counts: taken in the middle of a hop, a raised pivot would pass for
    // one at rest.
    if (_isSetup || !TargetPivot) return;
    _defaultYPosition = TargetPivot->Transform.GetPosition().Y;
    _defaultYScale = TargetPivot->Transform.LocalScale.Y;
    _isSetup = true;
}

void ItemPunchEffect::Play() {
    Setup();
    if (!TargetPivot) return;
    using enum Engine::Coordinate;
    const float step = Duration / 3;
    const auto move = [&](float y) { return Engine::MoveTo(*TargetPivot, Y, y, step); };
    const auto scale = [&](float share) {
        return Engine::ScaleTo(*TargetPivot, Y, _defaultYScale * share, step);
    };
    _seq = TweenHelper::ReplaceSequence(this, _seq);
    // With a rest height of 100 and the default Duration it rises to 130 in 0.2 s, falls back to
    // 100 while it shrinks to 0.95, and regains its scale in the last 0.2 s.
    _seq.Append(move(_defaultYPosition + 30))
        .Join(scale(1.02f))
        .Append(move(_defaultYPosition))
        .Join(scale(0.95f))
        .Append(scale(1));
    for (const Engine::Ref<ItemPunchEffect>& other : OtherEffects) other->Play();
}

void ItemPunchEffect::OnDestroy() {
    TweenHelper::ResetSequence(_seq);
}

}  // namespace Rerorod
