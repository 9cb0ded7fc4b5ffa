#include <doctest/doctest.h>

#include "../../../tools/shot.h"
#include "engine/assets/Look.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/SpriteMesh.h"
#include "engine/ui/Text.h"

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

// Each of these once crashed the game, or held a frame up for minutes.
TEST_CASE("whatever a template may say, the frames go on") {
    const ShippedContent content;
    World world;
    LoadLook();
    std::string sprites;
    for (int i = 0; i < 20'000; ++i) sprites += "&lt;sprite=" + std::to_string(i) + "&gt;";
    const std::string clip =
        "<ClipPlayer PlayOnEnable='a' Speed='1e5'><Clips><item Name='a' IsLooping='true' ";
    const std::string components[] = {
        "<Text/><MultilayerText Texts='.' Layers=''/>",
        "<Text Value='" + sprites + "'/>",
        "<ParticleSystem PlayOnEnable='true' IsLooping='true' Rate='1e5' TimeScale='1e5' Burst='100000' "
        "Duration='0'/>",
        clip + "Length='0.000001'/></Clips></ClipPlayer>",
        "<Text Value='a' AutoSize='true' MinFontSize='1e5'/>" + clip +
            "><Tracks><item Member='Text.MaxFontSize' X='0 0 0 1e5; 1e5 "
            "0'/></Tracks></item></Clips></ClipPlayer>",
    };
    for (const std::string& component : components) {
        CAPTURE(component.substr(0, 60));
        const ConsoleRecorder console;
        TemplateLibrary library([&](const std::string&) { return "<object>" + component + "</object>"; });
        const Ref<SceneObject> object = library.Build("Downloaded");
        world.Run(0.1);
        REQUIRE(object);
        if (const Ref<Text> text = object->GetComponent<Text>()) CHECK(text->Layout().Sprites.size() <= 200);
        object->Destroy();
    }

    Mesh tiles;
    SpriteMesh(tiles, Sprite::Substitute("tile").get(), {0, 0, 1e30f, 1}, Color::White()).Tile();
    CHECK(tiles.Vertices.size() == 4);
}
