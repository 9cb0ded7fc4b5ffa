/*
 * Dresses text, images, objects and animations for a level's difficulty. Each variant type ties a
 * grade to one kind of setting, and each view holds a list of such variants along with the target
 * it changes. Apply receives one variant and writes it to that target. Most views simply overwrite
 * a value; the coloured text also remembers where it first stood, and the animation view switches
 * its own object on or off.
 */
#include "game/common_ui/difficulty/DifficultyGradeViews.h"

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "runtime/Describe.h"

namespace Rerorod {

// The grade is described once here, and the variants below take it over through their base.
DESCRIBE(DifficultyVariant, "Rerorod.Windows.Common.DifficultyVariant") {
    type.member("DifficultyGrade", &DifficultyVariant::DifficultyGrade);
}

DESCRIBE(DifficultySprite, "Rerorod.Windows.Common.DifficultySprite") {
    type.base<DifficultyVariant>();
    type.member("Sprite", &DifficultySprite::Sprite);
}

DESCRIBE(DifficultyActivity, "Rerorod.Windows.Common.DifficultyActivity") {
    type.base<DifficultyVariant>();
    type.member("IsActive", &DifficultyActivity::IsActive);
}

DESCRIBE(DifficultyPosition, "Rerorod.Windows.Common.DifficultyPosition") {
    type.base<DifficultyVariant>();
    type.member("Position", &DifficultyPosition::Position);
}

DESCRIBE(DifficultySize, "Rerorod.Windows.Common.DifficultySize") {
    type.base<DifficultyVariant>();
    type.member("Size", &DifficultySize::Size);
}

DESCRIBE(DifficultyTextId, "Rerorod.Windows.Common.DifficultyTextId") {
    type.base<DifficultyVariant>();
    type.member("TextId", &DifficultyTextId::TextId);
}

// Unlike the other positions here, PositionOffset is relative to where the text first stood.
DESCRIBE(DifficultyColor, "Rerorod.Windows.Common.DifficultyColor") {
    type.base<DifficultyVariant>();
    type.member("Color", &DifficultyColor::Color);
    type.member("PositionOffset", &DifficultyColor::PositionOffset);
}

DESCRIBE(DifficultyMaterial, "Rerorod.Windows.Common.DifficultyMaterial") {
    type.base<DifficultyVariant>();
    type.member("Material", &DifficultyMaterial::Material);
}

DESCRIBE(DifficultyAnimation, "Rerorod.Windows.Common.DifficultyAnimation") {
    type.base<DifficultyVariant>();
    type.member("SkinName", &DifficultyAnimation::SkinName);
    type.member("AnimationName", &DifficultyAnimation::AnimationName);
}

DESCRIBE(DifficultyGradeView, "Rerorod.Windows.Common.DifficultyGradeView") {
    type.base<BaseDifficultyGradeView>();
    type.member("Variants", &DifficultyGradeView::Variants);
    type.member("Image", &DifficultyGradeView::Image);
}

DESCRIBE(DifficultyGradeObjectView, "Rerorod.Windows.Common.DifficultyGradeObjectView") {
    type.base<BaseDifficultyGradeView>();
    type.member("Variants", &DifficultyGradeObjectView::Variants);
    type.member("Object", &DifficultyGradeObjectView::Object);
}

DESCRIBE(DifficultyGradeOffsetView, "Rerorod.Windows.Common.DifficultyGradeOffsetView") {
    type.base<BaseDifficultyGradeView>();
    type.member("Variants", &DifficultyGradeOffsetView::Variants);
    type.member("Transform", &DifficultyGradeOffsetView::Transform);
}

DESCRIBE(DifficultyGradeSizeView, "Rerorod.Windows.Common.DifficultyGradeSizeView") {
    type.base<BaseDifficultyGradeView>();
    type.member("Variants", &DifficultyGradeSizeView::Variants);
    type.member("Transform", &DifficultyGradeSizeView::Transform);
}

DESCRIBE(DifficultyGradeText, "Rerorod.Windows.Common.DifficultyGradeText") {
    type.base<BaseDifficultyGradeView>();
    type.member("Variants", &DifficultyGradeText::Variants);
    type.member("Text", &DifficultyGradeText::Text);
}

DESCRIBE(DifficultyGradeColorTextView, "Rerorod.Windows.Common.DifficultyGradeColorTextView") {
    type.base<BaseDifficultyGradeView>();
    type.member("Variants", &DifficultyGradeColorTextView::Variants);
    type.member("Text", &DifficultyGradeColorTextView::Text);
}

DESCRIBE(DifficultyGradeTextMaterialView, "Rerorod.Windows.Common.DifficultyGradeTextMaterialView") {
    type.base<BaseDifficultyGradeView>();
    type.member("Variants", &DifficultyGradeTextMaterialView::Variants);
    type.member("Text", &DifficultyGradeTextMaterialView::Text);
}

DESCRIBE(DifficultyGradeAnimationView, "Rerorod.Windows.Common.DifficultyGradeAnimationView") {
    type.base<BaseDifficultyGradeView>();
    type.member("Variants", &DifficultyGradeAnimationView::Variants);
    type.member("SkeletonGraphicsWrapper", &DifficultyGradeAnimationView::SkeletonGraphicsWrapper);
}

void DifficultyGradeView::Apply(const DifficultySprite& variant) {
    Image->Sprite = variant.Sprite;
    // A variant without a sprite hides the image, and the next one with a sprite brings it back.
    Image->SetEnabled(variant.Sprite != nullptr);
}

void DifficultyGradeObjectView::Apply(const DifficultyActivity& variant) {
    Object->SetActive(variant.IsActive);
}

void DifficultyGradeOffsetView::Apply(const DifficultyPosition& variant) {
    // The position replaces the local one outright; nothing is added to where the object stood.
    Transform->Transform.SetLocalPosition(variant.Position);
}

void DifficultyGradeSizeView::Apply(const DifficultySize& variant) {
    // What this size means depends on the object's anchors, which stay untouched.
    Transform->Transform.SizeDelta = variant.Size;
}

void DifficultyGradeText::Apply(const DifficultyTextId& variant) {
    // An empty id leaves the text as it is, which may be what an earlier variant set.
    if (!variant.TextId.empty()) Text->SetText(variant.TextId);
}

Engine::Vector2 DifficultyGradeColorTextView::InitialTextAnchoredPosition() {
    // Read once, at the first call, and kept from then on. It has to happen before this view moves
    // the text, or the moved place would count as the initial one.
    if (!_initialPosition) _initialPosition = Text->Owner().Transform.AnchoredPosition;
    return *_initialPosition;
}

void DifficultyGradeColorTextView::Apply(const DifficultyColor& variant) {
    Text->Color = variant.Color;
    // Starting from the remembered place keeps offsets from piling up: with the text at (10, 20)
    // and an offset of (0, 5), each call gives (10, 25), where adding to the current place would
    // reach (10, 30) the second time.
    Text->Owner().Transform.AnchoredPosition = InitialTextAnchoredPosition() + variant.PositionOffset;
}

void DifficultyGradeTextMaterialView::Apply(const DifficultyMaterial& variant) {
    Text->Material = variant.Material;
}

void DifficultyGradeAnimationView::Apply(const DifficultyAnimation& variant) {
    // This switches the view's own object, so everything below it goes too. A later variant that
    // is not empty turns it on again.
    Owner().SetActive(!variant.IsEmpty());
    // An empty variant has nothing to play, so the skeleton keeps its last skin and animation
    // while hidden.
    if (variant.IsEmpty()) return;
    // By now the object is switched on, and the skin is set before the animation starts, so it
    // does not begin in the previous grade's skin.
    SkeletonGraphicsWrapper->SetupSkin(variant.SkinName);
    SkeletonGraphicsWrapper->PlayAnimation(variant.AnimationName, true);
}

}  // namespace Rerorod
