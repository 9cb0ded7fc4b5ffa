/*
 * Drives the skeleton of the SkeletonGraphic on its own object and passes on when an animation
 * starts or completes. The skeleton is looked up anew in each call, so it may be remade in
 * between. Calls that set something up go through ArmedSkeleton, which registers the completion
 * callback first; plain reads and seeks go through FindSkeleton or Entry. For a pause it remembers
 * the time scale that was in force before.
 */
#include "game/common_ui/BaseAnimationWrapper.h"

#include "game/basics/RerorodLogTag.h"
#include "ql/log/Log.h"

namespace Rerorod {

using Engine::Ref;
using Engine::Skeleton;

DESCRIBE(BaseAnimationWrapper, "Rerorod.Utils.ComponentWrappers.Skeletal.BaseAnimationWrapper") {
    type.base<Engine::Component>();
}

Skeleton* BaseAnimationWrapper::FindSkeleton() const {
    if (const auto animation = Animation()) return &animation->Skeleton();
    QL::Log::TraceError(RerorodLogTag::Gameplay, this, "AnimationState is null");
    return nullptr;
}

// The callback holds a Ref and tests it, so an animation that completes after this wrapper is gone
// fires nothing.
Skeleton* BaseAnimationWrapper::ArmedSkeleton() {
    Skeleton* skeleton = FindSkeleton();
    if (skeleton) {
        skeleton->WhenComplete([self = Ref(this)] {
            if (self) self->OnCompleteAnimation.Fire();
        });
    }
    return skeleton;
}

Skeleton::Entry* BaseAnimationWrapper::Entry(int32_t track) const {
    Skeleton* skeleton = FindSkeleton();
    return skeleton ? skeleton->Current(track) : nullptr;
}

void BaseAnimationWrapper::Initialize(bool overwrite) {
    if (const auto animation = Animation()) animation->Initialize(overwrite);
    // The skeleton may be a new one, which does not know the callback yet.
    ArmedSkeleton();
}

void BaseAnimationWrapper::SetupSkeletonData(const Engine::Asset<Engine::SkeletonData>& data) {
    const Ref<Engine::SkeletonGraphic> animation = Animation();
    // The same data again must not remake the skeleton, which would lose what is playing.
    if (animation && animation->Data == data) return;
    if (animation) animation->Data = data;
    Initialize(true);
}

void BaseAnimationWrapper::SetupAnimation(const std::string& name, bool loop, int32_t track) {
    if (Skeleton* skeleton = ArmedSkeleton()) skeleton->SetAnimation(name, loop, track);
}

void BaseAnimationWrapper::AddAnimation(const std::string& name, bool loop, int32_t track, float delay) {
    if (Skeleton* skeleton = ArmedSkeleton()) skeleton->AddAnimation(name, loop, track, delay);
}

void BaseAnimationWrapper::PlayAnimation(const std::string& name, bool loop, int32_t track) {
    // Without this test OnStartAnimation would fire although nothing plays.
    if (name.empty() || !FindSkeleton()) return;
    SetupAnimation(name, loop, track);
    RewindToStartFrame();
    // Comes last, so that listeners find the animation set and at its start.
    OnStartAnimation.Fire();
}

void BaseAnimationWrapper::PlayFirstAnimation(bool loop, int32_t track) {
    const Skeleton* skeleton = FindSkeleton();
    if (skeleton && skeleton->Data() && !skeleton->Data()->Animations.empty())
        PlayAnimation(skeleton->Data()->Animations.front().Name, loop, track);
}

void BaseAnimationWrapper::ClearTracks() {
    if (Skeleton* skeleton = FindSkeleton()) skeleton->ClearTracks();
}

void BaseAnimationWrapper::SetupSkin(const std::string& skin) {
    Skeleton* skeleton = ArmedSkeleton();
    // SetSkin is called only for a skin that is not worn already; when it returns false the name
    // is logged.
    if (skeleton && skeleton->SkinName() != skin && !skeleton->SetSkin(skin))
        QL::Log::TraceErrorFormat(RerorodLogTag::Gameplay, this, "There is no skin {0}", skin);
}

void BaseAnimationWrapper::SetupFlip(bool flipX) {
    if (Skeleton* skeleton = ArmedSkeleton()) skeleton->FlipX = flipX;
}

void BaseAnimationWrapper::RewindToStartFrame(int32_t track) {
    // Arms again before going back, so that the replayed animation reports its end too.
    ArmedSkeleton();
    RewindToTime(0, track);
}

void BaseAnimationWrapper::RewindToEndFrame(int32_t track) {
    if (Skeleton::Entry* entry = Entry(track)) entry->Seek(entry->Length());
}

void BaseAnimationWrapper::RewindToTime(float time, int32_t track) {
    if (Skeleton::Entry* entry = Entry(track)) entry->Seek(time);
}

float BaseAnimationWrapper::GetCurrentTime(int32_t track) const {
    const Skeleton::Entry* entry = Entry(track);
    // -1 cannot be mistaken for 0, the very start, which SetupPause asks for.
    return entry ? static_cast<float>(entry->Time()) : -1;
}

float BaseAnimationWrapper::GetMaxTime(int32_t track) const {
    const Skeleton::Entry* entry = Entry(track);
    return entry ? static_cast<float>(entry->Length()) : -1;
}

void BaseAnimationWrapper::SetupTimeScale(float scale) {
    // During a pause the remembered scale is replaced as well, or the end of the pause would bring
    // back the old one.
    if (_timeScaleBeforePause) _timeScaleBeforePause = scale;
    if (const auto animation = Animation()) animation->TimeScale = scale;
}

void BaseAnimationWrapper::SetupPause(bool pause) {
    const Ref<Engine::SkeletonGraphic> animation = Animation();
    if (!animation) return;
    if (pause) {
        // A second pause in a row must not remember the 0 of the first: with a scale of 1.5, two
        // pauses and one resume give 1.5 again.
        if (!_timeScaleBeforePause) _timeScaleBeforePause = animation->TimeScale;
        animation->TimeScale = 0;
    } else if (const auto timeScale = std::exchange(_timeScaleBeforePause, std::nullopt)) {
        animation->TimeScale = *timeScale;
        // An animation that was paused before its first moment passed starts only now. An empty
        // main track gives -1 and fires nothing.
        if (GetCurrentTime() == 0) OnStartAnimation.Fire();
    }
}

}  // namespace Rerorod
