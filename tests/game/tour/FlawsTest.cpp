/*
 * Puts one small object per case on the screen, runs FindFlaws and expects a single sentence with
 * the right end. Each object must therefore be sound in all other respects, and it is destroyed
 * before the next one comes.
 */
#include "Flaws.h"

#include "engine/graphics/Sprite.h"
#include "engine/ui/Image.h"
#include "support/QuietPlayer.h"
#include "support/Room.h"

TEST_CASE("Each kind of flaw is found") {
    QuietPlayer player;
    // Size 60 at scale 0.5 is drawn at 30, below the 46 asked for; a height of 120 is below a
    // button's 165.
    const std::pair<const char*, const char*> cases[] = {
        {"<object size='900 90'><Text FontSize='60' Value='---'/></object>", "is raw"},
        {"<object size='900 90'><Text FontSize='60' Value='Level {0}'/></object>", "is raw"},
        {"<object size='900 90'><Text FontSize='60' Value='Windows.Shop.Title'/></object>", "is raw"},
        {"<object size='200 60'><Text FontSize='60' Value='Too many words'/></object>", "does not fit"},
        {"<object size='900 90' scale='0.5'><Text FontSize='60' Value='Tiny'/></object>", "has size 30"},
        {"<object size='200 120'><Image/><Button/></object>", "answers on 200 x 120"},
        {"<object size='200 200' position='-720 0'><Image/><Button/></object>", "leaves the safe area"},
        {"<object><Image/></object>", "is a substitute"},
    };
    for (const auto& [xml, flaw] : cases) {
        CAPTURE(xml);
        const auto graphic = Room::Add<Engine::Graphic>(xml);
        // The XML names no sprite, and an image without one is no flaw, so the substitute is put
        // in here.
        if (std::string_view(flaw) == "is a substitute")
            graphic->Owner().GetComponent<Engine::Image>()->Sprite = Engine::Sprite::Substitute("lost");
        const std::vector<std::string> flaws = FindFlaws();
        // REQUIRE ends the test on an empty list, before front() would read from it.
        REQUIRE(flaws.size() == 1);
        CHECK(flaws.front().ends_with(flaw));
        graphic->Owner().Destroy();
    }
}
