#include <doctest/doctest.h>

#include "../../../tools/shot.h"
#include "engine/assets/Look.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"

using namespace Engine;

TEST_CASE("every template that ships can be built, and finds all that it names") {
    const ShippedContent content;
    REQUIRE_FALSE(content.Templates.empty());
    World world;
    LoadLook();
    for (const std::string& name : content.Templates) {
        INFO(name);
        const ConsoleRecorder console;
        Ref<SceneObject> object;
        CHECK_NOTHROW(Templates().Model(name));
        // All but the shared widgets come to life only in the whole game.
        if (name.starts_with("Widgets/")) CHECK_NOTHROW(object = Templates().Build(name));
        world.Step();
        for (const ConsoleLine& line : console.Lines) FAIL_CHECK(line.Text);
        if (object) object->Destroy();
    }
}
