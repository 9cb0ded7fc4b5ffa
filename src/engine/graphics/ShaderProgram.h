#pragma once

#include <string>

namespace Engine {

/// A program of the graphics driver, built from its two sources. The renderer's own sources are kept here
/// too.
class ShaderProgram {
public:
    /// Throws InvalidOperationException with the driver's words when it does not compile.
    ShaderProgram(const std::string& vertexSource, const std::string& fragmentSource);
    ShaderProgram(const ShaderProgram&) = delete;
    ~ShaderProgram();

    unsigned Id() const { return _id; }
    int Uniform(const char* name) const;

    /// Meshes, whose fragments choose among `textureCount` textures.
    static std::string MeshVertex();
    /// A plain one knows no tint, gray, glow or added colour.
    static std::string SpriteFragment(int textureCount, bool isPlain);
    static std::string TextFragment(int textureCount, bool isPlain);
    static std::string HolesFragment();
    /// A rectangle that fills the viewport.
    static std::string BlurVertex();
    static std::string BlurFragment();

    /// Whether the processor does the drawing, with a driver that knows shaders of version 3.20.
    static bool IsSoftware();

private:
    unsigned _id;
};

}  // namespace Engine
