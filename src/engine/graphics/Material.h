#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>

#include "engine/math/Color.h"
#include "engine/math/Vector.h"

namespace Engine {

class Texture;

enum class Shader {
    Sprite,  // pictures and plain colours
    Text,    // letters from a distance field
    Holes,   // a cover with up to four holes
};

/// How a drawn thing looks beyond its texture and the colours of its corners: named values for one shader.
/// Objects copy the material they start from and change their copy; things whose materials have equal values
/// are still drawn together. An unknown name throws an ArgumentException.
///
///     all     _Color           tint, and the colour of a cover with holes                white
///             _AdditiveColor   added on top, by its opacity                              clear
///             _Gray            share of gray, 0 to 1                                     0
///             _Additive        1 adds light to what lies behind, 0 covers it             0
///     text    _FaceColor       multiplies the corner colours                             white
///             _FaceDilate      grows the letters, or shrinks them, -1 to 1               0
///             _FaceSoftness    width of a soft edge, 0 to 1                              0
///             OUTLINE_ON       keyword: without it there is no outline                   off
///             _OutlineColor, _OutlineWidth, _OutlineSoftness                             black, 0, 0
///             _ShadowColor, _ShadowDilate, _ShadowSoftness                               clear, 0, 0
///             _ShadowOffsetX, _ShadowOffsetY                                             0, 0
///             _Spread          texels from a letter's edge to where its field ends       8
///     holes   _HoleSoftness    share of a hole's radius over which it fades              0.15
///             _HoleRoundness   1 cuts ellipses, 0 rectangles, where no texture is set    1
///             _MainTex, _Texture_1, _Texture_2, _Texture_3: one hole each, open where the texture is opaque.
///             It is read at (texture coordinate of the cover) * scale + offset; scale (0, 0) makes no hole.
///
/// Widths and offsets of text are counted in spreads; a letter's rectangle must leave room for them.
class Material {
public:
    struct TextureSlot {
        std::shared_ptr<Engine::Texture> Texture;
        Vector2 Scale;
        Vector2 Offset;

        bool operator==(const TextureSlot&) const = default;
    };
    /// All values of a material, four numbers in a row, as the shaders read them.
    using Values = std::array<float, 36>;

    explicit Material(Engine::Shader shader = Engine::Shader::Sprite);
    /// Pictures as they are.
    static const Material& Plain();

    Color GetColor(std::string_view name) const;
    void SetColor(std::string_view name, Color value);
    float GetFloat(std::string_view name) const;
    void SetFloat(std::string_view name, float value);
    void SetKeyword(std::string_view name, bool isEnabled) { SetFloat(name, isEnabled ? 1 : 0); }
    const TextureSlot& GetTexture(std::string_view name) const;
    TextureSlot& GetTexture(std::string_view name);

    Engine::Shader Shader() const { return _shader; }
    const Values& AllValues() const { return _values; }
    const std::array<TextureSlot, 4>& Textures() const { return _textures; }
    /// The same look, whatever the names.
    bool operator==(const Material& other) const;

    /// As designers call it; it changes nothing.
    std::string Name;

private:
    Engine::Shader _shader;
    Values _values{};
    std::array<TextureSlot, 4> _textures;
};

}  // namespace Engine
