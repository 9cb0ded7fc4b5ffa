/*
 * Turns a clip made of data into a running sequence. Play looks the clip up by name, binds its
 * tracks to live numbers in the scene, and appends one linear tween that shows the whole clip at a
 * given share of its length; events become callbacks on the same sequence. The bindings are made
 * when Play is called and then belong to the tween's function, so edits to the clip's tracks touch
 * the next Play, not the running one.
 */
#include "engine/motion/ClipPlayer.h"

#include <algorithm>
#include <array>
#include <cstring>

#include "engine/math/Color.h"
#include "engine/objects/Console.h"
#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(ClipTrack, "Engine.ClipTrack") {
    type.member("Object", &ClipTrack::Object);
    type.member("Member", &ClipTrack::Member);
    type.member("X", &ClipTrack::X);
    type.member("Y", &ClipTrack::Y);
    type.member("Z", &ClipTrack::Z);
    type.member("W", &ClipTrack::W);
}
DESCRIBE(ClipEvent, "Engine.ClipEvent") {
    type.member("Time", &ClipEvent::Time);
    type.member("Name", &ClipEvent::Name);
}
DESCRIBE(Clip, "Engine.Clip") {
    type.member("Name", &Clip::Name);
    type.member("Length", &Clip::Length);
    type.member("IsLooping", &Clip::IsLooping);
    type.member("Tracks", &Clip::Tracks);
    type.member("Events", &Clip::Events);
}
DESCRIBE(ClipPlayer, "Engine.ClipPlayer") {
    type.base<Component>();
    type.member("Clips", &ClipPlayer::Clips);
    type.member("PlayOnEnable", &ClipPlayer::PlayOnEnable);
    type.member("Speed", &ClipPlayer::Speed);
}

namespace {

/// A track that has found what it moves: up to four numbers, in the object's place or in a component's
/// member.
class MovedValue {
public:
    // Binds in two tries: first the four plain placement names, then "Type.Member". For
    // "Image.Color" the dot is at 5, so the type is "Image" and the member "Color". If several
    // components match, the last one is taken. Throws when nothing is found, so a finished value
    // has one to four numbers to move.
    MovedValue(const ClipTrack& track, const SceneObject& root)
        : _curves{track.X, track.Y, track.Z, track.W}, _object(root.Find(track.Object)) {
        if (!_object) throw Runtime::FormatException("there is no object " + track.Object);
        if (FindPlacement(track.Member)) return;

        // Without a dot this is the length of the text: the whole text is then the type, and the
        // member name is empty instead of starting past the end.
        const size_t dot = std::min(track.Member.find('.'), track.Member.size());
        for (const Ref<Component>& component : _object->GetComponents<Component>()) {
            const Runtime::TypeInfo* type = Runtime::TypeInfo::Find(typeid(*component));
            if (!type || type->ShortName() != track.Member.substr(0, dot)) continue;
            _component = component;
            _member = type->FindMember(track.Member.substr(std::min(dot + 1, track.Member.size())));
        }
        if (_member) _count = CountNumbers(*_member->Type().Id);
        if (_count == 0) throw Runtime::FormatException("nothing moves " + track.Member);
    }

    void Show(float time) const {
        // Comes before any use of _placement, which is a raw pointer into the object's own
        // Transform.
        if (!_object || (_member && !_component)) return;
        std::array<float, 4> numbers;
        const size_t size = _count * sizeof(float);
        // The present numbers are read first, because those without keys must be written back
        // unchanged.
        std::memcpy(numbers.data(), _member ? _member->Read(_component.Get()).get() : _placement, size);
        for (size_t i = 0; i < _count; ++i) {
            if (!_curves[i].Keys().empty()) numbers[i] = _curves[i].At(time);
        }
        if (_member)
            _member->Write(_component.Get(), numbers.data());
        else
            std::memcpy(_placement, numbers.data(), size);
    }

private:
    // The counts rely on X and Y lying side by side as floats, since Show copies them as one
    // block.
    bool FindPlacement(const std::string& name) {
        Transform& t = _object->Transform;
        const struct {
            const char* Name;
            float* Numbers;
            size_t Count;
        } placements[] = {{"position", &t.AnchoredPosition.X, 2},
                          {"size", &t.SizeDelta.X, 2},
                          {"scale", &t.LocalScale.X, 2},
                          {"rotation", &t.Rotation, 1}};
        for (const auto& placement : placements) {
            if (name != placement.Name) continue;
            _placement = placement.Numbers;
            _count = placement.Count;
        }
        return _placement != nullptr;
    }

    // The types here are copied as plain floats in Show. Another type gives 0, which the
    // constructor refuses.
    static size_t CountNumbers(const std::type_info& type) {
        return type == typeid(float)     ? 1
               : type == typeid(Vector2) ? 2
               : type == typeid(Vector3) ? 3
               : type == typeid(Color)   ? 4
                                         : 0;
    }

    std::array<Curve, 4> _curves;
    Ref<SceneObject> _object;
    Ref<Component> _component;
    const Runtime::MemberInfo* _member = nullptr;
    float* _placement = nullptr;
    size_t _count = 0;
};

}  // namespace

// A Length above 0 wins even over later keys. Otherwise the last key or event decides: keys up to
// 1.5 and an event at 2 give 2.
float Clip::FullLength() const {
    float length = Length;
    if (length > 0) return length;
    for (const ClipTrack& track : Tracks)
        length = std::max({length, track.X.End(), track.Y.End(), track.Z.End(), track.W.End()});
    for (const ClipEvent& event : Events) length = std::max(length, event.Time);
    return length;
}

// The first of several clips with one name is found. The pointer leads into Clips and is good
// until that vector changes.
const Clip* ClipPlayer::Find(const std::string& name) const {
    const auto found =
        std::find_if(Clips.begin(), Clips.end(), [&](const Clip& clip) { return clip.Name == name; });
    return found == Clips.end() ? nullptr : &*found;
}

Tween ClipPlayer::Play(const std::string& name) {
    Stop();
    _playing = NewSequence(this);
    const Clip* clip = Find(name);
    if (!clip) {
        Console::Warning(Owner().Path() + " has no clip " + name);
        return _playing;
    }

    std::vector<MovedValue> values;
    for (const ClipTrack& track : clip->Tracks) {
        try {
            values.emplace_back(track, Owner());
        } catch (const Runtime::FormatException& e) {
            // A track that cannot be bound is left out, and the others still play.
            Console::Warning("The clip " + name + " of " + Owner().Path() + ": " + e.Message());
        }
    }
    const float length = clip->FullLength();
    const auto show = [values = std::move(values), length](float share) {
        // A share of 0.25 in a clip of 2 seconds shows the moment 0.5.
        for (const MovedValue& value : values) value.Show(share * length);
    };
    _playing.SetLoops(clip->IsLooping ? -1 : 1).SetTimeScale(Speed);
    // Linear matters: keys are placed in seconds, and the default OutQuad would already show 0.75
    // of the clip at half its time.
    _playing.Append(NewTween(nullptr, length, [show] { return show; }).SetEase(Ease::Linear));
    for (const ClipEvent& event : clip->Events) {
        _playing.InsertCallback(event.Time, [this, name = event.Name] {
            // OnEvent is looked up when the event comes, so it may be set or changed after Play.
            if (OnEvent) OnEvent(name);
        });
    }
    return _playing;
}

void ClipPlayer::OnEnable() {
    if (!PlayOnEnable.empty()) Play(PlayOnEnable);
}

}  // namespace Engine
