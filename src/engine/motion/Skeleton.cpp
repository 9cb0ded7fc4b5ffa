/*
 * Plays animations on numbered tracks and turns their present times into places for bones and
 * parts. The setters put entries on a track, Advance moves their times and starts what waits in
 * the queue, and Pose or BonePlace work out the picture from those times on request, storing
 * nothing. Handlers are collected while the tracks are walked and run only afterwards. Place
 * builds each pose from the setup, track by track in rising number, and BonePlaces then chains the
 * bones from parent to child.
 */
#include "engine/motion/Skeleton.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Console.h"
#include "engine/tasks/Clock.h"

namespace Engine {

static constexpr double tolerance = 1e-5;  // of times that were added up frame by frame

void Skeleton::Entry::Seek(double time) {
    SetTime(std::clamp(time, 0.0, _length));
}

// Forgetting the reported rounds lets the next Advance report the new place: a looping entry of
// length 1 set to 2.5 has two rounds done and calls OnComplete once, not twice. NextBegins stays,
// so a jump forward also brings the queued entry nearer.
void Skeleton::Entry::SetTime(double time) {
    _time = time;
    _reported = 0;
}

// One that does not loop gives 0 or 1. A looping one of length 0.5 at time 1.2 gives 2. Length 0
// takes the first branch, which keeps it out of the division.
double Skeleton::Entry::RoundsDone() const {
    if (!_isLooping || _length <= 0) return _time + tolerance >= _length;
    return std::floor((_time + tolerance) / _length);
}

// A looping entry of length 1 at time 2.3 gives 3. One that does not loop and is already past its
// length gives its present time, so that what follows need not wait.
double Skeleton::Entry::NextEnd() const {
    return _isLooping ? (RoundsDone() + 1) * _length : std::max(_length, _time);
}

// A negative time, as during a delay, shows the beginning. A loop shows its very end when the time
// equals the length, and wraps only after that.
float Skeleton::Entry::ShownTime() const {
    const double time = std::max(_time, 0.0);
    if (!_isLooping || time <= _length) return static_cast<float>(std::min(time, _length));
    return static_cast<float>(std::fmod(time, std::max(_length, tolerance)));
}

Skeleton::Entry Skeleton::Make(std::string_view name, bool loop) const {
    Entry entry;
    entry._name = name;
    entry._isLooping = loop;
    // Advance compares this with the present frame and gives a current entry made in the same
    // frame no time yet.
    entry._frame = Clock::Get().FrameCount;
    entry._animation = _data ? _data->FindAnimation(name) : nullptr;
    entry._length = entry._animation ? static_cast<double>(entry._animation->Length) : 1;
    if (_data && !entry._animation) Console::Warning("The skeleton has no animation " + entry._name);
    return entry;
}

// On a fresh track the entry pushed into Previous has an empty name, by which Place knows that
// there is nothing to mix from. NextBegins is counted in the new entry's own time, so it must be
// worked out after the exchange.
void Skeleton::Start(Track& track, Entry entry) const {
    track.Previous = std::exchange(track.Current, std::move(entry));
    if (!track.Queue.empty()) track.NextBegins = track.Current.NextEnd() + track.Queue.front()._delay;
}

Skeleton::Entry& Skeleton::SetAnimation(std::string_view name, bool loop, int track) {
    Track& target = _tracks[track];
    target.Queue.clear();
    Start(target, Make(name, loop));
    // This refers to the track's slot, not to one animation: once a queued entry starts, the same
    // reference shows that one.
    return target.Current;
}

void Skeleton::AddAnimation(std::string_view name, bool loop, int track, double delay) {
    if (!_tracks.contains(track)) {
        // With nothing to wait for, the delay becomes a negative time: a delay of 0.5 starts at
        // -0.5 and holds the first picture until 0.
        SetAnimation(name, loop, track)._time = -delay;
        return;
    }
    Track& target = _tracks[track];
    // Only the first in the queue needs this here; for those behind it, Start does the sum when
    // their turn is next.
    if (target.Queue.empty()) target.NextBegins = target.Current.NextEnd() + delay;
    target.Queue.push_back(Make(name, loop));
    target.Queue.back()._delay = delay;
}

Skeleton::Entry* Skeleton::Current(int track) {
    // A lookup with [] would create the track, and AddAnimation would then take it for one in use.
    const auto found = _tracks.find(track);
    return found == _tracks.end() ? nullptr : &found->second.Current;
}

std::span<Skeleton::Entry> Skeleton::Queued(int track) {
    const auto found = _tracks.find(track);
    if (found == _tracks.end()) return {};
    return found->second.Queue;
}

void Skeleton::Advance(double seconds) {
    std::vector<std::function<void()>> completed;
    for (auto& [number, track] : _tracks) {
        const bool isNew = track.Current._frame == Clock::Get().FrameCount;
        Advance(track, isNew ? 0 : seconds * TimeScale, completed);
    }
    if (completed.empty()) return;
    // The handlers may set animations, wait anew, or end the skeleton.
    completed.push_back(std::exchange(_whenComplete, nullptr));
    for (const auto& handler : completed) {
        if (handler) handler();
    }
}

void Skeleton::Advance(Track& track, double seconds, std::vector<std::function<void()>>& completed) const {
    track.Previous._time += seconds * track.Previous.TimeScale;
    while (true) {
        Entry& entry = track.Current;
        const double scaled = seconds * entry.TimeScale;
        const bool ends = !track.Queue.empty() && entry._time + scaled + tolerance >= track.NextBegins;
        // After a jump past NextBegins the step is 0, never backwards.
        const double step = ends ? std::max(track.NextBegins - entry._time, 0.0) : scaled;
        entry._time += step;
        // The handler is copied before Start moves the entry away. An empty one is added too,
        // since it still tells the caller that something completed.
        if (entry.RoundsDone() > std::exchange(entry._reported, entry.RoundsDone()))
            completed.push_back(entry.OnComplete);
        if (!ends) return;
        // The step is in the entry's time and must be turned back into the track's: at a TimeScale
        // of 2, a step of 0.1 uses up 0.05 seconds.
        if (entry.TimeScale > 0) seconds = std::max(seconds - step / entry.TimeScale, 0.0);
        // Taken out before Start, which reads the front of the queue as the one after it.
        Entry next = std::move(track.Queue.front());
        track.Queue.erase(track.Queue.begin());
        Start(track, std::move(next));
    }
}

bool Skeleton::SetSkin(std::string_view name) {
    const SkeletonData::Skin* skin = _data ? _data->FindSkin(name) : nullptr;
    // An unknown name leaves the present skin on.
    if (!skin && !name.empty() && name != "default") return false;
    _skin = skin;
    return true;
}

// Counts from the setup and not from the value so far, so a higher track replaces what a lower one
// wrote: setup 10 and curve 5 give 15. A curve without keys leaves the lower track's value.
static void Move(float& value, const Curve& curve, float time, float setup) {
    if (!curve.Keys().empty()) value = setup + curve.At(time);
}
static void Scale(float& value, const Curve& curve, float time, float setup) {
    if (!curve.Keys().empty()) value = setup * curve.At(time);
}

// Needs data; both callers check for it first.
Skeleton::Placements Skeleton::Place() const {
    Placements placements;
    for (const SkeletonData::Bone& bone : _data->Bones) placements.Bones.push_back(bone.Setup);
    placements.Alphas.resize(_data->Parts.size(), 1);

    const auto show = [&](const Entry& entry, Placements& shown) {
        if (!entry._animation) return;
        const float time = entry.ShownTime();
        for (const SkeletonData::BoneCurves& curves : entry._animation->Bones) {
            const auto bone = static_cast<size_t>(curves.Bone);
            const SkeletonData::Placement& setup = _data->Bones[bone].Setup;
            SkeletonData::Placement& placement = shown.Bones[bone];
            Move(placement.Position.X, curves.X, time, setup.Position.X);
            Move(placement.Position.Y, curves.Y, time, setup.Position.Y);
            Move(placement.Rotation, curves.Rotation, time, setup.Rotation);
            Scale(placement.Scale.X, curves.ScaleX, time, setup.Scale.X);
            Scale(placement.Scale.Y, curves.ScaleY, time, setup.Scale.Y);
        }
        for (const SkeletonData::PartCurves& curves : entry._animation->Parts)
            Scale(shown.Alphas[static_cast<size_t>(curves.Part)], curves.Alpha, time, 1);
    };
    for (const auto& [number, track] : _tracks) {
        const double mix = static_cast<double>(_data->DefaultMix);
        // Once the mix time is over, or with nothing before it, the current entry stands alone.
        if (track.Previous._name.empty() || track.Current._time >= mix) {
            show(track.Current, placements);
            continue;
        }
        // Both pictures start from what the lower tracks left, so a bone that only the previous
        // entry moved glides back to that. With a mix of 0.2, a time of 0.05 gives a share of
        // 0.25.
        Placements before = placements;
        show(track.Previous, before);
        show(track.Current, placements);
        const auto share = static_cast<float>(std::max(track.Current._time, 0.0) / mix);
        for (size_t i = 0; i < placements.Bones.size(); ++i) {
            const SkeletonData::Placement &from = before.Bones[i], &to = placements.Bones[i];
            placements.Bones[i] = {Lerp(from.Position, to.Position, share),
                                   Lerp(from.Rotation, to.Rotation, share),
                                   Lerp(from.Scale, to.Scale, share)};
        }
        for (size_t i = 0; i < placements.Alphas.size(); ++i)
            placements.Alphas[i] = Lerp(before.Alphas[i], placements.Alphas[i], share);
    }
    return placements;
}

std::vector<Matrix> Skeleton::BonePlaces(const Placements& placements) const {
    const Matrix root = Matrix::Placement({}, 0, {FlipX ? -1.0f : 1.0f, 1});
    std::vector<Matrix> places;
    for (size_t i = 0; i < placements.Bones.size(); ++i) {
        const int parent = _data->Bones[i].Parent;
        // Relies on parents standing before their children in Bones, as the reader stores them.
        // The flip sits above the bones without a parent and so mirrors the whole skeleton.
        places.push_back((parent < 0 ? root : places[static_cast<size_t>(parent)]) *
                         placements.Bones[i].ToParent());
    }
    return places;
}

std::vector<Skeleton::PartPose> Skeleton::Pose() const {
    std::vector<PartPose> pose;
    if (!_data) return pose;
    const Placements placements = Place();
    const std::vector<Matrix> bones = BonePlaces(placements);
    const auto spriteOf = [&](size_t part) -> const Sprite* {
        // A skin's entry wins even when its sprite is null, which hides the part.
        if (_skin) {
            for (const auto& [index, sprite] : _skin->Sprites) {
                if (static_cast<size_t>(index) == part) return sprite.get();
            }
        }
        return _data->Parts[part].Sprite.get();
    };
    for (size_t i = 0; i < _data->Parts.size(); ++i) {
        const SkeletonData::Part& part = _data->Parts[i];
        const Sprite* sprite = spriteOf(i);
        if (!sprite) continue;
        pose.push_back({&part, sprite, bones[static_cast<size_t>(part.Bone)] * part.Setup.ToParent(),
                        placements.Alphas[i]});
    }
    return pose;
}

Matrix Skeleton::BonePlace(std::string_view name) const {
    // Without data the loop ends at once and the call throws as for an unknown name. The whole
    // pose is worked out for one bone, so asking for many costs as much each time.
    for (size_t i = 0; _data && i < _data->Bones.size(); ++i) {
        if (_data->Bones[i].Name == name) return BonePlaces(Place())[i];
    }
    throw Runtime::ArgumentException("The skeleton has no bone " + std::string(name));
}

}  // namespace Engine
