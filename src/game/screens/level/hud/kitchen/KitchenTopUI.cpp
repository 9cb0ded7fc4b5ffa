/*
 * Fills the bar above the kitchen and shows it while a level runs. KitchenTopUI handles showing
 * and hiding, and a KitchenTopUIBlock fills in one arrangement: goal, icon, limits and background.
 * A block passes the limits on to its LevelTypeUI parts and the pictures to its sprite replacer.
 * Setting up a block is a separate call from KitchenTopUI::Init, which shows the bar without
 * choosing a block.
 */
#include "game/screens/level/hud/kitchen/KitchenTopUI.h"

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/assets/BaseAssetView.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/state/GameState.h"
#include "game/events/KitchenEvents.h"
#include "game/events/LevelEvents.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/level/hud/kitchen/GoalUI.h"
#include "game/screens/level/hud/kitchen/LevelTypeUI.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TopUIBackgroundSpriteReplacer::SpriteSet,
         "Rerorod.Kitchen.UI.TopUIBackgroundSpriteReplacer.SpriteSet") {
    type.member("LeftCorner", &TopUIBackgroundSpriteReplacer::SpriteSet::LeftCorner);
    type.member("RightCorner", &TopUIBackgroundSpriteReplacer::SpriteSet::RightCorner);
    type.member("StraightLine", &TopUIBackgroundSpriteReplacer::SpriteSet::StraightLine);
    type.member("Bump", &TopUIBackgroundSpriteReplacer::SpriteSet::Bump);
}

DESCRIBE(TopUIBackgroundSpriteReplacer, "Rerorod.Kitchen.UI.TopUIBackgroundSpriteReplacer") {
    type.base<Engine::Component>();
    type.member("LeftCornerImage", &TopUIBackgroundSpriteReplacer::LeftCornerImage);
    type.member("RightCornerImage", &TopUIBackgroundSpriteReplacer::RightCornerImage);
    type.member("StraightLineImages", &TopUIBackgroundSpriteReplacer::StraightLineImages);
    type.member("BumpsImages", &TopUIBackgroundSpriteReplacer::BumpsImages);
    type.member("DefaultSpriteSet", &TopUIBackgroundSpriteReplacer::DefaultSpriteSet);
    type.member("KestrimSpriteSet", &TopUIBackgroundSpriteReplacer::KestrimSpriteSet);
}

DESCRIBE(KitchenTopUIBlock, "Rerorod.Kitchen.UI.KitchenTopUIBlock") {
    type.base<Engine::Component>();
    type.member("SpriteReplacer", &KitchenTopUIBlock::SpriteReplacer);
    type.member("MiddleBlock", &KitchenTopUIBlock::MiddleBlock);
    type.member("RightCornerBlock", &KitchenTopUIBlock::RightCornerBlock);
    type.member("GoalUI", &KitchenTopUIBlock::GoalUI);
    type.member("LevelTargetView", &KitchenTopUIBlock::LevelTargetView);
    type.member("UIContent", &KitchenTopUIBlock::UIContent);
    type.member("SoftCoinsPlace", &KitchenTopUIBlock::SoftCoinsPlace);
}

// CurrentTopUI is not among the described members; whoever picks a block sets it in code.
DESCRIBE(KitchenTopUI, "Rerorod.Kitchen.UI.KitchenTopUI") {
    type.base<BaseUI>();
    type.member("LongTopUIBlock", &KitchenTopUI::LongTopUIBlock);
    type.member("ShortTopUIBlock", &KitchenTopUI::ShortTopUIBlock);
}

void TopUIBackgroundSpriteReplacer::Init(bool isKestrimMode) {
    // Both modes write the same pieces, so a later call with the other mode leaves no picture of
    // the first behind. The two lists may have any length, and all images in one list share one
    // sprite.
    const SpriteSet& sprites = isKestrimMode ? KestrimSpriteSet : DefaultSpriteSet;
    LeftCornerImage->Sprite = sprites.LeftCorner;
    RightCornerImage->Sprite = sprites.RightCorner;
    for (const auto& image : StraightLineImages) image->Sprite = sprites.StraightLine;
    for (const auto& image : BumpsImages) image->Sprite = sprites.Bump;
}

void KitchenTopUIBlock::Init(const LevelTargetInfo& target, LevelType levelType, bool isKestrimMode,
                             bool isTimeAndVisitors) {
    ToggleObject(true);
    // Every Init announces this block's own place for coins, so a switch from one block to the
    // other also moves the point they fly to.
    QL::EventManager::Fire(CoinsTargetSet{SoftCoinsPlace.Get()});
    LevelTargetView->SetupSpriteByType(target.Type);
    GoalUI->SetGoal(target.Count);
    // Both parts are cleared first. This drops their subscriptions before Init adds new ones, and
    // keeps the middle part hidden when the level has a single limit.
    MiddleBlock->Deinit();
    RightCornerBlock->Deinit();
    if (isTimeAndVisitors) MiddleBlock->Init(LevelType::Visitors);
    // With both limits, visitors go in the middle and time on the right, and levelType is not
    // looked at. With one limit, say Visitors, the right part shows it alone.
    RightCornerBlock->Init(isTimeAndVisitors ? LevelType::Time : levelType);
    SpriteReplacer->Init(isKestrimMode);
}

void KitchenTopUIBlock::ToggleObject(bool state) {
    Owner().SetActive(state);
}

void KitchenTopUI::Init() {
    BaseUI::Init();
    // Without a level manager the bar is neither subscribed nor shown, though the base class is
    // already initialised by then.
    if (!GameState::TryGetManager<LevelManager>())
        return QL::Log::TraceError(RerorodLogTag::Ui, "KitchenTopUI.Init: KitchenLevelManager is null!");
    QL::EventManager::Subscribe<LevelFinished>(this, {this, &KitchenTopUI::OnLevelFinished});
    Show();
}

}  // namespace Rerorod
