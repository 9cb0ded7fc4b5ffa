#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/assets/Look.h"
#include "engine/bundles/Bundle.h"
#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/ShaderProgram.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Stage.h"
#include "game/core/context/OrvantaContext.h"

using namespace Engine;

namespace {

/// The entry scene on a phone's screen, without a display.
struct EntryScreen {
    EntryScreen() {
        Device::Shared().Profile.DataFolder = "/tmp/orvanta-bench";
        Resources::Shared().AddArchive(Archive::FromFile(ContentFolder() + "/app.zip"));
        QL::ProjectContextResolver::Use(Rerorod::OrvantaContext::CreateProjectContext());
        LoadLook();
        Templates().Build("Scenes/EntryPoint");
        World.Step();
    }
    void Draw() {
        ++Graphics->Exposures;
        Stage.Draw();
    }
    void Finish() const { Texture::ReadFramebuffer(Graphics->Framebuffer(), 1, 1); }

    std::unique_ptr<GraphicsDevice> Graphics = GraphicsDevice::OpenOffscreen(1080, 2340);
    Engine::World World;
    Engine::Stage Stage{World, *Graphics};
};

/// The same triangles with the least that a shader can do: one look into one texture.
class PlainQuads final : public Renderer::Listener {
public:
    void OnBegin(const Renderer::Pass& pass) override { _view = pass.View; }
    void OnClip(const std::optional<Rect>&) override {}
    void OnBlur(float, Color, Color) override {}
    void OnDraw(const Mesh& mesh, const Matrix& place, Texture* texture, const Material&, Color) override {
        if (!texture) return;
        const DeviceTexture::Place& source = texture->Prepare();
        if (_calls.empty() || _calls.back().Texture != source.Texture) _calls.push_back({source.Texture});
        for (const uint16_t index : mesh.Indices) {
            const Vertex& vertex = mesh.Vertices[index];
            const Vector2 pixel = (_view * place).Apply(vertex.Position);
            _calls.back().Corners.push_back({pixel.X / 540 - 1, pixel.Y / 1170 - 1});
            _calls.back().Corners.push_back(source.Part.Min() + vertex.TexCoord * source.Part.Size());
        }
    }

    void Draw() const {
        glUseProgram(_program.Id());
        glBindVertexArray(0);
        glBindBuffer(GL_ARRAY_BUFFER, 0);
        glEnableVertexAttribArray(0);
        glEnable(GL_BLEND);
        glClear(GL_COLOR_BUFFER_BIT);
        for (const Call& call : _calls) {
            glBindTexture(GL_TEXTURE_2D, call.Texture->Id());
            glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, 0, call.Corners.data());
            glDrawArrays(GL_TRIANGLES, 0, static_cast<int>(call.Corners.size() / 2));
        }
    }

private:
    struct Call {
        std::shared_ptr<DeviceTexture> Texture;
        std::vector<Vector2> Corners;  // position, then texture coordinate
    };

    const ShaderProgram _program{R"(#version 300 es
layout(location = 0) in vec4 Corner;
out vec2 Uv;
void main() { gl_Position = vec4(Corner.xy, 0.0, 1.0); Uv = Corner.zw; })",
                                 R"(#version 300 es
precision highp float;
uniform sampler2D Picture;
in vec2 Uv;
out vec4 Result;
void main() { Result = texture(Picture, Uv); })"};
    Matrix _view;
    std::vector<Call> _calls;
};

void EntrySceneFrame(benchmark::State& state) {
    EntryScreen screen;
    screen.Finish();
    for (auto _ : state) {
        screen.Draw();
        screen.Finish();
    }
}
BENCHMARK(EntrySceneFrame);

void EntrySceneAsPlainQuads(benchmark::State& state) {
    EntryScreen screen;
    PlainQuads quads;
    screen.Stage.Paint(quads);
    quads.Draw();
    screen.Finish();
    for (auto _ : state) {
        quads.Draw();
        screen.Finish();
    }
}
BENCHMARK(EntrySceneAsPlainQuads);
const Limit entryScene("EntrySceneFrame", 1.3, "EntrySceneAsPlainQuads");

}  // namespace
