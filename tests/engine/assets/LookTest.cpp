#include <doctest/doctest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Look.h"
#include "engine/templates/Styles.h"
#include "engine/templates/TemplateException.h"

using namespace Engine;

TEST_CASE("materials are read from a file") {
    Styles styles;
    styles.Add(R"(<styles><color name="red" value="#FF0000"/></styles>)", "Style.xml");
    AddMaterials(R"(<materials><Text name="loud" _OutlineColor="$red" _OutlineWidth="0.5"/></materials>)",
                 "Materials.xml", styles);
    const Material& loud = Assets::Get().Material("loud");
    CHECK(loud.Shader() == Shader::Text);
    CHECK(loud.GetColor("_OutlineColor") == Color{1, 0, 0, 1});
    CHECK(loud.GetFloat("_OutlineWidth") == 0.5f);

    for (const char* wrong :
         {R"(<Wood name="a"/>)", R"(<Text/>)", R"(<Text name="a" _Width="1"/>)",
          R"(<Text name="a" _OutlineWidth="wide"/>)", R"(<Text name="a" _Color="$blue"/>)"}) {
        CAPTURE(wrong);
        const std::string text = Runtime::Format("<materials>\n{0}</materials>", wrong);
        try {
            AddMaterials(text, "Wrong.xml", styles);
            FAIL_CHECK("not refused");
        } catch (const TemplateException& e) {
            CHECK(e.Message().starts_with("Wrong.xml:2: "));
        }
    }
}
