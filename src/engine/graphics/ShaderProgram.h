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
    static std::string SpriteFragment(int textureCount);
    static std::string TextFragment(int textureCount);
    static std::string HolesFragment();
    /// A rectangle that fills the viewport.
    static std::string BlurVertex();
    static std::string BlurFragment();

private:
    unsigned _id;
};

}  // namespace Engine
