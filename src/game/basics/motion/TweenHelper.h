#pragma once

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"

namespace Engine {
class AudioSource;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// How views run their animations, and some ready ones. A view keeps one sequence for each animation in a
/// field, replaces it when the animation starts anew, and resets it when the view is hidden:
///
///     _appearance = TweenHelper::ReplaceSequence(this, _appearance);
///     _appearance.Append(ScaleTo(Owner(), 1, 0.3));
struct TweenHelper {
    using Sequence = Engine::Sequence;
    using SceneObject = Engine::SceneObject;

    static Sequence CreateSequence(const Engine::Ref<Engine::Object>& owner);
    /// Ends a sequence or a single tween. Unless told otherwise, what it moves jumps to the end, and nobody
    /// is called.
    static void ResetSequence(const Sequence& sequence, bool complete = true, bool withCallbacks = false);
    static Sequence ReplaceSequence(const Engine::Ref<Engine::Object>& owner, const Sequence& previous,
                                    bool complete = true, bool withCallbacks = false);
    /// Ends every motion of the game where it stands.
    static void CheckSequences();

    /// Appends the item's flight to where the end is now, in a bow when there is something in the middle. On
    /// its way the item takes on the end's size.
    static void SendItemTo(const Sequence& sequence, SceneObject& item, const SceneObject& end,
                           const SceneObject* middle = nullptr, float speedScale = 1);
    /// The flight alone, at a time of the sequence.
    static void SendItemToInsert(const Sequence& sequence, SceneObject& item, const SceneObject& end,
                                 const SceneObject* middle, double time);
    /// The object rises, shakes, fades away and is hidden.
    static void DoRewardEffect(SceneObject& effect, float height);
    static Engine::Tween DoVolume(Engine::AudioSource& source, float endValue, double duration);

    // Moves to a distance from the target, which may move meanwhile: the object keeps up with it.
    static Engine::Tween DOMoveInTargetLocalSpace(SceneObject& moved, const Engine::Ref<SceneObject>& target,
                                                  Engine::Vector3 endOffset, double duration);
    static Engine::Tween DOMoveXInTargetLocalSpace(SceneObject& moved, const Engine::Ref<SceneObject>& target,
                                                   Engine::Vector3 endOffset, double duration);
    static Engine::Tween DOMoveYInTargetLocalSpace(SceneObject& moved, const Engine::Ref<SceneObject>& target,
                                                   Engine::Vector3 endOffset, double duration);
};

struct AnimationKitchenUtils {
    /// Food and places jump when they are touched. One that jumps already is left alone.
    static void PlayShakeAnim(Engine::Sequence& sequence, Engine::SceneObject& object);
};

}  // namespace Rerorod
