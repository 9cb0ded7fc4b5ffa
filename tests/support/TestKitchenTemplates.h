#pragma once

#include <utility>

/// The test kitchen's scene and its parts, by name. `{objects}` stands for what a test adds.
inline constexpr std::pair<const char*, const char*> TestKitchenTemplates[] = {
    {"Scene", R"(
<object name="Kitchen" layer="UI">
    <Canvas SortingLayer="Default"/>
    <UICanvas UIElementsParent="Top"/>
    <LevelStarter KitchenUICanvas="."/>
    <object name="Wall" stretch="both">
        <Canvas OverrideSorting="true" SortingOrder="-200"/>
        <Image Color="$paper" RaycastTarget="false"/>
    </object>
    <object name="Top" stretch="both"><SafeArea/></object>
    <object name="Table" size="1536 1900" position="0 -750"><Image Color="$wood" RaycastTarget="false"/></object>
    <object name="Visitors" position="0 400">
        <VisitorsHolder/>
        <object name="Figures"><PoolVisitorView/></object>
        <use template="TestKitchen/Seat" name="Seat1" position="-570 0"/>
        <use template="TestKitchen/Seat" name="Seat2" position="-190 0"/>
        <use template="TestKitchen/Seat" name="Seat3" position="190 0"/>
        <use template="TestKitchen/Seat" name="Seat4" position="570 0"/>
    </object>
    <object name="Stove">
        <DefaultFryingMechanic MachineName="BurgerCutletsMachine" BaseRerorodFoodName="BurgerCutletsRaw"
                BaseRerorodFoodUpgrade="BurgerCutletsRaw" PlateFoodName="BurgerBuns" RerorodFoodProvider="Cutlets"
                RerorodPlaces="Pans" ReadyPlaces="Plates">
            <Addings><item Food="Cheese" Upgrade="Cheese" Provider="Cheese"/></Addings>
        </DefaultFryingMechanic>
        <object name="Plates" position="-200 -20">
            <PlaceGroup AllPlaces="Plate1, Plate2, Plate3"/>
            <use template="TestKitchen/Plate" name="Plate1" position="-300 0"/>
            <use template="TestKitchen/Plate" name="Plate2"/>
            <use template="TestKitchen/Plate" name="Plate3" position="300 0"/>
        </object>
        <object name="Pans" position="-200 -400">
            <RerorodPlaceGroup AllPlaces="Pan1, Pan2, Pan3"/>
            <use template="TestKitchen/Pan" name="Pan1" position="-300 0"/>
            <use template="TestKitchen/Pan" name="Pan2"/>
            <use template="TestKitchen/Pan" name="Pan3" position="300 0"/>
        </object>
        <use template="TestKitchen/Provider" name="Cheese" position="500 -20"><Image Color="$honey"/></use>
        <use template="TestKitchen/Provider" name="Cutlets" position="500 -400"><Image Color="$tomato-light"/></use>
    </object>
    <object name="Sodas" size="900 240" position="-200 -800">
        <Image Color="$sky-light"/>
        <TapListener/>
        <SeparatePlacesAutoCooker MachineName="SodaMachine" RawFoodName="SodaRaw" RerorodPlaces="."/>
        <RerorodPlaceGroup AllPlaces="Cup1, Cup2, Cup3" GroupTapListener="."/>
        <use template="TestKitchen/Pan" name="Cup1" position="-300 0"><Image RaycastTarget="false" Color="$paper"/></use>
        <use template="TestKitchen/Pan" name="Cup2"><Image RaycastTarget="false" Color="$paper"/></use>
        <use template="TestKitchen/Pan" name="Cup3" position="300 0"><Image RaycastTarget="false" Color="$paper"/></use>
    </object>
    <object name="More" position="0 -1300">{objects}</object>
    <object name="Pools">
        <LevelPoolsHolder/>
        <object name="Foods"><FoodPoolsHolder/></object>
        <object name="Timers"><TimerPoolsHolder/></object>
        <object name="Trays">
            <FlyingOrdersPool/>
            <object name="Tray"><FlyingToOrderPlace/><FlyingPlacePoolItem FlyingPlace="."/></object>
        </object>
    </object>
    <object name="Coins">
        <Canvas OverrideSorting="true" SortingLayer="UI" SortingOrder="-1"/>
        <FlyingItemsManager OrderCoinsTextAnimator="Text" TipsSmileAnimator="Smiles"/>
        <use template="Widgets/Kitchen/CoinsText" name="Text"/>
        <object name="Smiles">
            <TipsSmileAnimator TipsSmileTemplate="Smile" InitialPoolSize="1" TipsSmileAppearanceTime="0.2"
                    TipsSmileFloatingUpTime="0.6" TipsSmileFloatingUpDistance="200" TipsSmileDisappearanceTime="0.2"/>
            <object name="Smile" size="120 120" active="false"><Image Sprite="icons/like" RaycastTarget="false"/><CanvasGroup/></object>
        </object>
    </object>
</object>)"},

    {"Seat", R"(
<object>
    <VisitorOrderController View="Bubble"/>
    <object name="Visitor"><VisitorController WalkDuration="1"/></object>
    <object name="Bubble" position="0 560">
        <OrderController/>
        <OrderView RootCanvasGroup="Body" BubbleRoot="Body" OrderSlider="Body/Patience" AppearAnim="OutBack"/>
        <object name="Body" size="300 600">
            <Image Sprite="ui/panel" Type="Sliced" RaycastTarget="false"/>
            <CanvasGroup/>
            <use template="TestKitchen/Slot" name="Slot1" position="0 205"/>
            <use template="TestKitchen/Slot" name="Slot2" position="0 60"/>
            <use template="TestKitchen/Slot" name="Slot3" position="0 -85"/>
            <object name="Patience" position="0 -215">
                <Slider/>
                <OrderSlider Hearts="Heart1, Heart2, Heart3" Frame="Frame"/>
                <object name="Frame" size="260 90"><Image Color="$tomato-light" RaycastTarget="false"/><AlphaAnimationImageWrapper/></object>
                <use template="TestKitchen/Heart" name="Heart1" position="80 0"/>
                <use template="TestKitchen/Heart" name="Heart2"/>
                <use template="TestKitchen/Heart" name="Heart3" position="-80 0"/>
            </object>
        </object>
    </object>
</object>)"},

    {"Slot", R"(
<object>
    <OrderItemController/>
    <OrderItemView CheckmarkAnimation="Checkmark" AnimationName="work" DefaultSkin="plain"/>
    <use template="TestKitchen/Sparkle" name="Checkmark"><SkeletonGraphicsWrapper/></use>
</object>)"},

    {"Heart", R"(
<object size="76 76">
    <OrderHeart HeartRectTransform="." HeartSlider="." HeartAnimation="Icon"/>
    <Slider Fill="Icon"/>
    <object name="Icon" size="76 76"><Image Sprite="icons/life" Type="Filled" RaycastTarget="false"/><ObjectScaleAnimation/></object>
</object>)"},

    {"Plate", R"(
<object size="240 200">
    <Image Color="$paper-light"/>
    <TapListener/>
    <FoodPlace TapListener="." TrashFoodEffect="Trash"/>
    <object name="Trash">
        <ParticleSystem Sprite="ui/circle" PlayOnEnable="false"/>
        <TrashFoodEffect RandomBubbles="." BaseEffect="Puff"/>
        <use template="TestKitchen/Sparkle" name="Puff"><SkeletonAnimationWrapper/></use>
    </object>
</object>)"},

    {"Pan", R"(
<object size="240 200">
    <Image Color="$ash"/>
    <TapListener/>
    <FoodPlace TapListener="."/>
    <DefaultRerorodPlace/>
    <object name="Timer" position="0 140"><RerorodTimerHolder/></object>
</object>)"},

    {"Provider", R"(<object size="240 200"><Image/><TapListener/><FoodProvider TapListener="."/></object>)"},

    {"Timer", R"(
<object size="200 30">
    <Image Color="$ink" RaycastTarget="false"/>
    <CanvasGroup/>
    <RerorodTimerView ProgressBar="Bar"/>
    <object name="Bar" stretch="both" margin="4"><Image Sprite="ui/bar-basil" Type="Filled" RaycastTarget="false"/></object>
</object>)"},

    {"Coin", R"(
<object size="70 70">
    <Image Sprite="icons/coin" RaycastTarget="false"/>
    <FlyingRewardBehaviour RewardMoveDuration="0.5"/>
    <FlyingReward FlyingComponent="."/>
</object>)"},

    {"Sparkle", R"(<object><SkeletonGraphic Data="TestKitchen/SparkleSkeleton"/></object>)"},

    {"SparkleSkeleton", R"(
<skeleton>
    <bone name="sign"/>
    <part name="sign" bone="sign"/>
    <skin name="plain"><part name="sign" sprite="icons/check"/></skin>
    <skin name="golden"/>
    <animation name="work" length="2"><part name="sign" alpha="0 0; 0.2 1; 1.6 1; 2 0"/></animation>
    <animation name="rest" length="1"/>
</skeleton>)"},

    {"Visitor", R"(
<object name="Visitor_Anna" layer="UI">
    <Canvas OverrideSorting="true"/>
    <VisitorView/>
    <VisitorViewPoolItem/>
    <object name="Figure"><SkeletonGraphic Data="TestKitchen/VisitorSkeleton" Animation="idle"/><SkeletonGraphicsWrapper/></object>
</object>)"},

    {"VisitorSkeleton", R"(
<skeleton>
    <bone name="body"/>
    <part name="body" bone="body" sprite="TestKitchen/Figure"/>
    <animation name="idle" length="1"/>
    <animation name="happy" length="1"><bone name="body" y="0 0; 0.5 40; 1 0"/></animation>
    <animation name="wait" length="1"><bone name="body" rotation="0 0; 0.5 5; 1 0"/></animation>
    <animation name="angry" length="1"><bone name="body" x="0 0; 0.3 20; 0.6 -20; 1 0"/></animation>
</skeleton>)"},
};
