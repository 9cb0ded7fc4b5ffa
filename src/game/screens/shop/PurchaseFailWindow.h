#pragma once

#include "engine/objects/Ref.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class ButtonWrapper;
class LocaleTextDynamic;

/// Tells that a purchase was cancelled, waits for approval or did not go through, and leads to the support.
class PurchaseFailWindow : public BaseWindow {
public:
    static constexpr const char* WindowLocIdFormat = "Windows.PurchaseResultWindow.{0}";

    Engine::Ref<LocaleTextDynamic> DescText;
    Engine::Ref<ButtonWrapper> OkButton;
    Engine::Ref<ButtonWrapper> SupportButton;

    void Setup(PurchaseFailReason failReason);
};

}  // namespace Rerorod
