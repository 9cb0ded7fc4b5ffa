#include "engine/assets/Look.h"

#include "engine/assets/Assets.h"
#include "engine/bundles/Bundle.h"
#include "engine/templates/TemplateLibrary.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace Engine {

DESCRIBE_ENUM(Shader, "Engine.Shader", Sprite, Text, Holes)

namespace {

using Runtime::Format;
using Runtime::FormatException;

void SetValue(Material& material, const std::string& name, const std::string& value) {
    if (const auto color = Color::Parse(value)) return material.SetColor(name, *color);
    const auto number = Runtime::ParseLenient<float>(value);
    if (!number) throw FormatException(Format("'{0}' is neither a colour nor a number", value));
    material.SetFloat(name, *number);
}

}  // namespace

void AddMaterials(std::string_view text, const std::string& file, const Styles& styles) {
    const XmlDocument document = ParseTemplate(text, file);
    for (const XmlNode& element : document.Root().Children()) {
        Locate(file, element, [&] {
            Shader shader{};
            if (!Runtime::TypeOf<Shader>().FromText(element.Name(), &shader))
                throw FormatException(Format("There is no shader '{0}'", element.Name()));
            Material material(shader);
            for (const XmlNode& attribute : element.Attributes()) {
                const std::string value = styles.Fill(attribute.Value());
                if (attribute.HasName("name"))
                    material.Name = value;
                else
                    SetValue(material, attribute.Name(), value);
            }
            if (material.Name.empty()) throw FormatException("A material needs a name");
            Assets::Get().AddMaterial(std::move(material));
        });
    }
}

void LoadLook() {
    Styles& styles = Templates().Styles;
    if (const auto text = Bundle::Text("Style")) styles.Add(*text, "Style.xml");
    if (const auto text = Bundle::Text("Materials")) AddMaterials(*text, "Materials.xml", styles);
}

}  // namespace Engine
