/*
 * Fills a bubble with item views, sizes it to fit them and opens or closes it, with or without
 * animation. Two flags describe its state: resting open, resting closed, or moving, when IsShown
 * is false in both directions. Animate begins a move and Rest ends it, and Rest is also the way to
 * jump straight to either state. Before opening, a popup closes the others that it finds.
 */
#include "game/screens/rewards/RewardPopupView.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/World.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/config/rewards/RewardItem.h"
#include "game/screens/rewards/views/RewardItemView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RewardPopupView, "Rerorod.Common.UI.RewardPopupView") {
    type.base<Engine::Component>();
    type.member("Layout", &RewardPopupView::Layout);
    type.member("Holder", &RewardPopupView::Holder);
    type.member("ItemViewFab", &RewardPopupView::ItemViewFab);
    type.member("MinSize", &RewardPopupView::MinSize);
    type.member("ElementSize", &RewardPopupView::ElementSize);
    type.member("MaxColCount", &RewardPopupView::MaxColCount);
}

std::vector<Engine::Ref<RewardPopupView>> RewardPopupView::Instances() {
    return Engine::World::Get().FindComponents<RewardPopupView>();
}

void RewardPopupView::Init(const std::vector<std::shared_ptr<RewardItem>>& items, bool instantShow) {
    for (const std::shared_ptr<RewardItem>& item : items)
        _spawnedItems.emplace_back(CreateInstance(ItemViewFab, Layout))->Init(*item);
    ItemViewFab->Hide();

    // At least 1, since an empty list would give zero rows and a division by zero below.
    const float count = std::max(static_cast<float>(items.size()), 1.0f);
    const float rows = std::ceil(count / static_cast<float>(std::max(MaxColCount, 1)));
    // Items are spread evenly over the rows. Seven items with 5 columns at most need 2 rows, so 4
    // columns; that adds 3 * 95 and 1 * 115, and the bubble becomes 460 by 275.
    const Engine::Vector2 more = Engine::Vector2{std::ceil(count / rows) - 1, rows - 1} * ElementSize;
    Holder->Transform.SetSize(
        MinSize + Engine::Vector2{std::clamp(more.X, 0.0f, 2048.0f), std::clamp(more.Y, 0.0f, 2048.0f)});
    if (instantShow)
        InstantShow();
    else
        InstantHide();
}

void RewardPopupView::DeInit() {
    // The list is emptied before the views are destroyed, so a second call finds none of them.
    for (const Engine::Ref<RewardItemView>& view : std::exchange(_spawnedItems, {})) view->Owner().Destroy();
    InstantHide();
}

void RewardPopupView::Show() {
    if (_isShown || _isInProgress) return;
    for (const Engine::Ref<RewardPopupView>& other : Instances()) {
        // Hide ignores a popup that is moving, so such a one is closed at once.
        if (other->_isInProgress)
            other->InstantHide();
        else
            other->Hide();
    }
    // Popups that have just begun to close no longer count as shown, so this call lets them
    // finish. It also activates this one before its animation starts.
    InstantShow();
    Animate(true);
}

void RewardPopupView::Hide() {
    if (_isShown && !_isInProgress) Animate(false);
}

void RewardPopupView::InstantShow() {
    for (const Engine::Ref<RewardPopupView>& popup : Instances()) {
        if (popup->_isShown) popup->InstantHide();
    }
    Rest(true);
}

void RewardPopupView::InstantHideAll() {
    for (const Engine::Ref<RewardPopupView>& popup : Instances()) popup->InstantHide();
}

void RewardPopupView::Animate(bool toShown) {
    _showHideSequence = TweenHelper::ReplaceSequence(this, _showHideSequence);
    _isShown = false;
    _isInProgress = true;
    if (toShown) Owner().Transform.LocalScale = {};
    _showHideSequence.Append(ScaleTo(Owner(), toShown ? 1.0f : 0.0f, 0.5)).OnComplete([this, toShown] {
        Rest(toShown);
    });
}

void RewardPopupView::Rest(bool isShown) {
    _showHideSequence.Kill();
    _isShown = isShown;
    _isInProgress = false;
    // Full size even when hidden, so that InstantShow does not bring back a popup shrunk to
    // nothing.
    Owner().Transform.LocalScale = {1, 1, 1};
    Owner().SetActive(isShown);
}

void RewardPopupView::OnDisable() {
    TweenHelper::ResetSequence(_showHideSequence);
    // The move was cut short and will not reach Rest; with the flag left on, Show and Hide would
    // go on being refused.
    _isInProgress = false;
}

}  // namespace Rerorod
