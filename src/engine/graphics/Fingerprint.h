#pragma once

#include <cstdint>

#include "engine/graphics/Renderer.h"

namespace Engine {

/// Boils what would be drawn down to one number: two frames with the same number look the same. That costs a
/// small part of drawing them.
class Fingerprint final : public Renderer::Listener {
public:
    uint64_t Value() const { return _value; }

    void OnBegin(const Renderer::Pass& pass) override;
    void OnClip(const std::optional<Rect>& area) override;
    void OnDraw(const Mesh& mesh, const Matrix& place, Texture* texture, const Material& material,
                Color tint) override;
    void OnBlur(float strength, Color tint, Color additive) override;

    /// Plain values without gaps between their members.
    template <class... T>
    void Add(const T&... values) {
        (AddBytes(&values, sizeof values), ...);
    }

private:
    void AddBytes(const void* bytes, size_t count);
    void AddTexture(const Texture* texture);

    uint64_t _value = 0;
};

}  // namespace Engine
