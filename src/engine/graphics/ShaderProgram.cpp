#include "engine/graphics/ShaderProgram.h"

#include <GLES3/gl3.h>

#include <string_view>

#include "runtime/Exception.h"

namespace Engine {

namespace {

std::string Head(bool isPlain = false) {
    return std::string("#version ") + (ShaderProgram::IsSoftware() ? "320" : "300") +
           " es\nprecision highp float;\n" + (isPlain ? "#define PLAIN\n" : "");
}

// The numbers of a material, in the order that Material.cpp gives them, and what all materials do at the end.
const std::string Look = R"(
uniform vec4 Values[9];
in vec2 Uv;
in vec4 Tint;  // premultiplied, like every colour from here on
out vec4 Result;

vec4 Premultiply(vec4 color) { return vec4(color.rgb * color.a, color.a); }

void Finish(vec4 color) {
#ifdef PLAIN
    Result = color;
#else
    vec4 added = Values[1];
    float gray = Values[2].x, glow = Values[2].y;
    color *= Premultiply(Values[0]);
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), gray);
    color.rgb += added.rgb * added.a * color.a;
    Result = vec4(color.rgb, color.a * (1.0 - glow));
#endif
}
)";

// On graphics cards only constants choose a texture for sure. In software, each choice between constants
// would look all of them up for every pixel.
std::string Sampling(int textureCount) {
    const std::string count = std::to_string(textureCount);
    const char* slot = textureCount == 1 ? "const int Slot = 0;\n" : "flat in int Slot;\n";
    std::string source = "uniform sampler2D Textures[" + count + "];\n" + slot + "vec4 Sample(vec2 uv) {\n";
    if (ShaderProgram::IsSoftware()) return source + "    return texture(Textures[Slot], uv, Sharper);\n}\n";
    for (int i = 0; i + 1 < textureCount; ++i) {
        const std::string index = std::to_string(i);
        source += "    if (Slot == " + index + ") return texture(Textures[" + index + "], uv, Sharper);\n";
    }
    return source + "    return texture(Textures[" + std::to_string(textureCount - 1) +
           "], uv, Sharper);\n}\n";
}

unsigned Compile(GLenum kind, const std::string& source) {
    const unsigned shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    return shader;
}

}  // namespace

bool ShaderProgram::IsSoftware() {
    const auto* renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    int minorVersion = 0;
    glGetIntegerv(GL_MINOR_VERSION, &minorVersion);
    return minorVersion >= 2 && renderer && std::string_view(renderer).starts_with("llvmpipe");
}

ShaderProgram::ShaderProgram(const std::string& vertexSource, const std::string& fragmentSource)
    : _id(glCreateProgram()) {
    const unsigned shaders[] = {Compile(GL_VERTEX_SHADER, vertexSource),
                                Compile(GL_FRAGMENT_SHADER, fragmentSource)};
    for (unsigned shader : shaders) glAttachShader(_id, shader);
    glLinkProgram(_id);
    std::string report(2000, '\0');
    for (unsigned shader : shaders) {
        glGetShaderInfoLog(shader, 1000, nullptr, report.data() + std::string_view(report.c_str()).size());
        glDeleteShader(shader);
    }
    int isLinked = 0;
    glGetProgramiv(_id, GL_LINK_STATUS, &isLinked);
    if (isLinked) return;
    glDeleteProgram(_id);
    throw Runtime::InvalidOperationException("A shader does not compile: " + std::string(report.c_str()));
}

ShaderProgram::~ShaderProgram() {
    glDeleteProgram(_id);
}

int ShaderProgram::Uniform(const char* name) const {
    return glGetUniformLocation(_id, name);
}

std::string ShaderProgram::MeshVertex() {
    return Head() + R"(
layout(location = 0) in vec2 Position;  // in pixels
layout(location = 1) in vec2 TexCoord;
layout(location = 2) in vec4 Color;
layout(location = 3) in int TextureSlot;
uniform vec2 TargetSize;
out vec2 Uv;
out vec4 Tint;
flat out int Slot;

void main() {
    gl_Position = vec4(Position / TargetSize * 2.0 - 1.0, 0.0, 1.0);
    Uv = TexCoord;
    Tint = vec4(Color.rgb * Color.a, Color.a);
    Slot = TextureSlot;
}
)";
}

std::string ShaderProgram::SpriteFragment(int textureCount, bool isPlain) {
    // In software, asking for the sharper level costs a tenth of the frame.
    const char* sharper = IsSoftware() ? "const float Sharper = 0.0;\n" : "const float Sharper = -0.5;\n";
    return Head(isPlain) + sharper + Look + Sampling(textureCount) + R"(
void main() { Finish(Sample(Uv) * Tint); }
)";
}

std::string ShaderProgram::TextFragment(int textureCount, bool isPlain) {
    return Head(isPlain) + "const float Sharper = 0.0;\n" + Look + Sampling(textureCount) + R"(
uniform vec2 TextureSizes[)" +
           std::to_string(textureCount) + R"(];

// How much of the pixel lies inside the letter when its edge is moved outwards by `grow` spreads. The field ends
// after one spread: growing further would fill the letter's whole rectangle.
float Cover(float field, float grow, float softness, float pixel) {
    float edge = max(softness, pixel);
    return clamp((field * 2.0 - 1.0 + min(grow, 1.0 - 0.5 * edge)) / edge + 0.5, 0.0, 1.0);
}

void main() {
    float dilate = Values[4].x, softness = Values[4].y, spread = Values[4].z, hasOutline = Values[4].w;
    float outlineWidth = Values[6].x, outlineSoftness = Values[6].y;
    vec2 size = TextureSizes[Slot];
    vec2 texel = Uv * size;
    float pixel = sqrt(0.5 * (dot(dFdx(texel), dFdx(texel)) + dot(dFdy(texel), dFdy(texel)))) / spread;

    float field = Sample(Uv).r;
    float face = Cover(field, dilate, softness, pixel);
    vec4 color = Premultiply(Values[3]) * Tint * face;
    if (hasOutline > 0.0) {
        float outer = Cover(field, dilate + outlineWidth, outlineSoftness, pixel);
        color += Premultiply(Values[5]) * Tint.a * max(outer - face, 0.0);
    }
    if (Values[7].a > 0.0) {
        float shadow = Cover(Sample(Uv - Values[8].xy * spread / size).r, dilate + Values[6].z, Values[6].w, pixel);
        color += Premultiply(Values[7]) * Tint.a * shadow * (1.0 - color.a);
    }
    Finish(color);
}
)";
}

std::string ShaderProgram::HolesFragment() {
    return Head() + Look + R"(
uniform sampler2D Textures[4];
uniform vec4 Places[4];  // scale and offset
uniform vec4 Parts[4];   // where the picture lies in its texture; nothing without one

float Hole(int index, vec2 at, vec4 texel) {
    if (Places[index].xy == vec2(0.0) || at != clamp(at, 0.0, 1.0)) return 0.0;
    if (Parts[index].z > 0.0) return texel.a;
    vec2 outwards = abs(at * 2.0 - 1.0);
    float softness = Values[2].z, roundness = Values[2].w;
    float distance = mix(max(outwards.x, outwards.y), length(outwards), roundness);
    return 1.0 - smoothstep(1.0 - softness - 0.001, 1.0, distance);
}

void main() {
    float cover = 1.0;
    vec2 at[4], within[4];
    for (int i = 0; i < 4; ++i) {
        at[i] = Uv * Places[i].xy + Places[i].zw;
        within[i] = Parts[i].xy + clamp(at[i], 0.0, 1.0) * Parts[i].zw;
    }
    cover *= 1.0 - Hole(0, at[0], texture(Textures[0], within[0]));
    cover *= 1.0 - Hole(1, at[1], texture(Textures[1], within[1]));
    cover *= 1.0 - Hole(2, at[2], texture(Textures[2], within[2]));
    cover *= 1.0 - Hole(3, at[3], texture(Textures[3], within[3]));
    Finish(Tint * cover);
}
)";
}

std::string ShaderProgram::BlurVertex() {
    return Head() + R"(
out vec2 Uv;
void main() {
    Uv = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(Uv * 2.0 - 1.0, 0.0, 1.0);
}
)";
}

std::string ShaderProgram::BlurFragment() {
    return Head() + R"(
uniform sampler2D Sharp;
uniform sampler2D Source;
uniform vec2 Reach;
uniform float Strength;
uniform vec4 Tint;
uniform vec4 Additive;
in vec2 Uv;
out vec4 Result;

void main() {
    vec4 blurred = 0.25 * (texture(Source, Uv + Reach) + texture(Source, Uv - Reach) +
                           texture(Source, Uv + vec2(Reach.x, -Reach.y)) + texture(Source, Uv - vec2(Reach.x, -Reach.y)));
    vec4 color = mix(texture(Sharp, Uv), blurred, Strength);
    Result = vec4(color.rgb * Tint.rgb + Additive.rgb * Additive.a * color.a, color.a);
}
)";
}

}  // namespace Engine
