#include <algorithm>
#include <array>
#include <bit>

#include "engine/assets/ContentNumbers.h"
#include "engine/graphics/Sprite.h"
#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

// The engine's small values as templates write them: numbers with blanks or commas between, "12 24" or
// "(0.5, 0.5)". A single number stands for all.

namespace Engine {
namespace {

std::string_view NextWord(std::string_view& text) {
    constexpr std::string_view separators = " ,()\t\n";
    text.remove_prefix(std::min(text.find_first_not_of(separators), text.size()));
    const std::string_view word = text.substr(0, text.find_first_of(separators));
    text.remove_prefix(word.size());
    return word;
}

template <class Value>
using Numbers = std::array<float, sizeof(Value) / sizeof(float)>;

template <class Value>
std::optional<Value> ReadNumbers(std::string_view text) {
    Numbers<Value> numbers{};
    size_t count = 0;
    for (std::string_view word = NextWord(text); !word.empty(); word = NextWord(text)) {
        const std::optional<float> number = ParseContentNumber(word);
        if (!number || count == numbers.size()) return {};
        numbers[count++] = *number;
    }
    if (count == 1) numbers.fill(numbers[0]);
    if (count != 1 && count != numbers.size()) return {};
    return std::bit_cast<Value>(numbers);
}

template <class Value>
std::string WriteNumbers(const Value& value) {
    std::string text;
    for (float number : std::bit_cast<Numbers<Value>>(value)) {
        if (!text.empty()) text += ' ';
        text += Runtime::NumberText(number);
    }
    return text;
}

}  // namespace

static std::string ToText(const Borders& value) {
    return WriteNumbers(value);
}

}  // namespace Engine

namespace Runtime {

using namespace Engine;

template <>
std::optional<Vector2> ParseValue(std::string_view text) {
    return ReadNumbers<Vector2>(text);
}
template <>
std::optional<Rect> ParseValue(std::string_view text) {
    return ReadNumbers<Rect>(text);
}
template <>
std::optional<Borders> ParseValue(std::string_view text) {
    return ReadNumbers<Borders>(text);
}
/// "12 24" leaves Z at 0.
template <>
std::optional<Vector3> ParseValue(std::string_view text) {
    if (const auto numbers = ReadNumbers<std::array<float, 3>>(text))
        return Vector3((*numbers)[0], (*numbers)[1], (*numbers)[2]);
    const auto flat = ReadNumbers<Vector2>(text);
    return flat ? std::optional(Vector3(*flat)) : std::nullopt;
}
static const ValueRegistration<Vector2> vector2("Engine.Vector2");
static const ValueRegistration<Vector3> vector3("Engine.Vector3");
static const ValueRegistration<Rect> rect("Engine.Rect");
static const ValueRegistration<Borders> borders("Engine.Borders");
static const ValueRegistration<Color> color("Engine.Color");

}  // namespace Runtime
