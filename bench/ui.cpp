#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/files/Resources.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Renderer.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/LinearLayout.h"

using namespace Engine;

namespace {

/// A list of 75 rows, each a panel, an icon, a label and a counter. Layouts place them, and wrap the labels.
void FillScreen() {
    Resources::Shared().AddFolder("content/app");
    const auto canvas = SceneObject::Create("Canvas");
    canvas->AddComponent<Canvas>();
    const auto window = SceneObject::Create("Window", canvas);
    window->AddComponent<CanvasGroup>();
    window->Transform.Stretch();
    window->AddComponent<VerticalLayout>()->ControlChildHeight = true;
    for (int i = 0; i < 75; ++i) {
        const auto row = SceneObject::Create("Row", window);
        row->Transform.SetSize({1000, 40});
        row->AddComponent<Image>()->Color = {1, 0.95f, 0.85f, 1};
        row->AddComponent<HorizontalLayout>()->ControlChildHeight = true;
        const auto icon = SceneObject::Create("Icon", row);
        icon->Transform.SetSize({40, 40});
        icon->AddComponent<Image>();
        for (const char* value : {"A row of the list", "1 250"}) {
            const auto label = SceneObject::Create("Label", row);
            label->Transform.SetSize({200, 40});
            label->AddComponent<Text>()->Value = value;
        }
    }
}

/// Everything but the graphics driver: the frame, the order of drawing, the checks for changes.
void StillScreen300Widgets(benchmark::State& state) {
    const auto device = GraphicsDevice::OpenNull(1080, 2340);
    World world;
    Renderer renderer(*device);
    FillScreen();
    DrawList list;
    for (auto _ : state) {
        world.Step();
        list.Build(world);
        list.Paint(renderer, nullptr);
    }
}
BENCHMARK(StillScreen300Widgets);
const Limit stillScreen("StillScreen300Widgets", 1.0);

}  // namespace
