/*
 * Evaluates a piecewise cubic through sorted keys, and reads and writes it as text. Lines and
 * Parse fill in the slopes of keys given without any, so At knows one kind of key. Everything
 * rests on times that do not go back: At searches by halves, and Parse refuses text that breaks
 * the order.
 */
#include "engine/motion/Curve.h"

#include <algorithm>

#include "engine/assets/ContentNumbers.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Engine {

static const Runtime::ValueRegistration<Curve> curveRegistration("Engine.Curve");

// Two keys at one time give 0 instead of a division by zero.
static float Slope(const Curve::Key& from, const Curve::Key& to) {
    return to.Time > from.Time ? (to.Value - from.Value) / (to.Time - from.Time) : 0;
}

// Reads times and values, not slopes, so keys can be treated in any order. The first key keeps its
// In and the last its Out, which At does not use.
static void LeadStraight(std::vector<Curve::Key>& keys, size_t i) {
    if (i > 0) keys[i].In = Slope(keys[i - 1], keys[i]);
    if (i + 1 < keys.size()) keys[i].Out = Slope(keys[i], keys[i + 1]);
}

Curve Curve::Lines(const std::vector<std::pair<float, float>>& points) {
    std::vector<Key> keys;
    for (const auto& [time, value] : points) keys.push_back({time, value});
    for (size_t i = 0; i < keys.size(); ++i) LeadStraight(keys, i);
    return Curve(std::move(keys));
}

float Curve::At(float time) const {
    // Finds the first key later than the time. With keys "1 0; 1 5" the moment 1 already gives 5.
    // It also means that b lies truly after a below, so length is not 0.
    const auto next = std::upper_bound(_keys.begin(), _keys.end(), time,
                                       [](float time, const Key& key) { return time < key.Time; });
    if (next == _keys.begin()) return _keys.empty() ? 0 : next->Value;
    const Key& a = *(next - 1);
    if (next == _keys.end()) return a.Value;

    const Key& b = *next;
    const float length = b.Time - a.Time, s = (time - a.Time) / length, rest = 1 - s;
    // A cubic that meets both values and both slopes. From 0 at 0 to 10 at 2 with slopes of 5, the
    // moment 0.5 has s = 0.25 and gives 1.40625 + 1.09375 = 2.5, as on a straight line.
    return rest * rest * ((1 + 2 * s) * a.Value + s * length * a.Out) +
           s * s * ((3 - 2 * s) * b.Value - rest * length * b.In);
}

std::optional<Curve> Curve::Parse(std::string_view text) {
    std::vector<Key> keys;
    std::vector<size_t> straight;
    for (const std::string& part : Runtime::Split(text, ";", Runtime::EmptyParts::Skip)) {
        float numbers[4] = {};
        size_t count = 0;
        for (const std::string& word : Runtime::Split(Runtime::Trim(part), " ", Runtime::EmptyParts::Skip)) {
            const std::optional<float> number = ParseContentNumber(word);
            if (!number || count == 4) return {};
            numbers[count++] = *number;
        }
        if (count != 2 && count != 4) return {};
        if (!keys.empty() && numbers[0] < keys.back().Time) return {};
        if (count == 2) straight.push_back(keys.size());
        keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
    }
    // Waits until the keys are complete, as an outgoing slope needs the key that follows.
    for (size_t i : straight) LeadStraight(keys, i);
    return Curve(std::move(keys));
}

// Slopes are written out even where they were filled in: "0 0; 1 2" comes back as "0 0 0 2; 1 2 2
// 0".
std::string Curve::ToString() const {
    std::vector<std::string> parts;
    for (const Key& key : _keys) {
        parts.push_back(Runtime::Join(" ", {Runtime::NumberText(key.Time), Runtime::NumberText(key.Value),
                                            Runtime::NumberText(key.In), Runtime::NumberText(key.Out)}));
    }
    return Runtime::Join("; ", parts);
}

}  // namespace Engine
