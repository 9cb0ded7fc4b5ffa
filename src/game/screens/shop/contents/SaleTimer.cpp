/*
 * Writes the time left of a sale into a text. Init remembers the sale, sets the visibility and
 * draws at once; OnFrame then asks PurchasesController for the time and rewrites the text only
 * when the whole second changes. Deinit clears the name, which stops the updates.
 */
#include "game/screens/shop/contents/SaleTimer.h"

#include <algorithm>
#include <utility>

#include "engine/objects/SceneObject.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SaleTimer, "Rerorod.Windows.Common.SaleTimer") {
    type.base<Engine::Component>();
    type.member("TimerText", &SaleTimer::TimerText);
    type.member("SetPlainTime", &SaleTimer::SetPlainTime);
}

void SaleTimer::Init(const std::string& saleName, const std::string& timerTextId) {
    _saleName = saleName;
    _textId = timerTextId;
    // No clamped time gives -1, so the OnFrame below writes the text even if the last sale stood
    // at the same second.
    _shownSeconds = -1;
    const PurchasesController& purchases = *GameState::Instance().PurchasesController;
    // Visibility is decided here only; OnFrame holds the time at zero but does not hide the timer.
    Owner().SetActive(purchases.IsFiniteSale(saleName) &&
                      purchases.GetLeftSaleTime(saleName) > QL::TimeDelta::Zero());
    OnFrame();
}

void SaleTimer::OnFrame() {
    if (_saleName.empty()) return;
    // A computer that has slept may wake long after the end.
    const QL::TimeDelta left =
        std::max(GameState::Instance().PurchasesController->GetLeftSaleTime(_saleName), QL::TimeDelta());
    // Whole seconds, rounded down: 1999 ms and 1000 ms both give 1, so the frames between them
    // stop at the next line.
    const int64_t seconds = left.MsLong() / 1000;
    if (std::exchange(_shownSeconds, seconds) == seconds) return;

    const std::string time = TimeDeltaExtensions::GetOfferTimeString(left);
    if (SetPlainTime)
        TimerText->SetTextRaw(time);
    else
        TimerText->SetTextFormat(_textId, time);
}

}  // namespace Rerorod
