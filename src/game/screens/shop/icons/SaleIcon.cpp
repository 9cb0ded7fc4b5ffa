#include "game/screens/shop/icons/SaleIcon.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SalesCdnResourcesNames.h"
#include "game/core/state/GameState.h"
#include "game/screens/shop/PurchaseManager.h"
#include "game/screens/shop/contents/SaleTimer.h"
#include "ql/docs/TimeDelta.h"
#include "ql/packs/ResourcePack.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SaleIcon, "Rerorod.Room.UI.SaleIcon") {
    type.base<Engine::Component>();
    type.member("Button", &SaleIcon::Button);
    type.member("Back", &SaleIcon::Back);
    type.member("Timer", &SaleIcon::Timer);
}

void SaleIcon::Init(const std::string& saleName) {
    const auto pictures = GameState::Instance().PurchasesController->GetSaleResources(saleName);
    if (!pictures) return Deinit();
    Back->Sprite = pictures->Resources.At(SalesCdnResourcesNames::SaleIcon);
    SaleName = saleName;
    Timer->Init(saleName);
    Button->RemoveAllAndAddListener({this, &SaleIcon::OpenSale});
    Owner().SetActive(true);
}

void SaleIcon::Deinit() {
    SaleName.clear();
    Owner().SetActive(false);
}

bool SaleIcon::IsActive() const {
    return GameState::Instance().PurchasesController->GetLeftSaleTime(SaleName) > QL::TimeDelta::Zero();
}

void SaleIcon::OnFrame() {
    if (IsInited() && !IsActive()) Deinit();
}

void SaleIcon::OpenSale() {
    if (const auto purchases = GameState::TryGetManager<PurchaseManager>())
        purchases->TryShowSaleWindow(SaleName);
}

}  // namespace Rerorod
