#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// One of the named layers that decide, before any order, what lies in front: "Default", "Kitchen/Front",
/// "UI", "UI/Front", from back to front.
class SortingLayer {
public:
    SortingLayer() = default;
    /// An unknown name stands for "Default", and the console says so.
    SortingLayer(std::string_view name);
    SortingLayer(const char* name) : SortingLayer(std::string_view(name)) {}
    SortingLayer(const std::string& name) : SortingLayer(std::string_view(name)) {}
    static SortingLayer FromId(int id);
    static std::optional<SortingLayer> Parse(std::string_view name);
    static const std::vector<std::string>& Names();

    const std::string& Name() const { return Names().at(static_cast<size_t>(_id)); }
    const std::string& ToString() const { return Name(); }
    int Id() const { return _id; }
    auto operator<=>(const SortingLayer&) const = default;

private:
    int _id = 0;
};

/// Whatever has a place of its own in the order of drawing: canvases, and the sprites, texts, skeletons,
/// particles and meshes of the world. All of them are drawn in one sequence, by layer, then by order; equal
/// ones as they follow each other in the scene.
class Sortable {
public:
    virtual ~Sortable() = default;

    Engine::SortingLayer SortingLayer;
    int SortingOrder = 0;
};

}  // namespace Engine
