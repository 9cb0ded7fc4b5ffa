#include "Session.h"
#include "engine/files/Resources.h"
#include "game/core/ads/providers/AppLovinAdvertisementProvider.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/context/RerorodConfigLoader.h"
#include "game/core/loading/LoadingService.h"
#include "game/events/LevelEvents.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/level/PlayLevelFlowManager.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/shop/offers/NoAdsOfferWindow.h"
#include "services/Services.h"
#include "services/ad_mediation/AdMediationStandIn.h"
#include "support/Heard.h"

namespace {

void UnlockBoosters(GameState& state) {
    state.BoostersController->Cheat_UnlockAllBoosters();
}

int32_t StockOf(BoosterType type) {
    return Player::State().BoostersController->GetBoosterAmount(type);
}

/// Before the day's first win there are no interstitials.
void WinOnce(GameState& state) {
    state.ProgressController->FinishLevel({{"Rido"}, Wins - 1}, LevelFinishReason::LevelWon);
}

/// One that comes whenever it is asked for.
Launch WithInterstitial(const std::string& placement) {
    return {.Prepare = [placement] {
        EditConfig("Main/AdsConfig", "\"" + placement + "\"", "\"unused\"");
        EditConfig("Main/AdsConfig", "<placements>",
                   "<placements><placement name=\"" + placement +
                       R"(" enabled="true" type="Interstitial" daily_limit="9"/>)");
        EditConfig("Main/AdsConfig", R"(should_show_android="false")", R"(should_show_android="true")");
    }};
}

/// As when a test with a longer list has ended: the next load reads the shorter one.
void PublishLevels(const std::string& config, int count) {
    const std::string file = "Configs/Balance/" + config + ".xml";
    Engine::Resources& files = Engine::Resources::Shared();
    const std::string text = files.Text(file).value();
    size_t end = 0;
    for (int i = 0; i < count; ++i) end = text.find("</level>", end) + 8;
    files.Add(file, text.substr(0, end) + "</levels></root>");
    OrvantaContext::Instance().ConfigsLoader->ClearEmbeddedConfigs();
}

}  // namespace

TEST_CASE("two presses start one level, also with an ad between them") {
    for (const Launch& launch : {Launch(), WithInterstitial("interstitial_level_start")}) {
        Session player(Progress::AfterWins(Wins), launch);
        WinOnce(player.State());
        player.Wait(1);
        Heard<LevelStarted> starts;
        const auto flow = GameState::TryGetManager<PlayLevelFlowManager>();
        for (int i = 0; i < 2; ++i) flow->TryPlayCurrentLevel({}, {}, false).Forget();
        if (launch.Prepare) player.WatchAd();
        player.WaitForPuzzle();
        CHECK(starts.size() == 1);
        CHECK(player.Lives() == 4);
    }
}

TEST_CASE("a level whose ad never comes does not call back a player who has gone elsewhere") {
    Session player(Progress::AfterWins(Wins), WithInterstitial("interstitial_level_start"));
    WinOnce(player.State());
    player.Wait(1);
    Services::Script<Services::AdMediationStandIn>().Manner = Services::Manner::Hangs;
    GameState::TryGetManager<PlayLevelFlowManager>()->TryPlayCurrentLevel({}, {}, false).Forget();
    player.Wait(1);
    OrvantaContext::Instance().LoadingService->GoEntryPoint();  // as after a sign-in that brings another save
    player.Wait(2);
    player.WaitForScene("Start");
    Heard<LevelStarted> starts;
    player.LetPass(Runtime::TimeSpan::FromSeconds(AppLovinAdvertisementProvider::AdTimeLimit));
    player.Wait(3);
    CHECK(starts.empty());
    CHECK(player.Scene() == "Start");
}

TEST_CASE("each end of a level has its interstitial, and goes on after it") {
    const std::pair<const char*, void (*)(Session&)> ends[] = {
        {"interstitial_level_left", [](Session& player) { player.Level()->LeaveLevel(true); }},
        {"interstitial_failed_level",
         [](Session& player) { player.Level()->StartLoseLevel(LevelFinishReason::LevelLost); }},
        {"interstitial_end_of_level", [](Session& player) {
             player.Win();
             player.Tap("Collect");
             player.WaitFor<NoAdsOfferWindow>();
             player.Tap("NoAdsOfferWindow/Close");
         }}};
    for (const auto& [placement, end] : ends) {
        INFO(std::string(placement));
        Session player(Progress::AfterWins(Wins), WithInterstitial(placement));
        WinOnce(player.State());
        player.Play();
        end(player);
        player.WatchAd();
        player.WaitForScene("Start");
    }
}

TEST_CASE("boosters that the player chooses are paid when the level is there; endless ones are free") {
    Session player(Progress::AfterWins(Wins).With(UnlockBoosters));
    const int32_t candles = StockOf(BoosterType::CandleLight), worms = StockOf(BoosterType::BookWorm);
    GameState::TryGetManager<BoosterManager>()->AddEndlessBooster(BoosterType::BookWorm,
                                                                  Runtime::TimeSpan::FromHours(1));
    player.Tap("Boosters/CandleLight");
    player.Play();
    CHECK(player.State().LevelController->ActiveBoosters ==
          std::vector<ActiveBoosterInfo>{{BoosterType::CandleLight, true}, {BoosterType::BookWorm, false}});
    CHECK(StockOf(BoosterType::CandleLight) == candles - 1);
    CHECK(StockOf(BoosterType::BookWorm) == worms);
    player.Win();
    CHECK(player.State().LevelController->ActiveBoosters.empty());
}

TEST_CASE("a level that new configs no longer have costs nothing, and leads on to what comes instead") {
    for (const auto& [launch, levels] :
         {std::pair(Launch(), "GameLevelsConfig_en"), {Crosswords, "CrosswordsConfig"}}) {
        INFO(std::string(levels));
        Session player(Progress::AfterWins(Wins + 1).With(UnlockBoosters), launch);
        const int32_t candles = StockOf(BoosterType::CandleLight);
        if (launch.Arguments.empty()) player.Tap("Boosters/CandleLight");  // crosswords have none
        PublishLevels(levels, Wins);
        player.Tap("NextLevel/Play");
        player.WaitUntil([&] { return player.Scene() != "Start"; }, "the way to it");
        player.WaitForScene("Start");
        CHECK(player.Lives() == 5);
        CHECK(StockOf(BoosterType::CandleLight) == candles);
        CHECK(!player.State().LevelController->CurLevelId.IsValid());
        CHECK(player.State().LevelController->ActiveBoosters.empty());
        player.Tap("NextLevel/Play");
        player.Tap("Start the round");
        player.Tap("RewardWindow/Collect");
        player.WaitFor("Round I");
        player.Play();
        CHECK(player.State().LevelController->ActiveBoosters.empty());
    }
}

TEST_CASE("a booster won with a video costs none of the player's own, and a tutorial's gift is used up") {
    Session player(Progress::AfterWins(Wins));
    player.State().BoostersController->AddBoosters(BoosterType::CandleLight, 1, "test");
    player.State().RandomBoosterController->SelectPreLevelBoosterByAd(BoosterType::CandleLight);
    player.State().BoostersController->AddBoostersForTutorial(BoosterType::BookWorm);
    Heard<LevelStarted> starts;
    player.Enter({player.State().ProgressController->CurrentLevelId(),
                  {BoosterType::CandleLight, BoosterType::BookWorm}});
    player.WaitForScene("Level");
    CHECK(starts.at(0).RandomBoosterUsage == RandomBoosterUsage::Applied);
    CHECK(starts.at(0).ActiveBoosters ==
          std::vector<ActiveBoosterInfo>{{BoosterType::CandleLight, false}, {BoosterType::BookWorm, false}});
    CHECK(StockOf(BoosterType::CandleLight) == 1);
    CHECK(StockOf(BoosterType::BookWorm) == 0);
    CHECK(player.State().BoostersController->PreLevelTutorialBoosters().IsEmpty());
}

TEST_CASE("a player without clues buys one in the middle of a level, and uses it") {
    const auto noClues = [](GameState& state) { state.BoostersController->LooseAllBoosters(); };
    Session player(Progress::AfterWins(Wins).With(UnlockBoosters).With(noClues).With(Coins(1000)));
    player.Play();
    const float solved = PhraseField::Instance->CompletionPercent();
    player.Tap("Clue");
    player.Tap("Buy");
    player.WaitForNoWindow();
    CHECK(player.Coins() == 1000 - GameState::TryGetManager<BoosterManager>()->GetBoosterPackPrice(
                                       BoosterType::LetterClue, false));
    player.Tap("Clue");
    player.WaitUntil([&] { return PhraseField::Instance->CompletionPercent() > solved; }, "the letter");
}

TEST_CASE("a win returns a life above the maximum only to where it was") {
    for (const int32_t bought : {0, 2}) {
        Session player(Progress::AfterWins(Wins));
        player.State().EnergyController->AddEnergyAmount(bought, true, false);
        player.Play();
        player.LetPass(Runtime::TimeSpan::FromHours(1));
        player.Wait(1.1);
        player.Level()->StartCompleteLevel();
        CHECK(player.Lives() == 5 + bought);
    }
}
