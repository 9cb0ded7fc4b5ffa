#include "engine/bundles/Bundle.h"
#include "engine/files/Resources.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/screens/shop/cards/PurchaseItemHeader.h"
#include "game/screens/shop/contents/BoostersGrid.h"
#include "game/screens/shop/contents/CustomGrid.h"
#include "game/screens/shop/contents/TooltipBoosterView.h"
#include "game/screens/shop/icons/NoAdsView.h"
#include "game/screens/shop/offers/OfferTemplateBase.h"
#include "game/screens/shop/offers/SmallOfferTemplate.h"
#include "game/screens/shop/window/ShopCatalogueSwitcher.h"
#include "support/Shopper.h"

// Views that no window of the game uses in these ways.

namespace {

Engine::Ref<Engine::SceneObject> BuildView(const std::string& xml) {
    Engine::Resources::Shared().Add("TestView.xml", xml);
    return Engine::Templates().Build("TestView");
}

RewardPackInfo PackOf(std::vector<RewardItemInfo> rewards) {
    RewardPackInfo pack;
    pack.Rewards = std::move(rewards);
    return pack;
}

/// All texts that can be seen, one after the other.
std::string TextsOf(const Engine::SceneObject& view) {
    std::string texts;
    for (const auto& text : view.GetComponentsInChildren<Engine::Text>()) texts += text->Value + " ";
    return texts;
}

RewardItemInfo Boosters(const char* name, int32_t count) {
    return {name, RewardItemType::Booster, count, {}};
}

}  // namespace

TEST_CASE("boosters take the smallest arrangement that holds them, and make way for a timer") {
    Player player(WithCoins(0));
    const auto view = BuildView(R"(
        <object>
            <BoostersGrid BoosterSprites="template:Widgets/Assets/BoosterSets">
                <Presets>
                    <item PresetObjects="Three" BoosterIcons="Three/1, Three/2, Three/3"/>
                    <item PresetObjects="One" BoosterIcons="One/Big" grid="One"/>
                </Presets>
            </BoostersGrid>
            <use template="Widgets/Shop/BoosterRow" name="Three"><object at="4" active="false"/></use>
            <object name="One">
                <TypedBoosterGrid>
                    <BoosterInitializerEntries><item Initializer="." Category="PreLevel"/></BoosterInitializerEntries>
                </TypedBoosterGrid>
                <BoosterIcon6ImagesInitializer BigBoosterView="Big" BoosterIconInitializer="Row"/>
                <use template="Widgets/Shop/BoosterTile" name="Big"/>
                <use template="Widgets/Shop/BoosterRow" name="Row">
                    <BoosterIconInitializer Timer="Timer" BoostersCanBeOffsetByTimer="../Big" BoosterYOffset="30"
                                            ShopIconsBoosterSprites="template:Widgets/Assets/BoosterSets"/>
                    <object name="Timer"><Text/><TextWrapper/><EndlessBoosterTimer Text="."/></object>
                </use>
            </object>
        </object>)");
    const auto show = [&](std::vector<RewardItemInfo> rewards) {
        view->GetComponent<BoostersGrid>()->Init(PackOf(std::move(rewards)), {});
        return TextsOf(*view);
    };
    CHECK(show({Boosters("BookWorm", 1), Boosters("Unheard of", 2), Boosters("LetterClue", 3),
                Boosters("CandleLight", 4)}) == "x1 x3 ");
    CHECK(show({{"BookWorm", RewardItemType::EndlessBooster, 60, QL::TimeDelta::FromHours(1)}}) == "1h 1h ");
    CHECK(view->Find("One/Big")->Transform.AnchoredPosition.Y == 30);
    CHECK(show({Boosters("BookWorm", 7)}) == "x7 ");
    CHECK(view->Find("One/Big")->Transform.AnchoredPosition.Y == 0);
    CHECK(show({Boosters("LetterClue", 7)}) == "");  // its category has no group here
}

TEST_CASE("a small offer shows the end of ads alone, or among the rest") {
    Player player(WithCoins(0));
    const auto view = BuildView(R"(
        <object>
            <Image/>
            <SmallOfferTemplate DefaultBlockRoot="All" CoinsBlock="All/Coins" CurrencyText="All/Coins/Count"
                                noAdsBlock="All/NoAds" NoAdsOnlyView="Only" OfferBackground="."
                                Coins="All/Coins/Icon" CoinsBackground="."/>
            <object name="All">
                <use template="Widgets/Shop/Coins" name="Coins"/>
                <use template="Widgets/Shop/NoAdsTile" name="NoAds"/>
            </object>
            <use template="Widgets/Shop/NoAdsTile" name="Only"><NoAdsBundleView UseInfiniteSymbol="false"/></use>
        </object>)");
    const auto show = [&](std::vector<RewardItemInfo> rewards) {
        view->GetComponent<SmallOfferTemplate>()->Init(*Shop().GetSaleInfo("starter"),
                                                       PackOf(std::move(rewards)));
        return TextsOf(*view);
    };
    CHECK(show({{"NoAds", RewardItemType::NoAds, 7'200'001, {}}}) == "Forever ");
    CHECK(show({{"NoAds", RewardItemType::NoAds, 7'200'000, {}},
                {"Soft", RewardItemType::Currency, 1500, {}}}) == "1500 5000d ");
}

TEST_CASE("a medium offer shows boosters and the time without ads, and leaves coins out") {
    Player player(WithCoins(0));
    const auto view = BuildView(R"(
        <object>
            <MediumOfferTemplate noAdsBlock="NoAds" BoosterSprites="template:Widgets/Assets/BoosterSets">
                <OfferPresets><item PresetObjects="One" BoosterIcons="One" LifeCounter="Lives"/></OfferPresets>
            </MediumOfferTemplate>
            <use template="Widgets/Shop/BoosterTile" name="One"/>
            <object name="Lives"><LifeCounter/></object>
            <use template="Widgets/Shop/NoAdsTile" name="NoAds"/>
        </object>)");
    view->GetComponent<MediumOfferTemplate>()->Init(*Shop().GetSaleInfo("starter"),
                                                    PackOf({{"Soft", RewardItemType::Currency, 1500, {}},
                                                            Boosters("BookWorm", 2),
                                                            {"NoAds", RewardItemType::NoAds, 120, {}}}));
    CHECK(TextsOf(*view) == "x2 2h ");
}

TEST_CASE("a listed booster tells its number, or how long it lasts") {
    Player player(WithCoins(0));
    const auto view = Engine::Templates().Build("Widgets/Events/ListedBooster");
    view->GetComponent<TooltipBoosterView>()->Init(3, nullptr);
    CHECK(TextsOf(*view) == "3 ");
    view->GetComponent<TooltipBoosterView>()->InitDuration(QL::TimeDelta::FromHours(2), nullptr);
    CHECK(TextsOf(*view) == "2h ");
}

TEST_CASE("a card's header takes a colour that it has, and hides for another") {
    Player player(WithCoins(0));
    const auto header = BuildView(R"(
        <object>
            <Image/>
            <PurchaseItemHeader HeaderBack="." HeaderText="Words">
                <HeaderResources><item Type="Green" Sprite="ui/toggle-on" FontMaterial="title"/></HeaderResources>
            </PurchaseItemHeader>
            <object name="Words"><Text/></object>
        </object>)")
                            ->GetComponent<PurchaseItemHeader>();
    header->SetupHeader(HeaderType::Green);
    CHECK(header->HeaderBack->Sprite == header->HeaderResources[0].Sprite);
    CHECK(header->Owner().IsActive());
    header->SetupHeader(HeaderType::Blue);
    CHECK(!header->Owner().IsActive());
}

TEST_CASE("the mark for the end of ads follows purchases that succeed, while it listens") {
    Player player(WithCoins(0));
    const auto mark = Engine::SceneObject::Create("Mark")->AddComponent<NoAdsView>();
    const auto isShownAfter = [&](bool success) {
        QL::EventManager::Fire(PurchaseStateUpdated{nullptr, success, PurchaseFailReason::Unknown});
        return mark->Owner().IsActive();
    };
    mark->Init();
    CHECK(isShownAfter(false));
    CHECK(!isShownAfter(true));
    Player::State().AdvertisementController->AddNoAdsTime(QL::TimeDelta::FromValues(36500, 0, 0, 0));
    mark->Deinit();
    CHECK(!isShownAfter(true));
    mark->Init();
    CHECK(isShownAfter(true));
}

TEST_CASE("a grid's last row stands in the middle") {
    Player player(WithCoins(0));
    const auto view = BuildView(R"(
        <object size="320 400">
            <CustomGrid CellSize="100 100" Spacing="10 20" ElementsInRow="3"/>
            <object/><object/><object/><object/><object/>
        </object>)");
    view->GetComponent<CustomGrid>()->Init();
    CHECK(view->Child(2)->Transform.AnchoredPosition == Engine::Vector2{220, 0});
    CHECK(view->Child(3)->Transform.AnchoredPosition == Engine::Vector2{55, -130});
    CHECK(view->Child(4)->Transform.AnchoredPosition == Engine::Vector2{165, -130});
}

TEST_CASE("the switch to all offers is used once, and a filter tells when it is newly chosen") {
    Player player(WithCoins(0));
    const auto view = BuildView(R"(
        <use template="Widgets/Shop/GreenButton">
            <ShopCatalogueSwitcher ButtonWrapper="." ButtonText="Label"/>
            <LocaleTextDynamic at="Label"/>
            <ShopFilter ImageWrapper="Body" OnSprite="ui/toggle-on" OffSprite="ui/toggle-off"/>
            <ImageWrapper at="Body"/>
        </use>)");
    const auto button = view->GetComponent<Engine::Button>();
    int choices = 0;
    view->GetComponent<ShopFilter>()->Init([&](ShopFilter&) { ++choices; });
    button->Click();
    button->Click();
    CHECK(choices == 1);

    ShopFilter::SectionType section = ShopFilter::SectionType::OnlyBest;
    const auto switcher = view->GetComponent<ShopCatalogueSwitcher>();
    switcher->OnCatalogueSwitched.Subscribe(
        nullptr, {&section, "Hear", [&](ShopFilter::SectionType chosen) { section = chosen; }});
    switcher->Init(section);
    CHECK(TextsOf(*view) == "More offers ");
    button->Click();
    CHECK(section == ShopFilter::SectionType::All);
    CHECK(!view->IsActive());
}
