/*
 * Tries small views on their own, most of them built from XML written in the test. PutText
 * registers such a text as a widget and Hud::Put builds it, so attributes like "Crown" or "." are
 * tied to objects and components as in the game's own widgets. The tests then call a view or fire
 * an event, wait for part of an animation, and read the view's fields.
 */
#include "Hud.h"
#include "engine/motion/SkeletonData.h"
#include "engine/motion/SkeletonGraphic.h"
#include "engine/ui/Text.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/common_ui/assets/LevelTargetAnimatedView.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/levels/ProgressController.h"
#include "game/events/LevelEvents.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/BoosterAnimationView.h"
#include "game/screens/boosters/PrestigeView.h"
#include "game/screens/level/hud/kitchen/KestrimLevelEffect.h"
#include "game/screens/level/start/DifficultyRewardView.h"
#include "game/screens/level/start/LoseReasonsView.h"
#include "game/screens/level/start/PreLevelAdBoostView.h"

// Registers the XML under the type's short name and builds it at once. The root must hold a T, and
// a level must be on the screen, because the widget goes onto its canvas.
template <class T>
static T& PutText(const std::string& xml) {
    const std::string name = Runtime::ShortTypeName<T>();
    Engine::Resources::Shared().Add("Widgets/" + name + ".xml", xml);
    return Hud::Put<T>(name);
}

// Reads the name of the current animation without asking whether there is one, so something must
// have been started first.
static std::string Playing(const BaseAnimationWrapper& skeleton) {
    return skeleton.Animation()->Skeleton().Current()->Name();
}

TEST_CASE("Small views follow the level and the player's choice") {
    Hud player;
    LevelInfo level;
    level.DifficultyGrade = DifficultyGrade::Hard;
    // The fraction is there for the limit's text below, which cuts it off: 90.7 seconds read "90",
    // not "91".
    level.Time = QL::TimeDelta::FromSec(90.7f);

    // Both objects begin in the state opposite to the one expected, so Init has to switch the
    // prize on and the double counters off by itself.
    auto& reward = PutText<DifficultyRewardView>(R"(<object>
        <DifficultyRewardView OnlyRewardView="Prize" DoubleIncomeCounters="Double"/>
        <object name="Prize" active="false"/><object name="Double"/></object>)");
    reward.Init(&level, false);
    CHECK((reward.OnlyRewardView->IsActive() && !reward.DoubleIncomeCounters[0]->IsActive()));
    EventManager::Fire(AllBoosterSelectionChanged{true});
    CHECK(reward.DoubleIncomeCounters[0]->IsActive());
    // A missing level is logged as an error and hides the prize instead of crashing.
    player.ExpectError("level info is null");
    reward.Init(nullptr, false);
    CHECK(!reward.OnlyRewardView->IsActive());

    StartLevelWindowConstraintView& limit = *player.Put<LoseReasonsView>("LoseReasons").ConstraintView;
    limit.Init(level, LevelType::Time);
    CHECK(limit.ConstraintCount->Value == "90");

    auto& goal = PutText<StartLevelWindowLevelGoalView>(R"(<object>
        <StartLevelWindowLevelGoalView TargetCount="Count" Icon="Icon"/>
        <object name="Count"><Text/></object>
        <object name="Icon" scale="2"><Image/>
            <LevelTargetAnimatedView AssetsHolder="template:Widgets/Assets/LevelTargets" SparkEffectAnimation="Spark"
                                     SparkEffectAnimationName="in"/>
            <object name="Spark"><SkeletonGraphic Data="Widgets/Level/FeastSkeleton"/><SkeletonGraphicsWrapper/></object>
        </object></object>)");
    goal.Init(LevelTarget::like, 12);
    // A cast by reference throws if the Icon attribute was tied to another kind of component, so
    // the test would stop here.
    auto& icon = dynamic_cast<LevelTargetAnimatedView&>(*goal.Icon);
    icon.SetupName();
    CHECK(icon.Owner().Name == "LevelTargetAnimatedView");
    icon.PlayBounceAnim();
    player.Wait(0.6);
    CHECK((goal.TargetCount->Value == "12" && Playing(*icon.SparkEffectAnimation) == "in"));
    // The icon started at the scale of 2 given in the XML, and 0.6 seconds after the bounce began
    // it stands at 2.5.
    CHECK(icon.Owner().Transform.LocalScale.X == 2.5f);

    auto& round = PutText<PrestigeView>(
        R"(<object><PrestigeView PrestigeRoot="Crown"/><object name="Crown"/></object>)");
    // The view hides the crown by itself when it starts; the wait gives it that time.
    player.Wait(0.1);
    CHECK(!round.PrestigeRoot->IsActive());
    player.State().ProgressController->StartPrestige();
    round.Refresh();
    CHECK(round.PrestigeRoot->IsActive());

    auto& waves = PutText<KestrimLevelEffect>(R"(<object>
        <KestrimLevelEffect Waves="." StartAnimation="in" LoopAnimation="idle"/>
        <SkeletonGraphic Data="Widgets/Level/FeastSkeleton"/><SkeletonGraphicsWrapper/></object>)");
    // Starts with "in"; by the end of the wait the effect must have gone over to its loop, "idle".
    waves.StartAppearAnimation(*waves.Waves, {&waves, &KestrimLevelEffect::OnWavesTransitionEnded});
    player.Wait(0.6);
    CHECK(Playing(*waves.Waves) == "idle");
}

TEST_CASE("A chosen booster moves by its skeleton, or else jumps") {
    Hud player;
    // The two items differ on purpose: BookWorm has a skeleton to play, CandleLight has a sprite
    // alone and has to move without one. LetterClue is left out, for the error at the end.
    auto& view = PutText<BoosterAnimationView>(R"(<object><Image/>
        <BoosterAnimationView AssetsHolder="." SkeletonGraphic="Skeleton" ClickAnimation="in"/>
        <BoosterAssetsHolder><AssetHolderItems>
            <item Type="BookWorm" Sprite="boosters/BookWorm" Animation="Widgets/Level/FeastSkeleton"/>
            <item Type="CandleLight" Sprite="boosters/CandleLight"/>
        </AssetHolderItems></BoosterAssetsHolder>
        <object name="Skeleton"><SkeletonGraphic/><SkeletonGraphicsWrapper/></object></object>)");
    view.SetupDefaultView(BoosterType::BookWorm);
    view.OnSelectView(BoosterType::BookWorm);
    player.Wait(0.2);
    CHECK(Playing(*view.SkeletonGraphic) == "in");
    player.Wait(0.6);
    // After the click animation the skeleton rests at the very start of "idle": it is set, but its
    // time does not run.
    CHECK((Playing(*view.SkeletonGraphic) == "idle" && view.SkeletonGraphic->GetCurrentTime() == 0));

    view.SetupDefaultView(BoosterType::CandleLight);
    view.OnSelectView(BoosterType::CandleLight);
    // Caught in the middle of the jump, while the picture is still larger than its normal size.
    player.Wait(0.15);
    CHECK((!view.SkeletonGraphic->IsRunning() && view.Owner().Transform.LocalScale.X > 1.05f));

    player.ExpectError("Can't find sprite by type LetterClue");
    view.SetupSpriteByType(BoosterType::LetterClue);
}

TEST_CASE("An ad before a level brings a booster that the player has not chosen") {
    Hud player({.Wins = 29, .HasAds = true});
    auto& lots = *player.State().RandomBoosterController;
    // Stops the test here if the ad offer is not open at this level, since the steps below would
    // then fail for an unclear reason.
    REQUIRE(lots.IsEnabledRandomBoosterOnCurrentLevel());
    int earned = 0;
    auto& offer = player.Put<PreLevelAdBoostView>("Boosters/AdBoost");
    offer.Init([&] { ++earned; });
    // Tells the offer that three boosters are chosen already, which leaves BookWorm as the one the
    // ad may bring.
    for (const BoosterType type :
         {BoosterType::CandleLight, BoosterType::ClueBonus, BoosterType::AdditionalReward})
        offer.OnBoosterSelected({type, true});
    player.Wait(3);
    player.Tap("Free");
    player.WaitUntil([&] { return earned == 1; }, "the booster");
    CHECK(lots.SelectedPreLevelAdBoosters() == std::vector{BoosterType::BookWorm});
}
