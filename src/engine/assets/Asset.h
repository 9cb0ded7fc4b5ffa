#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// A picture, a font or a sound in the hands of a component. It is a shared pointer that a name can be
/// assigned to, in code and in templates:
///
///     image->Sprite = "icons/coin";
///
/// See Assets for where the name leads. An empty name stands for nothing.
template <class T>
class Asset : public std::shared_ptr<T> {
public:
    Asset() = default;
    Asset(std::nullptr_t) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Asset(std::shared_ptr<U> asset) : std::shared_ptr<T>(std::move(asset)) {}
    Asset(std::string_view name);
    Asset(const std::string& name) : Asset(std::string_view(name)) {}
    Asset(const char* name) : Asset(std::string_view(name)) {}

    static std::optional<Asset> Parse(std::string_view name) { return Asset(name); }
    /// The name; empty for what was not loaded by one.
    std::string ToString() const;
};

}  // namespace Engine
