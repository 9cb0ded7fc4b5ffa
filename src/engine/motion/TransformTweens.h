#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/motion/Tween.h"

/// Tweens of a scene object's place, size and turn. They start from where the object is when they start, and
/// end with the object.
namespace Engine {

class SceneObject;

enum class Space : int32_t { World, Local, Anchored };
enum class Coordinate : int32_t { X, Y, Z };

Tween MoveTo(SceneObject& object, Vector3 end, double seconds, Space space = Space::World);
Tween MoveTo(SceneObject& object, Coordinate coordinate, float end, double seconds,
             Space space = Space::World);
/// By so much from where it is then.
Tween MoveBy(SceneObject& object, Vector3 distance, double seconds, Space space = Space::World);

Tween ScaleTo(SceneObject& object, Vector3 end, double seconds);
/// All axes alike.
Tween ScaleTo(SceneObject& object, float end, double seconds);
Tween ScaleTo(SceneObject& object, Coordinate coordinate, float end, double seconds);

Tween SizeTo(SceneObject& object, Vector2 end, double seconds);
Tween SizeTo(SceneObject& object, Coordinate coordinate, float end, double seconds);

/// Degrees, counter-clockwise.
enum class Turn : int32_t { Shortest, Full };
/// The shortest way turns by at most half a circle; the full way counts every circle.
Tween RotateTo(SceneObject& object, float degrees, double seconds, Turn turn = Turn::Shortest);
Tween RotateBy(SceneObject& object, float degrees, double seconds);

enum class PathKind : int32_t {
    Linear,
    CatmullRom,   // a smooth line through all points
    CubicBezier,  // three for each part: its end, the handle of its beginning, the handle of its end
};
/// From where the object is through all points, at an even speed. The handler hears the position in the list
/// of each point that is reached.
Tween MoveAlong(SceneObject& object, std::vector<Vector3> points, double seconds,
                PathKind kind = PathKind::CatmullRom, Space space = Space::World,
                std::function<void(int point)> onPoint = {});

/// A punch swings out by `Strength` and comes to rest where it began.
struct Punch {
    Vector3 Strength;
    int Vibrato = 10;       // swings in a second
    float Elasticity = 1;   // how far it swings back past the beginning: 0 not at all, 1 as far as out
    bool Snapping = false;  // to whole units
};
Tween PunchPosition(SceneObject& object, const Punch& punch, double seconds, Space space = Space::Local);
Tween PunchScale(SceneObject& object, const Punch& punch, double seconds);

/// A shake jumps about the beginning in changing directions and comes to rest there.
struct Shake {
    Vector3 Strength;
    int Vibrato = 10;       // jumps in a second
    float Randomness = 90;  // degrees by which directions stray: 0 shakes along one line
    bool FadeOut = true;    // gets weaker on the way
    bool Snapping = false;  // to whole units
};
Tween ShakePosition(SceneObject& object, const Shake& shake, double seconds, Space space = Space::Local);
Tween ShakeScale(SceneObject& object, const Shake& shake, double seconds);

}  // namespace Engine
