#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/math/Color.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"

using namespace Engine;

namespace {

/// A component with as much to set as a usual widget.
struct Widget : Component {
    std::string Text;
    Engine::Color Color;
    Vector2 Offset;
    float Speed = 1;
    bool IsBold = false;
    Ref<SceneObject> Target;
    std::vector<int32_t> Steps;
};
DESCRIBE(Widget, "Bench.Widget") {
    type.base<Component>();
    type.member("Text", &Widget::Text);
    type.member("Color", &Widget::Color);
    type.member("Offset", &Widget::Offset);
    type.member("Speed", &Widget::Speed);
    type.member("IsBold", &Widget::IsBold);
    type.member("Target", &Widget::Target);
    type.member("Steps", &Widget::Steps);
}

/// Twenty rows of nine widgets each.
Ref<SceneObject> MakeTree() {
    const auto add = [](const char* name, const Ref<SceneObject>& parent, const Ref<SceneObject>& target) {
        const Ref<SceneObject> object = SceneObject::Create(name, parent);
        const Ref<Widget> widget = object->AddComponent<Widget>();
        widget->Text = "The text of a widget";
        widget->Target = target;
        widget->Steps = {1, 2, 3};
        return object;
    };
    const Ref<SceneObject> root = SceneObject::Create("root");
    for (int i = 0; i < 20; ++i) {
        const Ref<SceneObject> row = add("row", root, root);
        for (int j = 0; j < 9; ++j) add("cell", row, row);
    }
    return root;
}

/// Makes a tree, ends it, and lets the world clear it away.
void Repeat(benchmark::State& state, World& world, const auto& make) {
    for (auto _ : state) {
        make()->Destroy();
        world.Step();
    }
}

void CreateTreeOf200(benchmark::State& state) {
    World world;
    Repeat(state, world, &MakeTree);
}
BENCHMARK(CreateTreeOf200);

void CopyTreeOf200(benchmark::State& state) {
    World world;
    const Ref<SceneObject> original = MakeTree();
    Repeat(state, world, [&] { return original->Copy(); });
}
BENCHMARK(CopyTreeOf200);
const Limit copying("CopyTreeOf200", 3, "CreateTreeOf200");

void BuildTreeOf200(benchmark::State& state) {
    World world;
    std::string text = "<object>";
    for (int i = 0; i < 20; ++i) {
        text += "<object name='row'><Widget Text='The text of a widget' Target='..' Steps='1, 2, 3'/>";
        for (int j = 0; j < 9; ++j) {
            text +=
                "<object name='cell'><Widget Text='The text of a widget' Target='..' Steps='1, 2, 3'/>"
                "</object>";
        }
        text += "</object>";
    }
    text += "</object>";
    TemplateLibrary library([&](const std::string&) { return text; });
    Repeat(state, world, [&] { return library.Build("Tree"); });
}
BENCHMARK(BuildTreeOf200);
const Limit building("BuildTreeOf200", 3, "CreateTreeOf200");

}  // namespace
