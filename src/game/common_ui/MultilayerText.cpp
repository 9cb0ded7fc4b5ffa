/*
 * Keeps one child text for each layer in step with the text on the same object. Each pass hides
 * the base text, brings the number of copies to the number of layers, then copies words and style
 * over and lays the layer's face, outline and offset on top. The pass runs again every late frame,
 * so changes to the base or to the layers need no notice. Disabling takes the copies away and lets
 * the base be seen again.
 */
#include "game/common_ui/MultilayerText.h"

#include "engine/ui/Text.h"

namespace Rerorod {

using Engine::Color;
using Engine::Ref;
using Engine::SceneObject;
using Engine::Text;

DESCRIBE(TextLayerFaceSettings, "QL.Utils.MultilayerTexts.TextLayerFaceSettings") {
    type.member("Color", &TextLayerFaceSettings::Color);
    type.member("Dilate", &TextLayerFaceSettings::Dilate);
    type.member("Gradient", &TextLayerFaceSettings::Gradient);
}
DESCRIBE(TextLayerOutlineSettings, "QL.Utils.MultilayerTexts.TextLayerOutlineSettings") {
    type.member("Color", &TextLayerOutlineSettings::Color);
    type.member("Width", &TextLayerOutlineSettings::Width);
    type.member("Softness", &TextLayerOutlineSettings::Softness);
}
DESCRIBE(TextLayerSettings, "QL.Utils.MultilayerTexts.TextLayerSettings") {
    type.member("Face", &TextLayerSettings::Face);
    type.member("Outline", &TextLayerSettings::Outline);
    type.member("Offset", &TextLayerSettings::Offset);
}
DESCRIBE(MultilayerText, "QL.Utils.MultilayerTexts.MultilayerText") {
    type.base<Engine::Component>();
    type.member("Layers", &MultilayerText::Layers);
    type.member("Texts", &MultilayerText::Texts);
}

// The layers stand from back to front, so the shadow with the offset of -9 comes first and the
// face with the gradient last. The parsed colours are dereferenced unchecked, so every literal
// here must be a valid colour.
MultilayerText::MultilayerText() {
    const Color brown = *Color::Parse("#2D082266"), orange = *Color::Parse("#CC3E00"), white;
    const Color yellow = *Color::Parse("#FFD218"), gold = *Color::Parse("#FFA200");
    // An outline of 1 would reach the ends of the letters' distance fields, where it frays.
    Layers = {
        {{brown, 0, {}}, {{brown, 0.9f, 0.02f}}, {0.8f, -9}},
        {{white, 0, {}}, {{white, 0.75f, 0}}, {0, -4}},
        {{brown, 0, {}}, {{brown, 0.23f, 0}}, {0, -7}},
        {{orange, 0, {}}, {{orange, 0.2f, 0}}, {0, -2}},
        {{white, -0.16f, {{yellow, yellow, gold, gold}}}, {{yellow, 0.06f, 0}}, {}},
    };
}

void MultilayerText::Show() {
    const Ref<Text> base = Owner().GetComponent<Text>();
    if (!base) return;
    // A fade of 0 seconds takes effect at once. Without layers the base gets its alpha of 1 back,
    // and the loop below has nothing to do.
    base->CrossFadeAlpha(Layers.empty() ? 1 : 0, 0);
    // Must come before the loop, which reads Texts[i] for every layer without checking the size.
    SetCount(Layers.size());
    for (size_t i = 0; i < Layers.size(); ++i) {
        const auto& [face, outline, offset] = Layers[i];
        Text& text = *Texts[i];
        text.Value = base->Value;
        // The base's style goes in first, so that the layer's own gradient and material values are
        // laid over it and not lost.
        text.SetStyle(*base);
        // A preset counts only while the face has a gradient; a face without one stays plain even
        // if a preset is set.
        text.Gradient = face.Gradient && face.ColorGradientPreset ? *face.ColorGradientPreset : face.Gradient;
        text.Owner().Transform.AnchoredPosition = offset;

        Engine::Material& material = text.Material;
        material.SetColor("_FaceColor", face.Color);
        material.SetFloat("_FaceDilate", face.Dilate);
        material.SetKeyword("OUTLINE_ON", outline.has_value());
        // The keyword is off by now, so the outline values can stay as they were.
        if (!outline) continue;
        material.SetColor("_OutlineColor", outline->Color);
        material.SetFloat("_OutlineWidth", outline->Width);
        material.SetFloat("_OutlineSoftness", outline->Softness);
    }
}

// Entries whose text is gone or hangs under another parent are only forgotten, not destroyed. Then
// copies are removed or added at the end, so those that remain keep their index: going from 5
// layers to 3 destroys numbers 4 and 3 and leaves 0 to 2.
void MultilayerText::SetCount(size_t count) {
    // A template may name any text, and only the copies are this one's to destroy.
    std::erase_if(
        Texts, [this](const Ref<Text>& text) { return !text || text->Owner().Parent().Get() != &Owner(); });
    while (Texts.size() > count) {
        const Ref<Text> last = Texts.back();
        Texts.pop_back();
        if (last) last->Owner().Destroy();
    }
    while (Texts.size() < count) {
        const auto layer = SceneObject::Create(Runtime::Format("[TextLayer]_{0}", Texts.size()), &Owner());
        layer->Transform.Stretch();
        Texts.push_back(layer->AddComponent<Text>());
        // The copies lie over the base and must not catch its taps.
        Texts.back()->RaycastTarget = false;
    }
}

void MultilayerText::OnDisable() {
    SetCount(0);
    if (const Ref<Text> base = Owner().GetComponent<Text>()) base->CrossFadeAlpha(1, 0);
}

}  // namespace Rerorod
