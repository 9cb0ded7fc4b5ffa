#include "engine/graphics/Fingerprint.h"

#include <string_view>

#include "engine/graphics/Texture.h"

namespace Engine {

void Fingerprint::OnBegin(const Renderer::Pass& pass) {
    AddTexture(pass.Target.get());
    Add(pass.ClearColor.has_value(), pass.ClearColor.value_or(Color()), pass.Viewport, pass.View);
}

void Fingerprint::OnClip(const std::optional<Rect>& area) {
    Add(area.has_value(), area.value_or(Rect()));
}

void Fingerprint::OnDraw(const Mesh& mesh, const Matrix& place, Texture* texture, const Material& material,
                         Color tint) {
    AddBytes(mesh.Vertices.data(), mesh.Vertices.size() * sizeof(Vertex));
    AddBytes(mesh.Indices.data(), mesh.Indices.size() * sizeof(uint16_t));
    AddTexture(texture);
    Add(place, tint, material.Shader(), material.AllValues());
    if (material.Shader() != Shader::Holes) return;
    for (const Material::TextureSlot& hole : material.Textures()) {
        AddTexture(hole.Texture.get());
        Add(hole.Scale, hole.Offset);
    }
}

void Fingerprint::OnBlur(float strength, Color tint, Color additive) {
    Add(strength, tint, additive);
}

void Fingerprint::AddBytes(const void* bytes, size_t count) {
    const size_t hash = std::hash<std::string_view>()({static_cast<const char*>(bytes), count});
    _value = (_value ^ _value >> 29) * 0x9E3779B97F4A7C15u + hash;
}

void Fingerprint::AddTexture(const Texture* texture) {
    Add(texture ? texture->Revision() : 0);
}

}  // namespace Engine
