#include "game/screens/lives/LivesSubWindows.h"

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/config/lives/EnergyInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/localization/LocaleTexts.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowController.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/lives/EnergyManager.h"
#include "game/screens/lives/EnergyTimers.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "game/screens/shop/buttons/PriceButtonView.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RestoreLifeAdButton, "Rerorod.Room.UI.RestoreLifeAdButton")
{
    type.base<Engine::Component>();
    type.member("Button", &RestoreLifeAdButton::Button);
    type.member("AdButtonText", &RestoreLifeAdButton::AdButtonText);
}

DESCRIBE(RestoreLivesSubWindow, "Rerorod.Room.UI.RestoreLivesSubWindow")
{
    type.base<Engine::Component>();
    type.member("Timer", &RestoreLivesSubWindow::Timer);
    type.member("PriceView", &RestoreLivesSubWindow::PriceView);
    type.member("BuyLifeButton", &RestoreLivesSubWindow::BuyLifeButton);
    type.member("AdButton", &RestoreLivesSubWindow::AdButton);
}

DESCRIBE(AllLivesRestoredSubWindow, "Rerorod.Room.UI.AllLivesRestoredSubWindow")
{
    type.base<Engine::Component>();
    type.member("PlayButton", &AllLivesRestoredSubWindow::PlayButton);
}

DESCRIBE(EndlessLivesSubWindow, "Rerorod.Room.UI.EndlessLivesSubWindow")
{
    type.base<Engine::Component>();
    type.member("PlayButton", &EndlessLivesSubWindow::PlayButton);
    type.member("Timer", &EndlessLivesSubWindow::Timer);
}

void RestoreLifeAdButton::Init(std::function<void()> action) {
    _action = std::move(action);
    AdButtonText->SetText(AdTextId);
    Button->RemoveAllAndAddListener({this, &RestoreLifeAdButton::OnClick});
    Owner().SetActive(IsAdOffered(AdPlacementType::Life));
}

void RestoreLifeAdButton::Deinit() {
    Button->RemoveAllListeners();
}

void RestoreLifeAdButton::OnClick() {
    ShowAdOrExplain(AdPlacementType::Life, [action = _action](bool success) {
        if (success) action();
    });
}

static void BuyLives(const EnergyPackageInfo& package) {
    if (const auto lives = GameState::TryGetManager<EnergyManager>())
        lives->TryBuyPackage(&package, package.Ads);
}

static void CloseOnTap(ButtonWrapper& button, const Engine::Ref<WindowController>& controller) {
    button.RemoveAllAndAddListener({&button, "Close", [controller] { controller->Hide(); }});
}

void RestoreLivesSubWindow::Init(const Engine::Ref<WindowController>& controller) {
    Timer->Init();
    AdButton->Init([controller] {
        BuyLives({.EnergyAmount = 1, .Ads = true});
        if (controller) controller->Hide();
    });
    BuyLifeButton->RemoveAllAndAddListener({this, &RestoreLivesSubWindow::BuyAllLives});
    PriceView->Init(CurrencyType::Soft, GameState::Instance().EnergyController->AllLivesPrice());
}

void RestoreLivesSubWindow::Deinit() {
    AdButton->Deinit();
    BuyLifeButton->RemoveAllListeners();
}

void RestoreLivesSubWindow::BuyAllLives() {
    const EnergyController& lives = *GameState::Instance().EnergyController;
    if (!lives.IsMaxEnergy())
        BuyLives({.EnergyAmount = lives.MaxEnergy() - lives.EnergyAmount(), .Price = lives.AllLivesPrice()});
}

void AllLivesRestoredSubWindow::Init(const Engine::Ref<WindowController>& controller) {
    CloseOnTap(*PlayButton, controller);
}

void AllLivesRestoredSubWindow::Deinit() {
    PlayButton->RemoveAllListeners();
}

void EndlessLivesSubWindow::Init(const Engine::Ref<WindowController>& controller) {
    _controller = controller;
    CloseOnTap(*PlayButton, controller);
    QL::EventManager::Subscribe<EndlessEnergyChanged>(this, {this, &EndlessLivesSubWindow::OnChanged});
    QL::EventManager::Subscribe<EndlessEnergyTick>(this, {this, &EndlessLivesSubWindow::OnTick});
    UpdateView();
}

void EndlessLivesSubWindow::Deinit() {
    PlayButton->RemoveAllListeners();
}

void EndlessLivesSubWindow::UpdateView() {
    const auto lives = GameState::TryGetManager<EnergyManager>();
    if (lives && lives->IsEndlessEnergy())
        Timer->SetupText(TimeDeltaExtensions::GetTimeString(lives->EndlessEnergyDelta()));
    else
        _controller->Hide();
}

}  // namespace Rerorod
