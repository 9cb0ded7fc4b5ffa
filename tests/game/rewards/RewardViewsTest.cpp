/*
 * Checks the views that show rewards and let them fly: paths, windows, piles of coins, amounts,
 * rows, flashes, bubbles and hints. Most cases build a small object from XML inside a running
 * game, set it up with an item and look at it after a measured wait. The sample item view comes
 * from the game's own templates, so custom views are tested around the same inner view that the
 * game gives them. Times and sizes are compared with sums that show where they come from.
 */
#include <memory>
#include <vector>

#include "engine/bundles/Bundle.h"
#include "engine/math/Vector.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/common_ui/views/HintView.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/screens/rewards/RewardPopupView.h"
#include "game/screens/rewards/RewardWindow.h"
#include "game/screens/rewards/flight/FlyingRewardBehaviour.h"
#include "game/screens/rewards/flight/FlyingRewardsHelper.h"
#include "game/screens/rewards/views/BaseRewardItemView.h"
#include "game/screens/rewards/views/CustomRewardItemView.h"
#include "game/screens/rewards/views/RewardCountView.h"
#include "game/screens/rewards/views/RewardEffect.h"
#include "game/screens/rewards/views/RewardItemView.h"
#include "game/screens/rewards/views/RewardItemViewsHolder.h"
#include "game/screens/rewards/views/ShowRewardAnimation.h"
#include "game/screens/rewards/views/SoftCurrencyRewardItemView.h"
#include "game/screens/rewards/views/UiRewardCollectEffect.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "game/screens/room/hud/MetaTopUI.h"
#include "support/Room.h"

using namespace Rerorod;

using Room::Coins;

namespace {

// The item gets a copy of the info of its own, so a temporary may be passed.
RewardItem ItemOf(const RewardItemInfo& info) {
    return RewardItem(std::make_shared<RewardItemInfo>(info));
}

// This is the component of the template's model; no instance is made here.
Engine::Ref<RewardItemView> SampleItemView() {
    return Engine::Templates().Model("Widgets/Rewards/Item")->GetComponent<RewardItemView>();
}

}  // namespace

TEST_CASE("Flights follow their curve, or bend by chance") {
    // A path is plain arithmetic, so a bare world without a game is enough to hold the object.
    Engine::World world;
    const auto flight = Engine::SceneObject::Create("Icon")->AddComponent<FlyingRewardBehaviour>();
    flight->PathCurve = Engine::Ease::InQuad;
    const auto path = flight->ConstructPath({0, 0, 5}, {100, 200, 5});
    REQUIRE(path.size() == 11);
    // Eleven points make ten steps, so point 5 is halfway: x is 50, and y follows the square of
    // the half, 0.25 * 200 = 50. The depth is 140 whatever the ends say.
    CHECK(path[5] == Engine::Vector3(50, 50, 140));
    CHECK(path[10] == Engine::Vector3(100, 200, 140));

    flight->RandomizePath = true;
    const auto bent = flight->ConstructPath({0, 0, 0}, {1000, 0, 0});
    REQUIRE(bent.size() == 3);
    // The middle point is drawn by chance, so the check allows a distance of 50 around the centre
    // instead of naming a point.
    CHECK((bent[1] - Engine::Vector3(500, 0, 280)).Length() <= 50);
}

TEST_CASE("A window's items fly to counters that come back for them") {
    Player player(
        Room::Waiting({Coins(500), {"Life", RewardItemType::Energy, 2}}, RewardsTrack::AllPurchases));
    RewardWindow& window = player.WaitFor<RewardWindow>();
    player.Wait(2);
    // Kept from before the flight, to see later that this very view has been hidden.
    const Engine::Ref<BaseRewardItemView> coins = window.RewardHolder()->ActiveItems.at(0);
    window.PlayRewardsAnimation(true);
    // Still in the air: the counter must not show the coins before they have landed.
    player.Wait(0.6);
    CHECK(Room::CoinsShown() == "0");
    CHECK_FALSE(player.Sees("+2"));
    const Engine::Vector2 counter = player.Find<CurrencyUI>()->RewardTarget->Transform.GetPosition();
    // The target for the flight has to be the place of the counter on the screen; the conversion
    // to two dimensions leaves the depth out.
    CHECK(Engine::Vector2(player.Find<CurrencyUI>()->RewardTargetPosition()) == counter);
    player.Wait(0.9);
    CHECK_FALSE(coins->ActiveInHierarchy());
    CHECK(player.Sees("+2"));
    // About 2.5 seconds after the start the counter has taken in all the coins and the panel has
    // gone again.
    player.Wait(1);
    CHECK(Room::CoinsShown() == "500");
    CHECK_FALSE(player.Find<MetaTopUI>()->IsShown());
}

TEST_CASE("Each coin of a pile takes off from its own place") {
    Player player(Progress::AfterWins(3));
    const auto pile = Room::Add<SoftCurrencyRewardItemView>(R"(
        <object>
            <SoftCurrencyRewardItemView Animation="Pile/Flash" CoinsRoot="." Coins="A, B" DoubleCoins="A, B, C" DelayBetweenFlyingCoins="0.1"/>
            <use template="Widgets/Rewards/Landing" name="Pile"/>
            <object name="A" position="-300 0"><SoftCurrencyCoinView/></object>
            <object name="B" position="300 0"><SoftCurrencyCoinView/></object>
            <object name="C"><SoftCurrencyCoinView/></object>
        </object>)");
    pile->Init(ItemOf(Coins(50)), SampleItemView());
    // A constant scale and no variation take chance out of the flight, so its length and places
    // can be foretold.
    pile->FlySettings->ScaleEase = Engine::Curve::Constant(1);
    pile->FlySettings->Variation = 0;
    CHECK_FALSE(pile->Coins[0]->ActiveInHierarchy());
    const Engine::Sequence flight = pile->GetFlyingAnimation(0, false);
    // The 0.1 is the delay between the two coins. The third coin belongs to the doubled pile and
    // must not take part.
    CHECK(flight.Duration() == doctest::Approx(0.5 + 0.1 + 0.6 + 0.5));
    CHECK_FALSE(pile->DoubleCoins[2]->ActiveInHierarchy());

    // Sent by way of the other's place, the first would rush to the right without rising.
    player.Wait(0.75);
    const Engine::Vector3 first = pile->Coins[0]->Owner().Transform.GetLocalPosition();
    // The coin started at x = -300, so x + 300 is its way to the right; it must have risen by more
    // than that.
    CHECK(first.Y > first.X + 300);
    player.Wait(1.2);
    CHECK_FALSE(pile->Coins[1]->ActiveInHierarchy());

    pile->Init(ItemOf(Coins(100)));
    pile->SetupDoubleCoins();
    // The doubled pile has three coins, thus two delays of 0.1 instead of one: 1.7 becomes 1.8.
    CHECK(pile->GetFlyingAnimation(0, false).Duration() == doctest::Approx(1.8));
}

TEST_CASE("A star keeps its one trail, and a view without a sample stays empty") {
    Player player(Progress::AfterWins(3));
    const auto star = Room::Add<StarRewardItemView>(
        R"(<object><StarRewardItemView TrailFab="Trail"/><object name="Trail"><Trail/></object></object>)");
    // Announced before the call that logs it. Without a sample the view has nothing to fly, and
    // gives an inactive sequence.
    player.ExpectError("CustomRewardItemView.Init");
    star->Init(ItemOf(Coins(1)), nullptr);
    CHECK_FALSE(star->GetFlyingAnimation(0, false).IsActive());
    star->Init(ItemOf(Coins(1)), SampleItemView());
    // A second Init on the same view takes the new amount but must not hang a second trail on the
    // image.
    star->Init(ItemOf(Coins(2)), SampleItemView());
    CHECK(star->BaseRewardView->RewardImage->Owner().ChildCount() == 1);
    CHECK(star->ActiveCountView()->Value() == 2);
}

TEST_CASE("An item appears by its frames, each step counted from the one before") {
    Player player(Progress::AfterWins(3));
    const auto animation = Room::Add<ShowRewardAnimation>(R"(
        <object>
            <CanvasGroup/>
            <ShowRewardAnimation AlphaItem="." RewardImageTransform="." Fps="10">
                <FadeAnimations><item StartFrame="0" EndFrame="2" EndValue="1"/></FadeAnimations>
                <RewardImageScaleAnimations>
                    <item StartFrame="1" EndFrame="3" EndValue="2"/><item StartFrame="3" EndFrame="5" EndValue="1"/>
                </RewardImageScaleAnimations>
            </ShowRewardAnimation>
        </object>)");
    // The fade starts from hidden. A frame lasts 0.1 seconds here, so the fade over frames 0 to 2
    // is through well before the look at 0.4.
    animation->Hide();
    CHECK(animation->CreateAnimation(animation).Duration() == doctest::Approx(0.6));
    player.Wait(0.4);
    CHECK(animation->AlphaItem->Alpha == 1);
    // At this moment the scale is at or near its peak of 2, hence the wide tolerance.
    CHECK(animation->Owner().Transform.LocalScale.X == doctest::Approx(2).epsilon(0.2));

    player.Wait(0.4);
    // Test hides the item at once and plays anew, which is why the alpha is 0 right after it and 1
    // again later.
    animation->Test();
    CHECK(animation->AlphaItem->Alpha == 0);
    player.Wait(0.7);
    CHECK(animation->AlphaItem->Alpha == 1);
    CHECK(animation->Owner().Transform.LocalScale.X == 1);
}

TEST_CASE("An amount is written by the view that suits it") {
    Player player(Progress::AfterWins(3));
    const auto item = Room::Add<RewardItemView>(R"(
        <object>
            <Image/>
            <RewardItemView RewardImage="." CountViews="Cups, Parts, Time, Lives"/>
            <use template="Widgets/Rewards/Amount" name="Cups"><PrestigeCountView Text="."/></use>
            <use template="Widgets/Rewards/Amount" name="Parts"><BoosterPartCountView Text="." RewardItemTypes="Booster"/></use>
            <use template="Widgets/Rewards/Amount" name="Time"><TimeCountView Text="." RewardItemTypes="NoAds"/></use>
            <use template="Widgets/Rewards/Amount" name="Lives"><RewardCountViewFormatted Text="." RewardItemTypes="Energy"/></use>
        </object>)");
    // In minutes, the unit of the values for NoAds: 90 of them read as 1h 30m, and a minute more
    // than a year already as Forever.
    constexpr int year = 365 * 24 * 60;
    const std::pair<RewardItemInfo, std::string> cases[] = {
        {Coins(5), ""},
        {{"Prestige", RewardItemType::Currency, 5}, "5"},
        {{"LetterClue", RewardItemType::Booster, 2}, R"(<sprite="icon_puzzle" name="icon_puzzle"> x 2)"},
        {{"Energy", RewardItemType::Energy, 3}, "3"},
        {{"NoAds", RewardItemType::NoAds, 90}, "1h 30m"},
        {{"NoAds", RewardItemType::NoAds, year + 1}, "Forever"}};
    for (const auto& [reward, text] : cases) {
        // One view serves all the rewards in turn, so the choice of the counter has to be made
        // afresh by each Init.
        item->Init(ItemOf(reward));
        const Engine::Ref<RewardCountView> count = item->ActiveCountView();
        // Plain coins suit none of the four counters. The reference is then empty and must not be
        // followed.
        CHECK((count ? count->Text->Text()->Value : "") == text);
    }
}

TEST_CASE("A row keeps its views for the next rewards, each for its own class") {
    Player player(Progress::AfterWins(3));
    const auto holder = Room::Add<RewardItemViewsHolder>(
        "<object><RewardItemViewsHolder/><FlyingRewardsHelper/><RewardPreviewRaw/></object>");
    holder->ItemView = SampleItemView();
    const auto helper = holder->Owner().GetComponent<FlyingRewardsHelper>();
    const auto icon = helper->SpawnFlyIcon(Coins(1), {100, 100, 0}, 20);
    CHECK((Engine::Vector2(icon->Owner().Transform.GetPosition()) - Engine::Vector2{100, 100}).Length() <=
          20);
    // The icon already made for coins is handed out again, although amount and place differ.
    CHECK(helper->SpawnFlyIcon(Coins(2), {}, 0) == icon);
    CHECK(helper->ConvertToFlyingRewardType(RewardItemType::EndlessEnergy) == RewardItemType::Energy);

    holder->ResetHolderItems();
    const auto pile = holder->GetOrCreateItemView(
        Room::Add<CurrencyRewardItemView>("<object><CurrencyRewardItemView/></object>"));
    pile->Init(ItemOf(Coins(3)), SampleItemView());
    CHECK(pile->ActiveCountView()->Value() == 3);
    // A custom view draws the reward itself, so the image of the inner view is off while its
    // counter is still used.
    CHECK_FALSE(pile->BaseRewardView->RewardImage->Owner().IsActive());
    CHECK_FALSE(icon->ActiveInHierarchy());

    const auto preview = holder->Owner().GetComponent<RewardPreviewRaw>();
    // Asking for two after three keeps the third view as a spare, so the list does not shrink.
    for (const int count : {3, 2}) preview->Init(count, SampleItemView());
    CHECK(preview->RewardItems.size() == 3);

    const auto title = Room::Add<RewardItemTitleView>(
        R"(<object><Text/><LocaleText Id="Windows.ErrorWindow.NoAd"/><RewardItemTitleView/></object>)");
    title->Setup("Windows.SaleWindow.NoAds");
    CHECK(player.Sees("Forever"));
}

TEST_CASE("A landing's flash can be cut short, and an item's effect fades when it is through") {
    Player player(Progress::AfterWins(3));
    const auto flash = Room::Add<UiRewardCollectEffect>(R"(<use template="Widgets/Rewards/Landing"/>)");
    // Plays the flash again and tells whether it is still on after the given time.
    const auto isSeenAfter = [&](double seconds) {
        flash->Play();
        player.Wait(seconds);
        return flash->Animation->Owner().IsActive();
    };
    // The shorter duration holds for one play: the first flash is gone after 0.15 seconds, the
    // second, played without it, is still there.
    flash->SetupDuration(0.05f);
    CHECK_FALSE(isSeenAfter(0.15));
    CHECK(isSeenAfter(0.15));

    const auto effect = Room::Add<RewardEffect>(
        R"(<object><RewardEffect AnimationName="flash"/><use template="Widgets/Rewards/Landing"/></object>)");
    effect->Play();
    player.Wait(2);
    CHECK(effect->Animation->Animation()->Color.A == 0);
}

TEST_CASE("Bubbles of rewards grow with their items, and only one is open") {
    Player player(Progress::AfterWins(3));
    // Each call makes a popup of its own, so that several can compete for being open.
    const auto bubble = [](size_t items, bool isShown) {
        const auto popup = Room::Add<RewardPopupView>(R"(
            <object><RewardPopupView Layout="." Holder="." ItemViewFab="Item"/><use template="Widgets/Rewards/Item" name="Item"/></object>)");
        popup->Init(ConvertRewardInfosToRewardItems(std::vector(items, Coins(1)), "test"), isShown);
        return popup;
    };
    const auto first = bubble(5, true), second = bubble(6, false);
    // An empty bubble keeps the size of one item. Each further column adds 95 to the width, so
    // five items in a row need 175 + 4 * 95 = 555.
    CHECK(bubble(0, false)->Holder->Transform.GetSize() == Engine::Vector2{175, 160});
    CHECK(first->Holder->Transform.GetSize() == Engine::Vector2{175 + 4 * 95, 160});
    // Six items break into two rows of three: two further columns in width, and 115 more in height
    // for the second row.
    CHECK(second->Holder->Transform.GetSize() == Engine::Vector2{175 + 2 * 95, 160 + 115});

    second->Show();
    // Showing one starts the hiding of the other, so for a while both are moving.
    CHECK((first->IsInProgress() && second->IsInProgress()));
    player.Wait(0.6);
    CHECK(second->IsShown());
    CHECK_FALSE(first->Owner().IsActive());
    // The instant way skips both animations: the other bubble is off at once, without a wait.
    first->InstantShow();
    CHECK_FALSE(second->Owner().IsActive());
}

TEST_CASE("A hint goes with the next touch, unless it is to stay") {
    Player player(Progress::AfterWins(3));
    const auto hint = Room::Add<HintView>("<object><HintView/></object>");
    CHECK_FALSE(hint->Owner().IsActive());
    // The order matters: the first round leaves the hint hidden, so the second also proves that it
    // can be shown again.
    for (const bool stays : {false, true}) {
        hint->NoAutoHide = stays;
        hint->Show();
        // Lets the hint grow to its full size before the touch.
        player.Wait(1);
        CHECK(hint->Owner().Transform.LocalScale.X == 1);
        player.TapAt({540, 1400});
        player.Wait(0.3);
        CHECK(hint->Owner().IsActive() == stays);
    }
}
