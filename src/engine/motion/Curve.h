#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// A value over time, drawn through keys with tangents. Before the first key it stands at the first value,
/// after the last at the last; two keys at one time make it jump. As text a key is "time value" or "time
/// value in out", and keys are parted by ";": without tangents, straight lines lead to the neighbours.
class Curve {
public:
    struct Key {
        float Time = 0;
        float Value = 0;
        float In = 0;  // slopes before and after the key
        float Out = 0;

        bool operator==(const Key&) const = default;
    };

    /// Zero everywhere.
    Curve() = default;
    /// Keys in the order of their times.
    explicit Curve(std::vector<Key> keys) : _keys(std::move(keys)) {}
    /// Straight lines through the points.
    static Curve Lines(const std::vector<std::pair<float, float>>& points);
    static Curve Constant(float value) { return Curve({{0, value}}); }

    float At(float time) const;
    /// The time of the last key.
    float End() const { return _keys.empty() ? 0 : _keys.back().Time; }
    const std::vector<Key>& Keys() const { return _keys; }

    /// Nothing for a text that is no curve, or whose times go back.
    static std::optional<Curve> Parse(std::string_view text);
    std::string ToString() const;

private:
    std::vector<Key> _keys;
};

}  // namespace Engine
