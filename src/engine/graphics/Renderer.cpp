#include "engine/graphics/Renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <span>

#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/ShaderProgram.h"
#include "engine/graphics/Texture.h"
#include "runtime/Exception.h"

namespace Engine {

namespace {

constexpr int MaxTextures = 16;  // every driver offers as many
// A mesh looks for its like among this many calls before it.
constexpr int MaxLookBack = 16;
// A software driver compiles a program anew for each mix of textures, which takes several frames. So there
// each texture gets its own call, unless they take turns more often than this.
constexpr size_t MaxRunsApart = 100;
constexpr float LeastOpaquePixels = 200 * 200;

struct PixelVertex {
    Vector2 Position;
    Vector2 TexCoord;
    uint32_t Color;
    int32_t Slot;
};

struct PixelRect {
    int Left, Bottom, Right, Top;
    bool operator==(const PixelRect&) const = default;
};

/// The box around some points.
struct Bounds {
    Vector2 Min{INFINITY, INFINITY};
    Vector2 Max{-INFINITY, -INFINITY};

    void Add(Vector2 point) {
        Min = {std::min(Min.X, point.X), std::min(Min.Y, point.Y)};
        Max = {std::max(Max.X, point.X), std::max(Max.Y, point.Y)};
    }
    bool Overlaps(const Bounds& other) const {
        return Min.X < other.Max.X && other.Min.X < Max.X && Min.Y < other.Max.Y && other.Min.Y < Max.Y;
    }
};

float Cross(Vector2 a, Vector2 b) {
    return a.X * b.Y - a.Y * b.X;
}

std::string DriverText(GLenum fact) {
    const auto* text = reinterpret_cast<const char*>(glGetString(fact));
    return text ? text : "";
}

/// Part by part, of colours as vertices hold them.
uint32_t Multiply(uint32_t a, uint32_t b) {
    uint32_t product = 0;
    for (int shift : {0, 8, 16, 24})
        product |= ((a >> shift & 255) * (b >> shift & 255) + 127) / 255 << shift;
    return product;
}

/// How many pixels of the screen one pixel of the picture covers, by the first triangle that has a surface.
float Detail(const Mesh& mesh, const Matrix& toPixels, Vector2 size) {
    for (size_t i = 0; i + 2 < mesh.Indices.size(); i += 3) {
        const Vertex& a = mesh.Vertices[mesh.Indices[i]];
        const Vertex& b = mesh.Vertices[mesh.Indices[i + 1]];
        const Vertex& c = mesh.Vertices[mesh.Indices[i + 2]];
        const float source = Cross((b.TexCoord - a.TexCoord) * size, (c.TexCoord - a.TexCoord) * size);
        if (source == 0) continue;
        const float shown = Cross(toPixels.ApplyDirection(b.Position - a.Position),
                                  toPixels.ApplyDirection(c.Position - a.Position));
        return std::sqrt(std::abs(shown / source));
    }
    return 1;
}

/// Whether the material leaves the colours as they are.
bool IsPlain(const Material& material) {
    constexpr int colourValues = 10;
    const Material::Values& values = material.AllValues();
    return std::equal(values.begin(), values.begin() + colourValues, Material::Plain().AllValues().begin());
}

/// One call of the graphics driver.
struct Batch {
    /// Indices that follow each other and have one texture.
    struct Run {
        int Slot;
        size_t End;
    };

    Engine::Material Material;
    PixelRect Clip;
    bool IsOpaque = false;
    std::array<std::shared_ptr<DeviceTexture>, MaxTextures> Textures;
    int TextureCount = 0;
    Bounds Area;
    std::vector<uint32_t> Indices;
    std::vector<Run> Runs;

    void Add(const std::vector<uint16_t>& indices, uint32_t firstVertex, int slot) {
        for (const uint16_t index : indices) Indices.push_back(firstVertex + index);
        if (!Runs.empty() && Runs.back().Slot == slot) Runs.pop_back();
        Runs.push_back({slot, Indices.size()});
    }

    /// The slot of the texture, a new one when it has none; -1 when all are taken.
    int Slot(const std::shared_ptr<DeviceTexture>& texture) {
        const auto end = Textures.begin() + TextureCount;
        const auto found = std::find(Textures.begin(), end, texture);
        if (found == Textures.end()) return -1;
        if (found == end) {
            *found = texture;
            ++TextureCount;
        }
        return static_cast<int>(found - Textures.begin());
    }
};

struct MeshProgram {
    explicit MeshProgram(const std::string& fragment)
        : Program(ShaderProgram::MeshVertex(), fragment),
          TargetSize(Program.Uniform("TargetSize")),
          Values(Program.Uniform("Values")),
          TextureSizes(Program.Uniform("TextureSizes")),
          Places(Program.Uniform("Places")),
          Parts(Program.Uniform("Parts")) {
        glUseProgram(Program.Id());
        int units[MaxTextures];
        for (int i = 0; i < MaxTextures; ++i) units[i] = i;
        glUniform1iv(Program.Uniform("Textures"), MaxTextures, units);
    }

    ShaderProgram Program;
    int TargetSize, Values, TextureSizes, Places, Parts;
};

}  // namespace

struct Renderer::Implementation {
    using Textures = std::span<const std::shared_ptr<DeviceTexture>>;

    explicit Implementation(GraphicsDevice& device);
    ~Implementation();

    PixelRect ToPixels(const Rect& area) const;
    Batch& FindBatch(const Material& material, const std::shared_ptr<DeviceTexture>& texture,
                     const Bounds& area, bool isOpaque, int& slot);
    MeshProgram& ProgramFor(const Material& material, int textureCount);
    void BindTarget() const;
    void Bind(const Material& material, Textures textures);
    void DrawBatch(const Batch& batch, Counters& counted);
    void Flush(Counters& counted);
    void BlurStep(Texture* target, Texture& source, float reach);

    GraphicsDevice& Device;
    const bool IsSoftware = Device.CanDraw() && ShaderProgram::IsSoftware();
    bool IsOpen = false;
    Pass Current;
    Vector2 TargetSize;
    PixelRect Viewport{};
    PixelRect Clip{};

    std::vector<PixelVertex> Vertices;
    std::vector<Batch> Batches;  // the first BatchCount are in use; the others keep their memory
    int BatchCount = 0;

    std::shared_ptr<Texture> White;
    std::array<std::unique_ptr<MeshProgram>, 18> Programs;
    std::unique_ptr<ShaderProgram> BlurProgram;
    std::vector<std::shared_ptr<Texture>> BlurLevels;
    unsigned MeshLayout = 0, EmptyLayout = 0, VertexBuffer = 0, IndexBuffer = 0;
};

Renderer::Implementation::Implementation(GraphicsDevice& device) : Device(device) {
    if (!device.CanDraw()) return;
    Engine::Device::Shared().Graphics = {.Vendor = DriverText(GL_VENDOR),
                                         .Name = DriverText(GL_RENDERER),
                                         .Version = DriverText(GL_VERSION),
                                         .Api = "OpenGL ES 3"};
    White = std::make_shared<Texture>(1, 1, PixelFormat::Rgba, std::vector<uint8_t>(4, 255));
    glGenVertexArrays(1, &EmptyLayout);
    glGenVertexArrays(1, &MeshLayout);
    glBindVertexArray(MeshLayout);
    glGenBuffers(1, &VertexBuffer);
    glGenBuffers(1, &IndexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, VertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, IndexBuffer);
    const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    constexpr int size = sizeof(PixelVertex);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, size, at(offsetof(PixelVertex, Position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, size, at(offsetof(PixelVertex, TexCoord)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, at(offsetof(PixelVertex, Color)));
    glVertexAttribIPointer(3, 1, GL_INT, size, at(offsetof(PixelVertex, Slot)));
    for (unsigned attribute = 0; attribute < 4; ++attribute) glEnableVertexAttribArray(attribute);
}

Renderer::Implementation::~Implementation() {
    if (!Device.CanDraw()) return;
    const unsigned layouts[] = {MeshLayout, EmptyLayout}, buffers[] = {VertexBuffer, IndexBuffer};
    glDeleteVertexArrays(2, layouts);
    glDeleteBuffers(2, buffers);
}

PixelRect Renderer::Implementation::ToPixels(const Rect& area) const {
    Bounds box;
    for (Vector2 corner : {area.Min(), area.Max()}) box.Add(Current.View.Apply(corner));
    const auto round = [](float value, int low, int high) {
        return static_cast<int>(
            std::lround(std::clamp(value, static_cast<float>(low), static_cast<float>(high))));
    };
    return {round(box.Min.X, Viewport.Left, Viewport.Right), round(box.Min.Y, Viewport.Bottom, Viewport.Top),
            round(box.Max.X, Viewport.Left, Viewport.Right), round(box.Max.Y, Viewport.Bottom, Viewport.Top)};
}

Batch& Renderer::Implementation::FindBatch(const Material& material,
                                           const std::shared_ptr<DeviceTexture>& texture, const Bounds& area,
                                           bool isOpaque, int& slot) {
    for (int i = BatchCount - 1; i >= std::max(0, BatchCount - MaxLookBack); --i) {
        Batch& batch = Batches[i];
        if (batch.Clip == Clip && batch.IsOpaque == isOpaque && batch.Material == material) {
            slot = batch.Slot(texture);
            if (slot >= 0) return batch;
        }
        if (batch.Area.Overlaps(area)) break;
    }
    if (BatchCount == static_cast<int>(Batches.size())) Batches.emplace_back();
    Batch& batch = Batches[BatchCount++];
    batch.Material = material;
    batch.Clip = Clip;
    batch.IsOpaque = isOpaque;
    slot = batch.Slot(texture);
    return batch;
}

MeshProgram& Renderer::Implementation::ProgramFor(const Material& material, int textureCount) {
    // Fewer textures to choose from make a faster program.
    const int size = textureCount == 1 ? 0 : textureCount <= 4 ? 1 : 2;
    constexpr int counts[] = {1, 4, MaxTextures};
    const auto shader = material.Shader();
    const bool isPlain = IsPlain(material);
    std::unique_ptr<MeshProgram>& program = Programs[(static_cast<int>(shader) * 3 + size) * 2 + isPlain];
    if (!program) {
        program = std::make_unique<MeshProgram>(
            shader == Shader::Sprite ? ShaderProgram::SpriteFragment(counts[size], isPlain)
            : shader == Shader::Text ? ShaderProgram::TextFragment(counts[size], isPlain)
                                     : ShaderProgram::HolesFragment());
    }
    return *program;
}

void Renderer::Implementation::BindTarget() const {
    glBindFramebuffer(GL_FRAMEBUFFER, Current.Target ? Current.Target->Framebuffer() : Device.Framebuffer());
    glViewport(0, 0, static_cast<int>(TargetSize.X), static_cast<int>(TargetSize.Y));
}

void Renderer::Implementation::Bind(const Material& material, Textures textures) {
    auto count = static_cast<int>(textures.size());
    const MeshProgram& program = ProgramFor(material, count);
    glUseProgram(program.Program.Id());
    glUniform2f(program.TargetSize, TargetSize.X, TargetSize.Y);
    glUniform4fv(program.Values, Material::Values().size() / 4, material.AllValues().data());

    unsigned ids[MaxTextures];
    glActiveTexture(GL_TEXTURE0);
    if (material.Shader() == Shader::Holes) {
        Rect places[4], parts[4];
        count = 4;
        for (int i = 0; i < count; ++i) {
            const Material::TextureSlot& slot = material.Textures()[i];
            const DeviceTexture::Place& place = (slot.Texture ? slot.Texture : White)->Prepare();
            places[i] = {slot.Scale.X, slot.Scale.Y, slot.Offset.X, slot.Offset.Y};
            if (slot.Texture) parts[i] = place.Part;
            ids[i] = place.Texture->Id();
        }
        glUniform4fv(program.Places, 4, &places[0].X);
        glUniform4fv(program.Parts, 4, &parts[0].X);
    } else {
        Vector2 sizes[MaxTextures];
        for (int i = 0; i < count; ++i) {
            ids[i] = textures[i]->Id();
            sizes[i] = textures[i]->Size();
        }
        glUniform2fv(program.TextureSizes, count, &sizes[0].X);
    }
    for (int i = count - 1; i >= 0; --i) {
        glActiveTexture(GL_TEXTURE0 + i);
        glBindTexture(GL_TEXTURE_2D, ids[i]);
    }
}

void Renderer::Implementation::DrawBatch(const Batch& batch, Counters& counted) {
    const PixelRect& clip = batch.Clip;
    glScissor(clip.Left, clip.Bottom, clip.Right - clip.Left, clip.Top - clip.Bottom);
    batch.IsOpaque ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, batch.Indices.size() * sizeof(uint32_t), batch.Indices.data(),
                 GL_STREAM_DRAW);
    counted.Triangles += static_cast<int>(batch.Indices.size() / 3);

    size_t begin = 0;
    const auto drawUpTo = [&](size_t end, Textures textures) {
        Bind(batch.Material, textures);
        glDrawElements(GL_TRIANGLES, static_cast<int>(end - begin), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(begin * sizeof(uint32_t)));
        begin = end;
        ++counted.DrawCalls;
    };
    const Textures textures = Textures(batch.Textures).first(batch.TextureCount);
    if (!IsSoftware || batch.Runs.size() > MaxRunsApart) return drawUpTo(batch.Indices.size(), textures);
    for (const Batch::Run& run : batch.Runs) drawUpTo(run.End, textures.subspan(run.Slot, 1));
}

void Renderer::Implementation::Flush(Counters& counted) {
    if (BatchCount == 0) return;
    BindTarget();
    glBindVertexArray(MeshLayout);
    glBindBuffer(GL_ARRAY_BUFFER, VertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, Vertices.size() * sizeof(PixelVertex), Vertices.data(), GL_STREAM_DRAW);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
    for (int i = 0; i < BatchCount; ++i) {
        Batch& batch = Batches[i];
        DrawBatch(batch, counted);

        // What is not in use must not keep textures alive.
        batch.Material = Material::Plain();
        std::fill_n(batch.Textures.begin(), batch.TextureCount, nullptr);
        batch.TextureCount = 0;
        batch.Area = {};
        batch.Indices.clear();
        batch.Runs.clear();
    }
    BatchCount = 0;
    Vertices.clear();
}

// Draws the average of four points around each point of the source; without a target, on the pass's own.
void Renderer::Implementation::BlurStep(Texture* target, Texture& source, float reach) {
    glActiveTexture(GL_TEXTURE0);
    if (target) {
        glBindFramebuffer(GL_FRAMEBUFFER, target->Framebuffer());
        glViewport(0, 0, target->Width(), target->Height());
    } else {
        BindTarget();
        glViewport(Viewport.Left, Viewport.Bottom, Viewport.Right - Viewport.Left,
                   Viewport.Top - Viewport.Bottom);
    }
    const Vector2 size = source.Size();
    glUniform2f(BlurProgram->Uniform("Reach"), reach / size.X, reach / size.Y);
    glBindTexture(GL_TEXTURE_2D, source.Prepare().Texture->Id());
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

Renderer::Renderer(GraphicsDevice& device) : _implementation(std::make_unique<Implementation>(device)) {}
Renderer::~Renderer() = default;

void Renderer::WarmUp() {
    Material gray, text(Shader::Text), grayText(Shader::Text), holes(Shader::Holes);
    gray.SetFloat("_Gray", 1);
    grayText.SetFloat("_Gray", 1);
    constexpr int large = 300;  // too large for a page
    const auto picture = std::make_shared<Texture>(large, large, PixelFormat::Rgba,
                                                   std::vector<uint8_t>(large * large * 4, 255));
    const auto field = std::make_shared<Texture>(2, 2, PixelFormat::Single);
    const auto draw = [this](float side, const std::shared_ptr<Texture>& texture, const Material& material) {
        Mesh square;
        square.AddQuad({{0, 0}}, {{0, side}}, {{side, side}}, {{side, 0}});
        Draw(square, {}, texture, material);
    };

    Begin({.Viewport = {0, 0, large, large}});  // blurring copies all of it
    for (const std::shared_ptr<Texture>& texture : {_implementation->White, picture}) {
        draw(large, texture, Material::Plain());  // without blending
        draw(1, texture, Material::Plain());
        draw(1, texture, gray);
        holes.GetTexture("_MainTex").Texture = texture;
        draw(1, nullptr, holes);
    }
    draw(1, field, text);
    draw(1, field, grayText);
    Blur(1);
    End();
}

void Renderer::Begin(const Pass& pass) {
    if (Diverted) return Diverted->OnBegin(pass);
    Implementation& self = *_implementation;
    if (!self.Device.CanDraw()) return;
    End();  // what an exception left open
    self.IsOpen = true;
    self.Current = pass;
    self.TargetSize = pass.Target ? pass.Target->Size() : self.Device.Size();
    self.Viewport = {0, 0, static_cast<int>(self.TargetSize.X), static_cast<int>(self.TargetSize.Y)};
    if (pass.Viewport.Width > 0) {
        self.Current.View = {};
        self.Viewport = self.ToPixels(pass.Viewport);
        self.Current.View = pass.View;
    }
    self.Clip = self.Viewport;
    if (!pass.ClearColor) return;

    self.BindTarget();
    const PixelRect& area = self.Viewport;
    glEnable(GL_SCISSOR_TEST);
    glScissor(area.Left, area.Bottom, area.Right - area.Left, area.Top - area.Bottom);
    const Color color = *pass.ClearColor;
    glClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::SetClip(const std::optional<Rect>& area) {
    if (Diverted) return Diverted->OnClip(area);
    _implementation->Clip = area ? _implementation->ToPixels(*area) : _implementation->Viewport;
}

void Renderer::Draw(const Mesh& mesh, const Matrix& place, const std::shared_ptr<Texture>& texture,
                    const Material& material, Color tint) {
    if (Diverted) return Diverted->OnDraw(mesh, place, texture.get(), material, tint);
    Implementation& self = *_implementation;
    if (!self.Device.CanDraw() || mesh.IsEmpty() || tint.A <= 0) return;
    if (!self.IsOpen) throw Runtime::InvalidOperationException("Drawing needs a pass");

    const Matrix toPixels = self.Current.View * place;
    const auto first = static_cast<uint32_t>(self.Vertices.size());
    const uint32_t packedTint = tint.Packed();
    Bounds area;
    uint32_t commonBits = packedTint;
    for (const Vertex& vertex : mesh.Vertices) {
        const Vector2 position = toPixels.Apply(vertex.Position);
        area.Add(position);
        commonBits &= vertex.Color;
        self.Vertices.push_back({position, vertex.TexCoord, Multiply(vertex.Color, packedTint), 0});
    }
    const PixelRect& clip = self.Clip;
    const Bounds visible{{static_cast<float>(clip.Left), static_cast<float>(clip.Bottom)},
                         {static_cast<float>(clip.Right), static_cast<float>(clip.Top)}};
    if (!area.Overlaps(visible)) {
        self.Vertices.resize(first);
        return;
    }

    Texture& picture = texture ? *texture : *self.White;
    const DeviceTexture::Place& source =
        picture.Prepare(picture.IsScalable() ? Detail(mesh, toPixels, picture.Size()) : 1);
    // Not blending is worth a call of its own only for what is large.
    const Vector2 extent = area.Max - area.Min;
    const bool isOpaque = extent.X * extent.Y > LeastOpaquePixels && commonBits >> 24 == 255 &&
                          material.Shader() == Shader::Sprite && IsPlain(material) && picture.IsOpaque();
    int slot = 0;
    Batch& batch = self.FindBatch(material, source.Texture, area, isOpaque, slot);
    batch.Area.Add(area.Min);
    batch.Area.Add(area.Max);
    // Holes are placed in the coordinates of their cover.
    const Rect part = material.Shader() == Shader::Holes ? Rect{0, 0, 1, 1} : source.Part;
    for (size_t i = first; i < self.Vertices.size(); ++i) {
        PixelVertex& vertex = self.Vertices[i];
        vertex.TexCoord = part.Min() + vertex.TexCoord * part.Size();
        vertex.Slot = slot;
    }
    batch.Add(mesh.Indices, first, slot);
}

void Renderer::Blur(float strength, Color tint, Color additive) {
    if (Diverted) return Diverted->OnBlur(strength, tint, additive);
    Implementation& self = *_implementation;
    if (!self.Device.CanDraw()) return;
    if (!self.IsOpen) throw Runtime::InvalidOperationException("Blurring needs a pass");
    if (strength <= 0 && tint == Color::White() && additive.A <= 0) return;
    self.Flush(Counted);
    const PixelRect& area = self.Viewport;
    const int width = area.Right - area.Left, height = area.Top - area.Bottom;
    if (width <= 0 || height <= 0) return;

    // Each level halves the one before, down to some 60 pixels, so that the blur is as wide on every screen.
    const int count = std::clamp(static_cast<int>(std::log2(std::min(width, height) / 60.0f)), 1, 5);
    for (int i = static_cast<int>(self.BlurLevels.size()); i <= count; ++i) {
        self.BlurLevels.push_back(Texture::RenderTarget(1, 1));
    }
    const auto level = [&](int i) -> Texture& { return *self.BlurLevels[i]; };
    for (int i = 0; i <= count; ++i) {
        const int columns = std::max(width >> i, 1), rows = std::max(height >> i, 1);
        if (level(i).Width() != columns || level(i).Height() != rows) level(i).Resize(columns, rows);
    }

    const unsigned copy = level(0).Framebuffer();
    self.BindTarget();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, copy);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
    glBlitFramebuffer(area.Left, area.Bottom, area.Right, area.Top, 0, 0, width, height, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);

    if (!self.BlurProgram) {
        self.BlurProgram =
            std::make_unique<ShaderProgram>(ShaderProgram::BlurVertex(), ShaderProgram::BlurFragment());
    }
    const ShaderProgram& program = *self.BlurProgram;
    const auto look = [&](float share, Color multiplied, Color added) {
        glUniform1f(program.Uniform("Strength"), share);
        glUniform4f(program.Uniform("Tint"), multiplied.R, multiplied.G, multiplied.B, 1);
        glUniform4f(program.Uniform("Additive"), added.R, added.G, added.B, added.A);
    };
    glUseProgram(program.Id());
    glUniform1i(program.Uniform("Source"), 0);
    glUniform1i(program.Uniform("Sharp"), 1);
    glBindVertexArray(self.EmptyLayout);
    look(1, Color::White(), Color::Clear());
    for (int i = 1; i <= count; ++i) self.BlurStep(&level(i), level(i - 1), 1);
    for (int i = count; i > 1; --i) self.BlurStep(&level(i - 1), level(i), 0.5f);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, level(0).Prepare().Texture->Id());
    look(std::clamp(strength, 0.0f, 1.0f), tint, additive);
    self.BlurStep(nullptr, level(1), 0.5f);
    Counted.DrawCalls += 2 * count;
    Counted.Triangles += 4 * count;
}

void Renderer::End() {
    Implementation& self = *_implementation;
    if (!self.Device.CanDraw()) return;
    self.Flush(Counted);
    self.IsOpen = false;
    self.Current.Target = nullptr;
}

}  // namespace Engine
