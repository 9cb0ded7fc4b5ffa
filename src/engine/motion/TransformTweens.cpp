/*
 * Builds tweens for a transform out of two pieces: a Property, which reads and writes one aspect
 * of it as a Vector3, and a function that runs when the tween starts. That function reads the
 * value of that moment and returns the step that sets the value for each share of the way. Plain
 * changes go through Change, MoveAlong walks a Path by distance, and punches and shakes go through
 * Swing, which passes from stop to stop around the starting value. The steps hold a reference to
 * the transform, so the object is given to NewTween as the target, whose end also ends the tween.
 */
#include "engine/motion/TransformTweens.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"

namespace Engine {

DESCRIBE_ENUM(PathKind, "Engine.PathKind", Linear, CatmullRom, CubicBezier)

namespace {

/// Something about an object that is read and written as up to three numbers.
struct Property {
    Vector3 (*Get)(const Transform& transform);
    void (*Set)(Transform& transform, Vector3 value);
};

constexpr Property worldPosition{[](const Transform& t) { return t.GetPosition(); },
                                 [](Transform& t, Vector3 v) { t.SetPosition(v); }};
constexpr Property localPosition{[](const Transform& t) { return t.GetLocalPosition(); },
                                 [](Transform& t, Vector3 v) { t.SetLocalPosition(v); }};
constexpr Property anchoredPosition{[](const Transform& t) { return Vector3(t.AnchoredPosition); },
                                    [](Transform& t, Vector3 v) { t.AnchoredPosition = v; }};
constexpr Property localScale{[](const Transform& t) { return t.LocalScale; },
                              [](Transform& t, Vector3 v) { t.LocalScale = v; }};
constexpr Property size{[](const Transform& t) { return Vector3(t.GetSize()); },
                        [](Transform& t, Vector3 v) { t.SetSize(v); }};
// The angle travels in X alone; the other numbers are 0 on reading and ignored on writing.
constexpr Property rotation{[](const Transform& t) { return Vector3(t.Rotation, 0); },
                            [](Transform& t, Vector3 v) { t.Rotation = v.X; }};

Property Position(Space space) {
    return space == Space::World ? worldPosition : space == Space::Local ? localPosition : anchoredPosition;
}

// Indexed by the value of Coordinate, so the order must stay the same as in that enum.
constexpr float Vector3::* axes[] = {&Vector3::X, &Vector3::Y, &Vector3::Z};

/// On its way along one axis, the object is free to move along the others.
Tween Change(SceneObject& object, Property property, double seconds, std::function<Vector3(Vector3 from)> end,
             std::optional<Coordinate> only = {}) {
    // The outer function runs at the start of the tween, not when it is made, so `end` gets the
    // value the object has by then. A MoveBy that waits behind another move therefore counts from
    // where that move left the object.
    return NewTween(&object, seconds, [&transform = object.Transform, property, end, only]() -> TweenStep {
        const Vector3 from = property.Get(transform), to = end(from);
        return [=, &transform](float share) {
            Vector3 value = Lerp(from, to, share);
            if (only) {
                const auto axis = axes[static_cast<size_t>(*only)];
                const float moved = value.*axis;
                // The other axes are read afresh in each step, so tweens of X and of Y can run
                // side by side. If X goes from 1 to 5 and something else has set Y to 9, half way
                // writes X 3 and keeps Y 9.
                value = property.Get(transform);
                value.*axis = moved;
            }
            property.Set(transform, value);
        };
    });
}

Tween ChangeTo(SceneObject& object, Property property, Vector3 end, double seconds) {
    return Change(object, property, seconds, [end](Vector3) { return end; });
}

Tween ChangeOne(SceneObject& object, Property property, Coordinate coordinate, float end, double seconds) {
    // The end fills all three numbers because the axis is picked later; Change uses just the
    // chosen one.
    return Change(object, property, seconds, [end](Vector3) { return Vector3(end, end, end); }, coordinate);
}

}  // namespace

Tween MoveTo(SceneObject& object, Vector3 end, double seconds, Space space) {
    return ChangeTo(object, Position(space), end, seconds);
}
Tween MoveTo(SceneObject& object, Coordinate coordinate, float end, double seconds, Space space) {
    return ChangeOne(object, Position(space), coordinate, end, seconds);
}
Tween MoveBy(SceneObject& object, Vector3 distance, double seconds, Space space) {
    return Change(object, Position(space), seconds, [distance](Vector3 from) { return from + distance; });
}

Tween ScaleTo(SceneObject& object, Vector3 end, double seconds) {
    return ChangeTo(object, localScale, end, seconds);
}
Tween ScaleTo(SceneObject& object, float end, double seconds) {
    return ChangeTo(object, localScale, {end, end, end}, seconds);
}
Tween ScaleTo(SceneObject& object, Coordinate coordinate, float end, double seconds) {
    return ChangeOne(object, localScale, coordinate, end, seconds);
}

Tween SizeTo(SceneObject& object, Vector2 end, double seconds) {
    return ChangeTo(object, size, end, seconds);
}
Tween SizeTo(SceneObject& object, Coordinate coordinate, float end, double seconds) {
    return ChangeOne(object, size, coordinate, end, seconds);
}

Tween RotateTo(SceneObject& object, float degrees, double seconds, Turn turn) {
    return Change(object, rotation, seconds, [=](Vector3 from) {
        // The remainder lies between -180 and 180 and is added to the starting angle. From 350 to
        // 10 the difference is -340, the remainder 20, and the tween ends at 370 instead of
        // running back through 340 degrees. Turn::Full goes to the given number as it is.
        return Vector3(turn == Turn::Full ? degrees : from.X + std::remainder(degrees - from.X, 360.0f), 0);
    });
}
Tween RotateBy(SceneObject& object, float degrees, double seconds) {
    return Change(object, rotation, seconds, [=](Vector3 from) { return from + Vector3(degrees, 0); });
}

namespace {

/// A line of many short pieces, walked by distance.
class Path {
public:
    // Stations are the places the line must pass: the start, then each point, or for CubicBezier
    // the first of each group of three. `_line` and `_walked` begin with one entry each and grow
    // together in Add, so an index means the same point in both.
    Path(Vector3 start, const std::vector<Vector3>& points, PathKind kind) : _line{start}, _walked{0} {
        std::vector<Vector3> stations{start};
        const size_t step = kind == PathKind::CubicBezier ? 3 : 1;
        // A list that begins with the object's own place would bend the line there.
        const bool startsHere = step == 1 && !points.empty() && points[0] == start;
        // The point is dropped as a station but still counts as reached at distance 0, which keeps
        // the numbers given to the handler in step with the list.
        if (startsHere) _reached.push_back(0);
        // An incomplete group at the end is left out: seven points of a CubicBezier give two
        // curves, ending at points 0 and 3.
        for (size_t i = startsHere; i + step <= points.size(); i += step) stations.push_back(points[i]);

        // The index is shifted by one, so that 0 can mean the place before the start. With
        // stations at 0 and 10, station(0) is -10 and station(3) is 20. It is called only from the
        // loop below, which runs only with two stations or more, so both neighbours exist.
        const auto station = [&](size_t i) {  // beyond the ends the line goes on as it came
            if (i == 0) return stations[0] * 2 - stations.at(1);
            return i <= stations.size() ? stations[i - 1]
                                        : stations.back() * 2 - stations[stations.size() - 2];
        };
        constexpr int pieces = 20;
        for (size_t i = 0; i + 1 < stations.size(); ++i) {
            const Vector3 from = stations[i], to = stations[i + 1];
            Vector3 leaving = from, arriving = to;  // the handles of the curve
            if (kind == PathKind::CatmullRom) {
                // A Catmull-Rom curve leaves a point with half the difference of its neighbours,
                // and a Bezier handle lies a third of that away, hence the sixth. For stations 0
                // and 10 the handles are 3.33 and 6.67, which gives an even straight line.
                leaving = from + (to - station(i)) / 6;
                arriving = to - (station(i + 3) - from) / 6;
            } else if (kind == PathKind::CubicBezier) {
                leaving = points[i * 3 + 1];
                arriving = points[i * 3 + 2];
            }
            // Stops one piece short of the end, because Add(to) below puts in the station itself,
            // free of rounding. A linear path skips the loop and gets a single piece.
            for (int piece = 1; kind != PathKind::Linear && piece < pieces; ++piece) {
                const float t = static_cast<float>(piece) / pieces, rest = 1 - t;
                Add(from * (rest * rest * rest) + leaving * (3 * rest * rest * t) +
                    arriving * (3 * rest * t * t) + to * (t * t * t));
            }
            Add(to);
            _reached.push_back(_walked.back());
        }
    }

    // With points at distances 0, 10 and 30, share 0.5 means distance 15, a quarter of the way
    // along the second piece. Shares below 0 or above 1 stay at the ends of the line.
    Vector3 At(float share) const {
        const float distance = share * _walked.back();
        const auto next = std::upper_bound(_walked.begin(), _walked.end(), distance);
        if (next == _walked.begin()) return _line.front();
        if (next == _walked.end()) return _line.back();
        const auto i = static_cast<size_t>(next - _walked.begin());
        // upper_bound gives the first point strictly farther than `distance`, and the one before
        // it is not farther, so the divisor is above zero even where points coincide.
        return Lerp(_line[i - 1], _line[i], (distance - _walked[i - 1]) / (_walked[i] - _walked[i - 1]));
    }

    /// How many of the points lie behind.
    int Reached(float share) const {
        // The small surplus lets a point count although rounding leaves the distance just short of
        // it, above all the last one.
        const float distance = share * _walked.back() + 1e-3f;
        return static_cast<int>(std::upper_bound(_reached.begin(), _reached.end(), distance) -
                                _reached.begin());
    }

private:
    void Add(Vector3 point) {
        // Must come before the point joins `_line`, since it measures from the last point there.
        _walked.push_back(_walked.back() + (point - _line.back()).Length());
        _line.push_back(point);
    }

    std::vector<Vector3> _line;
    std::vector<float> _walked;   // the way up to each point of the line
    std::vector<float> _reached;  // the way up to each given point
};

}  // namespace

Tween MoveAlong(SceneObject& object, std::vector<Vector3> points, double seconds, PathKind kind, Space space,
                std::function<void(int point)> onPoint) {
    const Property position = Position(space);
    return NewTween(&object, seconds,
                    [=, &transform = object.Transform, points = std::move(points)]() -> TweenStep {
                        // Built at the start of the tween, because the line begins where the
                        // object is then.
                        const Path path(position.Get(transform), points, kind);
                        return [=, &transform, reported = 0](float share) mutable {
                            position.Set(transform, path.At(share));
                            if (!onPoint) return;
                            // The position is set first, so the handler finds the object already
                            // moved. Points passed in one update are reported one by one in order,
                            // and `reported` never goes down, so a share that runs back repeats
                            // none.
                            for (const int reached = path.Reached(share); reported < reached;)
                                onPoint(reported++);
                        };
                    });
}

namespace {

/// From its place through the given distances from it, one in each equal part of the time.
Tween Swing(SceneObject& object, Property property, double seconds, bool snapping,
            std::function<std::vector<Vector3>()> makeStops) {
    const auto begin = [=, &transform = object.Transform]() -> TweenStep {
        // Home and stops are fixed once at the start; a shake draws its random directions here,
        // not in each step.
        return [=, &transform, home = property.Get(transform), stops = makeStops()](float share) {
            const float place = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(stops.size() - 1);
            // The cap keeps a next stop at the very end. With 11 stops, share 1 gives place 10,
            // but `last` stays 9 with the whole of that swing done; share 0.25 gives place 2.5,
            // half way from stop 2 to stop 3.
            const size_t last = std::min(static_cast<size_t>(place), stops.size() - 2);
            const float eased = Ease(Ease::OutQuad).At(place - static_cast<float>(last));
            Vector3 offset = Lerp(stops[last], stops[last + 1], eased);
            // Rounds the distance from home and not the place, so a home between whole units stays
            // there.
            if (snapping) offset = {std::round(offset.X), std::round(offset.Y), std::round(offset.Z)};
            property.Set(transform, home + offset);
        };
    };
    // Each swing has its own ease already; an even course overall keeps the swings equally long.
    return NewTween(&object, seconds, begin).SetEase(Ease::Linear);
}

size_t SwingCount(int vibrato, double seconds) {
    // At least two swings, so that there is a stop between the two at rest, even for a very short
    // time or a vibrato of 0. Fractions are cut off: 5.5 becomes 5.
    return static_cast<size_t>(std::clamp(vibrato * seconds, 2.0, 1000.0));
}

Tween PunchProperty(SceneObject& object, Property property, const Punch& punch, double seconds) {
    return Swing(object, property, seconds, punch.Snapping, [punch, seconds] {
        std::vector<Vector3> stops(SwingCount(punch.Vibrato, seconds) + 1);
        // The first and last stop are left at no offset. Five swings with Elasticity 1 give 0, 1,
        // -0.8, 0.6, -0.4 and 0 times the strength.
        for (size_t i = 1; i + 1 < stops.size(); ++i) {
            const float strength = 1 - static_cast<float>(i - 1) / static_cast<float>(stops.size() - 1);
            stops[i] = punch.Strength * (i % 2 == 1 ? strength : -strength * punch.Elasticity);
        }
        return stops;
    });
}

Tween ShakeProperty(SceneObject& object, Property property, const Shake& shake, double seconds) {
    return Swing(object, property, seconds, shake.Snapping, [shake, seconds] {
        std::vector<Vector3> stops(SwingCount(shake.Vibrato, seconds) + 1);
        for (size_t i = 1; i + 1 < stops.size(); ++i) {
            const float left = 1 - static_cast<float>(i - 1) / static_cast<float>(stops.size() - 1);
            // The sign changes sides at each stop, and the stray angle turns away from that side.
            // Without FadeOut the strength stays full until the last swing brings it to rest.
            const float strength = (i % 2 == 1 ? 1.0f : -1.0f) * (shake.FadeOut ? left : 1);
            const float stray = Runtime::Random::Shared().Range(-shake.Randomness, shake.Randomness);
            const Vector3 full = shake.Strength * strength;
            // The turn acts on X and Y only, so Z is passed on by hand.
            stops[i] = {Matrix::Placement({}, stray, {1, 1}).Apply(full), full.Z};
        }
        return stops;
    });
}

}  // namespace

Tween PunchPosition(SceneObject& object, const Punch& punch, double seconds, Space space) {
    return PunchProperty(object, Position(space), punch, seconds);
}
Tween PunchScale(SceneObject& object, const Punch& punch, double seconds) {
    return PunchProperty(object, localScale, punch, seconds);
}

Tween ShakePosition(SceneObject& object, const Shake& shake, double seconds, Space space) {
    return ShakeProperty(object, Position(space), shake, seconds);
}
Tween ShakeScale(SceneObject& object, const Shake& shake, double seconds) {
    return ShakeProperty(object, localScale, shake, seconds);
}

}  // namespace Engine
