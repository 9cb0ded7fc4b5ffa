#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/World.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/config/tutorials/TutorialsConfig.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "game/core/tutorials/TutorialsController.h"
#include "game/events/SceneEvents.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "game/screens/room/hud/NextLevelButton.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"
#include "game/screens/tutorial/TutorialView.h"
#include "game/screens/tutorial/view/TutorialCircleView.h"
#include "ql/core/EventManager.h"
#include "runtime/DateTime.h"
#include "support/Room.h"

using namespace Rerorod;

namespace {

bool HasSeenTutorial(const std::string& name) {
    return Player::State().TutorialsController->IsShownTutorial(name, "Common");
}

void AnnounceTheRoom() {
    QL::EventManager::Fire(SceneLoadCompleted{{{SceneType::Start, "Start"}, SceneType::Start}});
}

/// A tutorial that does only what its test tells it.
struct PuppetTutorial : BaseTutorialHandler {
    std::string TutorialName() const override { return "Puppet"; }
    std::string Restaurant() const override { return "Common"; }
    std::string GetTextForBubble() const override { return "Step " + std::to_string(CurrentStepIndex()); }
    void OnTutorialScreenTap() override { ++Taps; }
    void Init() override {}
    void DeInit() override {}

    int Taps = 0;
};

}  // namespace

TEST_CASE("Tutorials are due within their levels") {
    Player player(Progress::AfterWins(4));
    for (const auto& [levels, isDue] :
         {std::pair{"", true}, {"4", true}, {"3-4", true}, {"4+", true}, {"5+", false}, {"1-3", false}}) {
        TutorialInfo info;
        info.Restaurant = "Common";
        info.Level = levels;
        info.OnAfterParsing();
        CHECK_MESSAGE(player.State().TutorialsController->IsRequiredLevelReached(info) == isDue, info.Level);
    }
}

TEST_CASE("The hard level is explained once, when its window opens") {
    Player player(Progress::AfterWins(14));
    player.Wait(1);
    WindowHelperHolder::RoomHelper()->ShowStartLevelWindow();
    player.WaitFor("This level is hard");
    CHECK_FALSE(player.Sees("Tap to continue"));
    player.WaitFor("Tap to continue");
    player.TapAt({540, 1200});
    CHECK_FALSE(TutorialView::Current()->IsActive());
    CHECK(player.State().TutorialsController->GetTutorialsShownOnCurrentLevel() ==
          std::vector<TutorialId>{{"HardLevel", "Common"}});
    player.Restart();
    CHECK(HasSeenTutorial("HardLevel"));
}

TEST_CASE("A tutorial that its scene cuts short takes the overlay along") {
    Player player(Progress::AfterWins(14));
    player.Wait(1);
    WindowHelperHolder::RoomHelper()->ShowStartLevelWindow();
    player.WaitFor("This level is hard");
    OrvantaContext::Instance().LoadingService->GoToStart();
    player.Wait(0.2);
    player.WaitForScene("Start");
    player.Wait(3);
    CHECK_FALSE(TutorialView::Current()->IsActive());
    CHECK_FALSE(HasSeenTutorial("HardLevel"));
}

TEST_CASE("A day after the sponsor's chest came, a hand points at the coins") {
    const auto window = Engine::GraphicsDevice::OpenNull(1080, 2340);
    Player player(Progress::AfterWins(24));
    player.LetPass(Runtime::TimeSpan::FromHours(23));
    player.Wait(2);
    AnnounceTheRoom();
    CHECK_FALSE(TutorialView::Current()->IsActive());
    player.LetPass(Runtime::TimeSpan::FromHours(1));
    AnnounceTheRoom();
    player.WaitFor("Short of coins?");

    const Engine::Vector2 playButton = Player::PlaceOf(player.Find<NextLevelButton>()->Owner());
    player.TapAt(playButton);
    SUBCASE("through the hole to the shop") {
        SUBCASE("at once") {}
        SUBCASE("after a notch has moved the coins") {
            Engine::Device::Shared().Profile.Screen.SafeArea.Height -= 200;
        }
        SUBCASE("after the window has changed its shape") {
            window->Resize(700, 2000);
        }
        player.Wait(0.2);
        player.Tap("TopBar/Coins");
        player.WaitFor("ShopWindow");
        player.Wait(1.5);
        player.Tap("ShopWindow/Safe/Top/Close");
    }
    SUBCASE("a stuck player may skip it") {
        player.Wait(4);
        CHECK_FALSE(player.Sees("Skip"));
        player.TapAt(playButton);
        player.Tap("Skip");
    }
    player.Wait(1);
    CHECK(HasSeenTutorial("SponsorReward"));
    CHECK_FALSE(TutorialView::Current()->IsActive());
    CHECK(player.Scene() == "Start");
}

TEST_CASE("Steps come in their order, and one that is refused leaves the tutorial idle") {
    Player player(Progress::AfterWins(3));
    const auto puppet = std::make_shared<PuppetTutorial>();
    player.ExpectError("TutorialSettings is null");
    CHECK_FALSE(puppet->TryStartStep(0));
    CHECK_FALSE(puppet->IsTutorialActive());

    puppet->TutorialSettings = Room::Add<TutorialSettings>(R"(
        <object><TutorialSettings><TutorialSteps>
            <item><HoleScreens><item HoleScale="1 1"/><item HoleScale="1 1"/></HoleScreens><Bubble Enable="true"/></item>
            <item UseCustomView="true" CustomTutorialView="Empty"><Bubble Enable="true"/></item>
        </TutorialSteps></TutorialSettings><object name="Empty"><EmptyTutorialView/></object></object>)");
    const Engine::Ref<Engine::SceneObject> bar = Room::Screen().Find("Safe/Free/Play/TopBar");
    const auto circles = [] { return Engine::World::Get().FindComponents<TutorialCircleView>().size(); };
    CHECK_FALSE(puppet->TryStartStep(1));
    player.ExpectError("not found for target[2]");
    CHECK(puppet->TryStartStep(0, {bar->Find("Avatar"), bar->Find("Coins"), bar->Find("Settings")}));
    CHECK(circles() == 2);
    player.TapAt(Player::PlaceOf(*bar->Find("Settings")));
    CHECK(puppet->Taps == 1);
    CHECK_FALSE(puppet->TryCompleteTutorial());

    puppet->StartNextStep();
    CHECK(circles() == 0);
    CHECK_FALSE(player.Sees("Step 1"));
    CHECK(puppet->TryCompleteTutorial());
}
