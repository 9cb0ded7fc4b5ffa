/*
 * Applies the phone or desktop layout to single parts of a screen: position, scale, offsets,
 * visible objects, play area and canvas scaling. Each adapter is driven by one ApplyAdapter call
 * and writes stored values straight to its target, so it can be applied again at any time with the
 * other layout. Adapters with a list of entries look up the platform's first entry, while the
 * others choose between two fixed settings.
 */
#include "game/common_ui/desktop/DesktopAdapters.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/windows/CrutchCanvasScalerAdapter.h"
#include "ql/core/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PositionDesktopAdapter, "Rerorod.Kitchen.UI.DesktopAdapter.PositionDesktopAdapter")
{
    type.base<BaseDesktopAdapter>();
    type.member("Transform", &PositionDesktopAdapter::Transform);
    type.member("MobilePosition", &PositionDesktopAdapter::MobilePosition);
    type.member("DesktopScalePosition", &PositionDesktopAdapter::DesktopScalePosition);
}

DESCRIBE(ScaleDesktopAdapter, "Rerorod.Kitchen.UI.DesktopAdapter.ScaleDesktopAdapter")
{
    type.base<BaseDesktopAdapter>();
    type.member("Transform", &ScaleDesktopAdapter::Transform);
    type.member("MobileScale", &ScaleDesktopAdapter::MobileScale);
    type.member("DesktopScale", &ScaleDesktopAdapter::DesktopScale);
}

// The entry is described as a type of its own because the adapter below holds a list of them.
DESCRIBE(StretchedPositionEntry, "Rerorod.Kitchen.UI.DesktopAdapter.StretchedPositionEntry")
{
    type.member("IsMobile", &StretchedPositionEntry::IsMobile);
    type.member("OffsetMin", &StretchedPositionEntry::OffsetMin);
    type.member("OffsetMax", &StretchedPositionEntry::OffsetMax);
}

DESCRIBE(StretchedPositionDesktopAdapter, "Rerorod.Kitchen.UI.DesktopAdapter.StretchedPositionDesktopAdapter")
{
    type.base<BaseDesktopAdapter>();
    type.member("Transform", &StretchedPositionDesktopAdapter::Transform);
    type.member("Entries", &StretchedPositionDesktopAdapter::Entries);
}

DESCRIBE(ObjectSelectorEntry, "Rerorod.Kitchen.UI.DesktopAdapter.ObjectSelectorEntry")
{
    type.member("IsMobile", &ObjectSelectorEntry::IsMobile);
    type.member("Objects", &ObjectSelectorEntry::Objects);
}

DESCRIBE(DesktopAdapterObjectSelector, "Rerorod.Kitchen.UI.DesktopAdapter.DesktopAdapterObjectSelector")
{
    type.base<BaseDesktopAdapter>();
    type.member("SelectorEntries", &DesktopAdapterObjectSelector::SelectorEntries);
}

DESCRIBE(DesktopAdapterGameplayRect, "Rerorod.Kitchen.UI.DesktopAdapter.DesktopAdapterGameplayRect")
{
    type.base<BaseDesktopAdapter>();
    type.member("PlayArea", &DesktopAdapterGameplayRect::PlayArea);
    type.member("DesktopPlayAreaSize", &DesktopAdapterGameplayRect::DesktopPlayAreaSize);
}

DESCRIBE(CanvasScalerDesktopAdapter, "Rerorod.Kitchen.UI.DesktopAdapter.CanvasScalerDesktopAdapter")
{
    type.base<BaseDesktopAdapter>();
    type.member("Scaler", &CanvasScalerDesktopAdapter::Scaler);
    type.member("DesktopReferenceResolution", &CanvasScalerDesktopAdapter::DesktopReferenceResolution);
    type.member("TabletScale", &CanvasScalerDesktopAdapter::TabletScale);
}

void PositionDesktopAdapter::ApplyAdapter(bool isMobile) {
    // The field named Transform refers to a scene object; the second Transform is that object's
    // own. The reference must be set, as it is not checked.
    Transform->Transform.AnchoredPosition = isMobile ? MobilePosition : DesktopScalePosition;
}

void ScaleDesktopAdapter::ApplyAdapter(bool isMobile) {
    // The whole scale is replaced, not multiplied, so repeated calls do not add up.
    Transform->Transform.LocalScale = isMobile ? MobileScale : DesktopScale;
}

void StretchedPositionDesktopAdapter::ApplyAdapter(bool isMobile) {
    // The first entry whose IsMobile equals the argument wins; later ones for the same platform
    // are never reached.
    const auto entry = std::ranges::find(Entries, isMobile, &StretchedPositionEntry::IsMobile);
    if (entry != Entries.end()) return Transform->Transform.SetOffsets(entry->OffsetMin, entry->OffsetMax);
    // Without an entry the offsets stay as they were, and the object's name in the log tells where
    // to add one.
    QL::Log::TraceErrorFormat(RerorodLogTag::Behaviour,
                              "Can't find entry in desktop adapter on GO: {0}. Is mobile: {1}", Owner().Name,
                              isMobile);
}

void DesktopAdapterObjectSelector::ApplyAdapter(bool isMobile) {
    const auto chosen = std::ranges::find(SelectorEntries, isMobile, &ObjectSelectorEntry::IsMobile);
    // A list without this platform leaves each object's visibility alone.
    if (chosen == SelectorEntries.end()) return;
    for (const ObjectSelectorEntry& entry : SelectorEntries) {
        // The address tells the chosen entry from another with the same flag. With two mobile
        // entries, only the first one's objects show.
        for (const auto& object : entry.Objects) object->SetActive(&entry == &*chosen);
    }
}

void DesktopAdapterGameplayRect::ApplyAdapter(bool isMobile) {
    Engine::Transform& area = PlayArea->Transform;
    // Phones anchor from corner (0, 0) to corner (1, 1) of the parent; desktops put both anchors
    // at its middle.
    area.AnchorMin = isMobile ? Engine::Vector2{0, 0} : Engine::Vector2{0.5f, 0.5f};
    area.AnchorMax = isMobile ? Engine::Vector2{1, 1} : Engine::Vector2{0.5f, 0.5f};
    // The meaning depends on the anchors above: added to the parent's size when they are apart,
    // the full size when they coincide.
    area.SizeDelta = isMobile ? Engine::Vector2{} : DesktopPlayAreaSize;
}

float CanvasScalerDesktopAdapter::CurrentAspect() {
    return CrutchCanvasScalerAdapter::CurrentAspect();
}

float CanvasScalerDesktopAdapter::GameplayAreaHeight() {
    return Engine::ScreenSize().Y;
}

void CanvasScalerDesktopAdapter::ApplyAdapter(bool isMobile) {
    if (isMobile) {
        // The mobile branch covers tablets as well, so the aspect has to separate the two.
        const bool isPhone = CurrentAspect() <= CrutchCanvasScalerAdapter::RefAspectRatio;
        Scaler->ReferenceResolution = CrutchCanvasScalerAdapter::PhoneResolution;
        // A phone keeps its width with 0. A tablet at 0.5 would weigh width and height equally.
        Scaler->MatchWidthOrHeight = isPhone ? 0 : TabletScale;
    } else {
        Scaler->ReferenceResolution = DesktopReferenceResolution;
        Scaler->MatchWidthOrHeight = 1;
    }
    // Both branches meet here, because either one changes the values that the fit depends on.
    Scaler->FitToScreen();
}

}  // namespace Rerorod
