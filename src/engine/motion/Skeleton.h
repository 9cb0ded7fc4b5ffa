#pragma once

#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Matrix.h"
#include "engine/motion/SkeletonData.h"

namespace Engine {

/// A skeleton that moves: the animations on its tracks, its skin, and the pose that comes of them. Where
/// several tracks move a bone, the highest has the last word; what none of them moves stands as it was set
/// up. It knows nothing of drawing, and goes on when its owner says so.
class Skeleton {
public:
    /// An animation on a track.
    class Entry {
    public:
        const std::string& Name() const { return _name; }
        /// Of one round.
        double Length() const { return _length; }
        /// Since it began, over all rounds.
        double Time() const { return _time; }
        /// To a moment of the first round, from 0 to its length. The end completes the animation.
        void Seek(double time);
        /// Also to a later round.
        void SetTime(double time);

        /// Of this one alone.
        double TimeScale = 1;
        /// Called each time that it completes.
        std::function<void()> OnComplete;

    private:
        friend class Skeleton;

        double RoundsDone() const;
        double NextEnd() const;
        float ShownTime() const;

        std::string _name;
        const SkeletonData::Animation* _animation = nullptr;  // null for an unknown name
        bool _isLooping = false;
        double _length = 0;
        double _time = 0;
        double _reported = 0;  // rounds
        double _delay = 0;     // of one that waits
        int64_t _frame = -1;   // in which it was set: time stands still inside a frame
    };

    /// Without data every animation is unknown.
    explicit Skeleton(std::shared_ptr<const SkeletonData> data) : _data(std::move(data)) {}
    const std::shared_ptr<const SkeletonData>& Data() const { return _data; }

    /// An unknown name is written to the console and counts as an animation of one second, so that nobody
    /// waits for its end in vain.
    Entry& SetAnimation(std::string_view name, bool loop, int track = 0);
    /// Begins after the last one on the track: when that, or its present round, is through, and then the
    /// delay.
    void AddAnimation(std::string_view name, bool loop, int track = 0, double delay = 0);
    void ClearTracks() { _tracks.clear(); }
    /// Null when nothing was set on the track.
    Entry* Current(int track = 0);
    /// Those that wait behind it, the next one first. The view holds until the track changes.
    std::span<Entry> Queued(int track = 0);

    /// Calls the handler once, when the next animation completes on any track; a looping one does so with
    /// every round. The handler takes the place of one that still waits.
    void WhenComplete(std::function<void()> handler) { _whenComplete = std::move(handler); }

    void Advance(double seconds);
    /// Of all tracks, on top of the owner's.
    double TimeScale = 1;

    /// False when there is no such skin. The empty name takes the skin off, and so does "default" unless a
    /// skin is called so.
    bool SetSkin(std::string_view name);
    std::string SkinName() const { return _skin ? _skin->Name : std::string(); }
    bool FlipX = false;

    /// A part as it is to be drawn.
    struct PartPose {
        const SkeletonData::Part* Part = nullptr;
        const Engine::Sprite* Sprite = nullptr;
        Matrix Place;  // to the skeleton's space, from the sprite's, whose pivot is the origin
        float Alpha = 1;
    };
    /// Those that show a sprite, from back to front.
    std::vector<PartPose> Pose() const;
    /// From the bone's space to the skeleton's. Throws an ArgumentException when there is no such bone.
    Matrix BonePlace(std::string_view name) const;

private:
    struct Track {
        Entry Current;
        Entry Previous;  // still seen while the current one is mixed in
        std::vector<Entry> Queue;
        double NextBegins = 0;  // in the current one's time
    };
    struct Placements {
        std::vector<SkeletonData::Placement> Bones;
        std::vector<float> Alphas;  // of the parts
    };

    Entry Make(std::string_view name, bool loop) const;
    void Start(Track& track, Entry entry) const;
    /// Adds the handlers of the animations that completed, set or not.
    void Advance(Track& track, double seconds, std::vector<std::function<void()>>& completed) const;
    Placements Place() const;
    std::vector<Matrix> BonePlaces(const Placements& placements) const;

    std::shared_ptr<const SkeletonData> _data;
    const SkeletonData::Skin* _skin = nullptr;
    std::map<int, Track> _tracks;
    std::function<void()> _whenComplete;
};

}  // namespace Engine
