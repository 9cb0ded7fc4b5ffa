#include "engine/graphics/Material.h"

#include <algorithm>
#include <utility>

#include "runtime/Exception.h"

namespace Engine {

namespace {

struct Property {
    std::string_view Name;
    size_t Position;  // in Material::Values, as the shaders expect it
    size_t Count;
    float Default;
};

constexpr Property Properties[] = {
    {"_Color", 0, 4, 1},           {"_AdditiveColor", 4, 4, 0},    {"_Gray", 8, 1, 0},
    {"_Additive", 9, 1, 0},        {"_HoleSoftness", 10, 1, .15f}, {"_HoleRoundness", 11, 1, 1},
    {"_FaceColor", 12, 4, 1},      {"_FaceDilate", 16, 1, 0},      {"_FaceSoftness", 17, 1, 0},
    {"_Spread", 18, 1, 8},         {"OUTLINE_ON", 19, 1, 0},       {"_OutlineColor", 20, 4, 0},
    {"_OutlineWidth", 24, 1, 0},   {"_OutlineSoftness", 25, 1, 0}, {"_ShadowDilate", 26, 1, 0},
    {"_ShadowSoftness", 27, 1, 0}, {"_ShadowColor", 28, 4, 0},     {"_ShadowOffsetX", 32, 1, 0},
    {"_ShadowOffsetY", 33, 1, 0},
};
constexpr std::string_view TextureNames[] = {"_MainTex", "_Texture_1", "_Texture_2", "_Texture_3"};

size_t Find(std::string_view name, size_t count) {
    for (const Property& property : Properties) {
        if (property.Name == name && property.Count == count) return property.Position;
    }
    throw Runtime::ArgumentException("Materials have no " + std::string(count == 4 ? "colour " : "number ") +
                                     std::string(name));
}

}  // namespace

Material::Material(Engine::Shader shader) : _shader(shader) {
    for (const Property& property : Properties) {
        std::fill_n(_values.begin() + property.Position, property.Count, property.Default);
    }
    SetColor("_OutlineColor", Color::Black());
}

const Material& Material::Plain() {
    static const Material plain;
    return plain;
}

Color Material::GetColor(std::string_view name) const {
    const float* value = &_values[Find(name, 4)];
    return {value[0], value[1], value[2], value[3]};
}

void Material::SetColor(std::string_view name, Color value) {
    const float parts[] = {value.R, value.G, value.B, value.A};
    std::copy_n(parts, 4, _values.begin() + Find(name, 4));
}

float Material::GetFloat(std::string_view name) const {
    return _values[Find(name, 1)];
}
void Material::SetFloat(std::string_view name, float value) {
    _values[Find(name, 1)] = value;
}

const Material::TextureSlot& Material::GetTexture(std::string_view name) const {
    const auto found = std::ranges::find(TextureNames, name);
    if (found == std::end(TextureNames)) {
        throw Runtime::ArgumentException("Materials have no texture " + std::string(name));
    }
    return _textures[found - TextureNames];
}

Material::TextureSlot& Material::GetTexture(std::string_view name) {
    return const_cast<TextureSlot&>(std::as_const(*this).GetTexture(name));
}

bool Material::operator==(const Material& other) const {
    return _shader == other._shader && _values == other._values && _textures == other._textures;
}

}  // namespace Engine
