/*
 * Switches one property of a scene object, such as a sprite, a size or a text color, by difficulty
 * grade. Setup walks the variant list in order and hands the first entry with the wanted grade to
 * the Apply of the concrete view; without a match, Apply gets a default-built variant. The variant
 * structs share the grade that the search compares, and differ in the payload they carry. The
 * default values of a payload therefore decide what an unlisted grade passes on.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/graphics/Material.h"
#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/common_ui/difficulty/BaseDifficultyGradeView.h"

namespace Engine {
class Image;
class SceneObject;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

class LocaleTextDynamic;
class SkeletonGraphicsWrapper;

/// A view that changes one thing, and lists what that is like for each grade. A grade that is not listed gets
/// an empty variant.
template <class Variant>
class DifficultyVariantsView : public BaseDifficultyGradeView {
public:
    // The order counts when a grade is listed twice: the first entry wins, and the later one is
    // not reached.
    std::vector<Variant> Variants;

    void Setup(DifficultyGrade grade) override { Setup(grade, Variants); }
    // Searches a list that the caller brings, so variants made at run time work without a change
    // to Variants.
    void Setup(DifficultyGrade grade, const std::vector<Variant>& variants) {
        for (const Variant& variant : variants) {
            if (variant.DifficultyGrade == grade) return Apply(variant);
        }
        // The grade inside this variant is the enum's zero value, not the one asked for, so Apply
        // cannot read from it which grade was missing.
        Apply({});
    }

private:
    virtual void Apply(const Variant& variant) = 0;
};

struct DifficultyVariant {
    // The type is written with its namespace because the member takes the same name and hides it.
    Rerorod::DifficultyGrade DifficultyGrade{};
};
struct DifficultySprite : DifficultyVariant {
    Engine::Asset<Engine::Sprite> Sprite;
};
struct DifficultyActivity : DifficultyVariant {
    // False by default, so a grade that is not listed passes on "not active".
    bool IsActive = false;
};
struct DifficultyPosition : DifficultyVariant {
    Engine::Vector2 Position;
};
struct DifficultySize : DifficultyVariant {
    Engine::Vector2 Size;
};
struct DifficultyTextId : DifficultyVariant {
    std::string TextId;
};
struct DifficultyColor : DifficultyVariant {
    // Zero in all channels, alpha included: this is what an unlisted grade passes on.
    Engine::Color Color{0, 0, 0, 0};
    Engine::Vector2 PositionOffset;
};
struct DifficultyMaterial : DifficultyVariant {
    Engine::Material Material{Engine::Shader::Text};
};
struct DifficultyAnimation : DifficultyVariant {
    std::string SkinName;
    std::string AnimationName;

    // Both names have to be missing. A variant with just a skin, or just an animation, still
    // counts as filled.
    bool IsEmpty() const { return SkinName.empty() && AnimationName.empty(); }
};

/// Without a sprite the image is switched off.
class DifficultyGradeView : public DifficultyVariantsView<DifficultySprite> {
public:
    Engine::Ref<Engine::Image> Image;

private:
    void Apply(const DifficultySprite& variant) override;
};

class DifficultyGradeObjectView : public DifficultyVariantsView<DifficultyActivity> {
public:
    Engine::Ref<Engine::SceneObject> Object;

private:
    void Apply(const DifficultyActivity& variant) override;
};

class DifficultyGradeOffsetView : public DifficultyVariantsView<DifficultyPosition> {
public:
    Engine::Ref<Engine::SceneObject> Transform;

private:
    void Apply(const DifficultyPosition& variant) override;
};

class DifficultyGradeSizeView : public DifficultyVariantsView<DifficultySize> {
public:
    Engine::Ref<Engine::SceneObject> Transform;

private:
    void Apply(const DifficultySize& variant) override;
};

/// Without an id the text stays as it is.
class DifficultyGradeText : public DifficultyVariantsView<DifficultyTextId> {
public:
    Engine::Ref<LocaleTextDynamic> Text;

private:
    void Apply(const DifficultyTextId& variant) override;
};

class DifficultyGradeColorTextView : public DifficultyVariantsView<DifficultyColor> {
public:
    Engine::Ref<Engine::Text> Text;

    /// Where the text stood when it was first asked: offsets count from there.
    Engine::Vector2 InitialTextAnchoredPosition();

private:
    void Apply(const DifficultyColor& variant) override;

    // An optional, because zero is a valid position and could not stand for "not stored yet".
    std::optional<Engine::Vector2> _initialPosition;
};

class DifficultyGradeTextMaterialView : public DifficultyVariantsView<DifficultyMaterial> {
public:
    Engine::Ref<Engine::Text> Text;

private:
    void Apply(const DifficultyMaterial& variant) override;
};

/// An empty variant hides the view.
class DifficultyGradeAnimationView : public DifficultyVariantsView<DifficultyAnimation> {
public:
    Engine::Ref<Rerorod::SkeletonGraphicsWrapper> SkeletonGraphicsWrapper;

private:
    void Apply(const DifficultyAnimation& variant) override;
};

}  // namespace Rerorod
