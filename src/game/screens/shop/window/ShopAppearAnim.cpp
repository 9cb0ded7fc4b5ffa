/*
 * Plays the entrance of the shop's cards as one sequence of overlapping fades and scalings. Cards
 * are collected through AppendAnimHolder in the order they should come in, and Play then builds
 * the sequence from them. DeInit has to come before the next collection, or the old cards would be
 * played again.
 */
#include "game/screens/shop/window/ShopAppearAnim.h"

#include <algorithm>

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/motion/TweenHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ShopAppearAnimHolder, "Rerorod.Common.UI.Shop.ShopAppearAnimHolder") {
    type.base<Engine::Component>();
    type.member("CanvasGroup", &ShopAppearAnimHolder::CanvasGroup);
}

void ShopAppearAnimHolder::Validate() {
    if (!CanvasGroup) CanvasGroup = Owner().GetComponent<Engine::CanvasGroup>();
}

bool ShopAppearAnimHolder::IsActive() const {
    return Owner().IsActiveInHierarchy();
}

void ShopAppearAnim::AppendAnimHolder(const Engine::Ref<ShopAppearAnimHolder>& holder) {
    if (std::ranges::count(_appearAnimHolders, holder) == 0) _appearAnimHolders.push_back(holder);
}

void ShopAppearAnim::Play() {
    _showSequence = TweenHelper::ReplaceSequence(nullptr, _showSequence);
    double time = 0;
    for (const auto& holder : _appearAnimHolders) {
        // A skipped holder takes no time, so a hidden card leaves no gap in the row.
        if (!holder || !holder->IsActive()) continue;
        holder->CanvasGroup->Alpha = 0;
        holder->Owner().Transform.LocalScale = {0.8f, 0.8f, 0.8f};
        _showSequence.Insert(
            time, Engine::TweenTo(*holder->CanvasGroup, &Engine::CanvasGroup::Alpha, 1, HolderAnimDuration));
        _showSequence.Insert(time, Engine::ScaleTo(holder->Owner(), 1, HolderAnimDuration));
        // Half a duration apart, so neighbours overlap: with 0.25 the cards start at 0, 0.125 and
        // 0.25, and the third ends at 0.5.
        time += HolderAnimDuration / 2;
    }
}

void ShopAppearAnim::DeInit() {
    TweenHelper::ResetSequence(_showSequence);
    _appearAnimHolders.clear();
}

}  // namespace Rerorod
