/*
 * Sets up a booster's icon and, on activation, raises its canvas and plays its particles. Init
 * stores the booster type that InitParticles and ActivateEffect use, so it has to come first.
 * ActivateEffect saves the canvas's sorting before changing it, and ReturnToDefault puts it back;
 * a filled _defaultSorting marks the canvas as raised.
 */
#include "game/kitchen/places/effects/BoosterComplexIconView.h"

#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Canvas.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/screens/boosters/BoosterAnimationView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterComplexIconView, "Rerorod.Kitchen.Place.BoosterComplexIconView") {
    type.base<Engine::Component>();
    type.member("OverrideOrderCanvas", &BoosterComplexIconView::OverrideOrderCanvas);
    type.member("UIParticleWrapper", &BoosterComplexIconView::UIParticleWrapper);
    type.member("AnimationView", &BoosterComplexIconView::AnimationView);
}

void BoosterComplexIconView::Init(bool isActive, BoosterType boosterType, const std::string& skin) {
    _boosterType = boosterType;
    AnimationView->SetupView(boosterType, isActive);
    AnimationView->SetupSkin(skin);
    InitParticles();
}

Engine::Ref<Engine::ParticleSystem> BoosterComplexIconView::Particles() const {
    return UIParticleWrapper->GetComponentInChildren<Engine::ParticleSystem>(Engine::Inactive::Include);
}

void BoosterComplexIconView::InitParticles() {
    const BoosterAsset* asset = AnimationView->GetAssetByType(_boosterType);
    // Particles also finds inactive ones, so calling Init again does not add a second system. A
    // new one is stopped until ActivateEffect plays it.
    if (asset && asset->BackgroundParticles && !Particles())
        CreateInstance(asset->BackgroundParticles, UIParticleWrapper)->Stop();
}

void BoosterComplexIconView::ActivateEffect(float timescale) {
    Engine::Sortable& sorting = *OverrideOrderCanvas;
    // Saved once per lift; a second activation would otherwise store the raised sorting as the
    // default.
    if (!_defaultSorting) _defaultSorting = sorting;
    sorting.SortingLayer = "UI/Front";
    sorting.SortingOrder = 9999;
    if (const auto particles = Particles()) particles->Play();
    AnimationView->SetupTimeScale(timescale);
    AnimationView->OnSelectView(_boosterType);
}

void BoosterComplexIconView::OnFrame() {
    if (_defaultSorting && UIParticleWrapper->IsActiveInHierarchy()) ReturnToDefault();
}

void BoosterComplexIconView::ReturnToDefault() {
    // Assigns the Sortable part alone and leaves the rest of the canvas as it is.
    if (_defaultSorting) static_cast<Engine::Sortable&>(*OverrideOrderCanvas) = *_defaultSorting;
    _defaultSorting.reset();
}

}  // namespace Rerorod
