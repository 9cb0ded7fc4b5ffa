#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/motion/Curve.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Engine {

/// One moving value of a clip: a curve for each of its numbers. Numbers without a curve stay as they are.
struct ClipTrack {
    std::string Object;  // path below the player's object; empty for that itself
    std::string Member;  // "Transform.Rotation", "Image.Color": a component and its described member
    Curve X, Y, Z, W;    // of a colour: red, green, blue, opacity
};

struct ClipEvent {
    float Time = 0;
    std::string Name;
};

/// Values that change together, drawn by hand: what a template moves without code.
struct Clip {
    std::string Name;
    float Length = 0;  // 0: up to the last key
    bool IsLooping = false;
    std::vector<ClipTrack> Tracks;
    std::vector<ClipEvent> Events;

    float FullLength() const;
};

/// Plays the clips of its object, one at a time. A running clip is a tween: it can be awaited, paused, sped
/// up and completed like any other. It ends when the component is disabled.
class ClipPlayer : public Component {
public:
    std::vector<Clip> Clips;
    /// The clip that starts whenever the component is enabled.
    std::string PlayOnEnable;
    float Speed = 1;
    /// Hears the names of the clips' events.
    std::function<void(const std::string& name)> OnEvent;

    /// Stops the running clip where it stands and starts another. An unknown name is written to the console,
    /// and gives a tween that is complete with the next update.
    Tween Play(const std::string& name);
    void Stop() { _playing.Kill(); }
    const Clip* Find(const std::string& name) const;

    void OnEnable() override;
    void OnDisable() override { Stop(); }

private:
    Tween _playing;
};

}  // namespace Engine
