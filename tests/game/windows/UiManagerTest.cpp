#include "game/core/windows/BaseUI.h"
#include "game/core/windows/UiManager.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "support/QuietPlayer.h"

using namespace Rerorod;

namespace {

struct Gauge : BaseUI {};
struct RoundGauge : Gauge {};

template <class T>
Engine::Ref<T> AddGauge(bool isIgnored = false) {
    const Engine::Ref<T> gauge = Engine::SceneObject::Create("Gauge")->AddComponent<T>();
    gauge->IgnoreCanvasSetup = true;
    gauge->IgnoredByUIManager = isIgnored;
    gauge->Init();
    return gauge;
}

}  // namespace

TEST_CASE("The scene's counters are found by class, and make way for windows") {
    QuietPlayer player;
    UiManager& ui = *GameState::TryGetManager<UiManager>();
    AddGauge<RoundGauge>(true);
    CHECK(ui.GetUi<Gauge>().empty());
    const auto first = AddGauge<RoundGauge>();
    CHECK(ui.GetUi<Gauge>().size() == 1);
    const auto second = AddGauge<RoundGauge>();
    ui.TryAddUi(second);
    first->Owner().Destroy();
    CHECK(ui.GetUi<Gauge>() == UiManager::List<Gauge>{second});
    const auto plain = AddGauge<Gauge>();
    CHECK(ui.GetUi<Gauge>() == UiManager::List<Gauge>{plain});
    UiManager::List<RoundGauge> round;
    UiManager::GetUi<RoundGauge>(ui.GetAllUi(), {}, round);
    CHECK(round == UiManager::List<RoundGauge>{second});

    CommonWindowsHelper::TryShowExitConfirmationWindow();
    player.Wait(1);
    CHECK(!plain->IsShown());
    player.Tap("Keep playing");
    player.Wait(1);
    CHECK(plain->IsShown());
}
