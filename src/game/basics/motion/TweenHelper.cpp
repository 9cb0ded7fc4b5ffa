/*
 * Creates, ends and replaces the sequences that views keep in their fields, and builds some ready
 * animations from the engine's tweens. Views go through ReplaceSequence, which ends the old
 * sequence before it makes a new one, so that two do not move the same thing at once. The flights
 * append or insert tweens into a sequence that the caller supplies, while the reward effect makes
 * its own. The moves relative to a target share one helper that differs only by the axes it lets
 * through.
 */
#include "game/basics/motion/TweenHelper.h"

#include "engine/audio/AudioSource.h"
#include "engine/motion/Motions.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/World.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/Configs.h"

namespace Rerorod {

using namespace Engine;

Sequence TweenHelper::CreateSequence(const Ref<Object>& owner) {
    const Sequence sequence = NewSequence(owner);
    // The label costs a lookup and formatting, so it is built only when tween logs are on. The
    // owner is dereferenced here and must not be null.
    if (Configs::Current().EnableTweenLogs) {
        const Object& view = *owner;
        // A scene object is labelled with its own name, any other owner with the name of its
        // class.
        const auto* object = dynamic_cast<const SceneObject*>(&view);
        const std::string name = object ? object->Name : Runtime::ShortTypeName(typeid(view));
        sequence.SetId(Runtime::Format("'{0}' (from '{1}')", name, World::Get().ActiveScene().Name));
    }
    return sequence;
}

void TweenHelper::ResetSequence(const Sequence& sequence, bool complete, bool withCallbacks) {
    const Sequence ending = sequence;  // a callback may put a new one into the caller's field
    // Completing comes before killing, while the sequence can still bring what it moves to the
    // end. Without complete, everything stays where it is.
    if (complete) ending.Complete(withCallbacks);
    ending.Kill();
}

void TweenHelper::CheckSequences() {
    Motions::Get().KillAll();
}

// The caller has to store the result, since the previous sequence is over. By default its values
// have jumped to their end by then, so the new animation starts from a settled state.
Sequence TweenHelper::ReplaceSequence(const Ref<Object>& owner, const Sequence& previous, bool complete,
                                      bool withCallbacks) {
    ResetSequence(previous, complete, withCallbacks);
    return CreateSequence(owner);
}

static Tween Fly(SceneObject& item, const SceneObject& end, const SceneObject* middle, double seconds) {
    // The positions are read once, when the tween is built; if the end moves later, the flight
    // does not follow.
    const Vector3 target = end.Transform.GetPosition();
    return middle ? MoveAlong(item, {middle->Transform.GetPosition(), target}, seconds)
                  : MoveTo(item, target, seconds);
}

void TweenHelper::SendItemTo(const Sequence& sequence, SceneObject& item, const SceneObject& end,
                             const SceneObject* middle, float speedScale) {
    // The scale stretches the time: 1 gives half a second, 2 a full second.
    const double seconds = 0.5 * static_cast<double>(speedScale);
    sequence.Append(Fly(item, end, middle, seconds));
    // Joined to the flight and just as long, so size and place arrive together. Local scales are
    // matched, which gives equal sizes only under parents of equal scale.
    sequence.Join(ScaleTo(item, end.Transform.LocalScale, seconds).SetEase(Ease::OutElastic));
}

// Lasts half a second from the given time and leaves the item's size alone.
void TweenHelper::SendItemToInsert(const Sequence& sequence, SceneObject& item, const SceneObject& end,
                                   const SceneObject* middle, double time) {
    sequence.Insert(time, Fly(item, end, middle, 0.5));
}

void TweenHelper::DoRewardEffect(SceneObject& effect, float height) {
    // An earlier run leaves the object faded and hidden, so scale, opacity and visibility are set
    // back before it starts.
    effect.Transform.LocalScale = {1, 1, 1};
    const Ref<CanvasGroup> group = effect.GetComponent<CanvasGroup>();
    if (group) group->Alpha = 1;
    effect.SetActive(true);

    // The rise is not part of the sequence and runs beside it, over the same second as the shake.
    // It is relative to where the object stands.
    MoveBy(effect, {0, height}, 1, Space::Local);
    const Sequence sequence = CreateSequence(&effect);
    sequence.Append(ShakeScale(effect, {.Strength = {0.2f, 0.2f, 0.2f}}, 1));
    // The fade takes a second of its own after the shake, so the effect lasts 2 seconds. Without a
    // CanvasGroup there is no fade, and the object is hidden after 1.
    if (group) sequence.Append(TweenTo(*group, &CanvasGroup::Alpha, 0, 1));
    sequence.AppendCallback([&effect] { effect.SetActive(false); });
}

Tween TweenHelper::DoVolume(AudioSource& source, float endValue, double duration) {
    return TweenTo(source, &AudioSource::Volume, endValue, duration);
}

/// Only the given axes are moved.
static Tween MoveWith(const Ref<SceneObject>& target, SceneObject& moved, Vector3 endOffset, double duration,
                      Vector3 axes) {
    // What is animated is the distance from the target, not a position, and it is measured afresh
    // at each call.
    const auto offset = [&moved, target] {
        return moved.Transform.GetPosition() - target->Transform.GetPosition();
    };
    // Moves the object by what its distance lacks. With the target at x 10 and the object at 4 the
    // distance is -6; if -3 is wanted, the object moves by 3 to 7. A target that moves changes the
    // distance, and the next step makes up for it. An axis of 0 cancels the correction there.
    const auto place = [&moved, target, offset, axes](Vector3 wanted) {
        if (target) moved.Transform.SetPosition(moved.Transform.GetPosition() + (wanted - offset()) * axes);
    };
    return TweenTo<Vector3>(&moved, offset, place, endOffset, duration);
}

// The offset is a plain difference of positions, so the target's rotation and scale do not count.
Tween TweenHelper::DOMoveInTargetLocalSpace(SceneObject& moved, const Ref<SceneObject>& target,
                                            Vector3 endOffset, double duration) {
    return MoveWith(target, moved, endOffset, duration, {1, 1, 1});
}
// The y and z of the offset have no effect.
Tween TweenHelper::DOMoveXInTargetLocalSpace(SceneObject& moved, const Ref<SceneObject>& target,
                                             Vector3 endOffset, double duration) {
    return MoveWith(target, moved, endOffset, duration, {1, 0, 0});
}
// The x and z of the offset have no effect.
Tween TweenHelper::DOMoveYInTargetLocalSpace(SceneObject& moved, const Ref<SceneObject>& target,
                                             Vector3 endOffset, double duration) {
    return MoveWith(target, moved, endOffset, duration, {0, 1, 0});
}

// The sequence is the caller's field: it is tested, then overwritten with the new one.
void AnimationKitchenUtils::PlayShakeAnim(Sequence& sequence, SceneObject& object) {
    if (sequence.IsPlaying()) return;
    sequence = TweenHelper::ReplaceSequence(&object, sequence);
    // The strength is a tenth of the object's own scale, so large and small things jump alike:
    // scale 2 gives 0.2. It is read after the old sequence has been ended.
    sequence.Append(PunchScale(object, {.Strength = object.Transform.LocalScale * 0.1f, .Vibrato = 1}, 0.35));
}

}  // namespace Rerorod
