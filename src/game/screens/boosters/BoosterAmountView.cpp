/*
 * Shows a booster's amount as text and keeps it current. InitView picks the type and reads the
 * starting amount from the manager; later BoosterAmountChanged events for that type end up in
 * SetAmount too. SetAmount passes the number through the virtual AmountToString, so the full view
 * changes the wording by overriding that one step.
 */
#include "game/screens/boosters/BoosterAmountView.h"

#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/BoosterManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BoosterAmountView, "Rerorod.Common.UI.BoosterAmountView") {
    type.base<TextWrapper>();
}

DESCRIBE(FullBoosterAmountView, "Rerorod.Common.UI.FullBoosterAmountView") {
    type.base<BoosterAmountView>();
    type.member("UseAmountColor", &FullBoosterAmountView::UseAmountColor);
    type.member("AmountColor", &FullBoosterAmountView::AmountColor);
    type.member("TextColor", &FullBoosterAmountView::TextColor);
}

void BoosterAmountView::OnCreate() {
    TextWrapper::OnCreate();
    QL::EventManager::Subscribe<BoosterAmountChanged>(this, {this, &BoosterAmountView::OnAmountChanged});
}

void BoosterAmountView::InitView(BoosterType boosterType) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    Type = boosterType;
    // Set before SetAmount, because AmountToString reads the flag while the text is built. Without
    // a manager the view shows "x0".
    _isEndless = boosters && boosters->IsEndlessBooster(Type);
    SetAmount(boosters ? boosters->GetBoosterAmount(Type) : 0);
}

void BoosterAmountView::SetAmount(int32_t amount) {
    _amount = amount;
    SetupText(AmountToString(amount));
}

std::string BoosterAmountView::AmountToString(int32_t amount) const {
    if (_isEndless) return "<size=120>∞</size>";
    // 99 still gives "x99"; 100 and more give "x99+".
    return amount < 100 ? Runtime::Format("x{0}", amount) : "x99+";
}

void BoosterAmountView::OnAmountChanged(const BoosterAmountChanged& event) {
    if (event.BoosterType == Type) SetAmount(event.BoosterAmount);
}

std::string FullBoosterAmountView::AmountToString(int32_t amount) const {
    const auto tag = [this](Engine::Color color) {
        // Seven characters have room for a # and six hex digits, so an alpha part after them is
        // dropped.
        return UseAmountColor ? "<color=" + color.ToString().substr(0, 7) + ">" : "";
    };
    // No tag is closed: the second one switches back to TextColor for the words that follow the
    // number in the translation.
    const std::string number = tag(AmountColor) + Runtime::ToText(amount) + tag(TextColor);
    return tag(TextColor) + GameState::Instance().LocaleController->TranslateFormat(
                                "Windows.BoosterWindow.AmountText", number);
}

}  // namespace Rerorod
