#include "engine/net/HttpRequest.h"

#include <algorithm>
#include <cctype>

#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Engine {

DESCRIBE_ENUM(HttpMethod, "Engine.HttpMethod", Get, Head, Post, Put)

void HttpHeaders::Set(const std::string& name, std::string value) {
    const auto breaksName = [](unsigned char c) { return c <= ' ' || c == ':' || c == 127; };
    const auto breaksValue = [](unsigned char c) { return (c < ' ' && c != '\t') || c == 127; };
    if (name.empty() || std::ranges::any_of(name, breaksName) || std::ranges::any_of(value, breaksValue)) {
        throw Runtime::ArgumentException("'" + name + "' is no valid header");
    }
    for (auto& line : _lines) {
        if (!Runtime::EqualsIgnoreCase(line.Key, name)) continue;
        line.Value = std::move(value);
        return;
    }
    _lines.Add(name, std::move(value));
}

const std::string& HttpHeaders::Get(std::string_view name) const {
    static const std::string missing;
    for (const auto& line : _lines) {
        if (Runtime::EqualsIgnoreCase(line.Key, name)) return line.Value;
    }
    return missing;
}

std::string EscapeUrl(std::string_view text) {
    constexpr std::string_view digits = "0123456789ABCDEF", marks = "-._~";
    std::string escaped;
    for (const unsigned char c : text) {
        if (std::isalnum(c) || marks.find(static_cast<char>(c)) != marks.npos)
            escaped += static_cast<char>(c);
        else
            escaped += {'%', digits[c / 16], digits[c % 16]};
    }
    return escaped;
}

}  // namespace Engine
