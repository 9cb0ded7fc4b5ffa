/*
 * Builds translation ids from a booster type and looks them up through the locale controller.
 * Names and plain descriptions use the shop's strings, while GetText uses those of the start
 * window and picks between a placeholder, an unlock notice and a description with a number.
 */
#include "game/screens/boosters/BoosterTextGetter.h"

#include <cmath>
#include <optional>
#include <string_view>

#include "game/config/boosters/BoostersInfo.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"

namespace Rerorod {

static std::string TranslateBoosterText(std::string_view idFormat, BoosterType type) {
    return GameState::Instance().LocaleController->Translate(Runtime::Format(idFormat, type));
}

std::string BoosterTextGetter::GetName(BoosterType type) {
    return TranslateBoosterText("Windows.ShopWindow.Boosters.{0}.Name", type);
}

std::string BoosterTextGetter::GetDescription(BoosterType type) {
    return TranslateBoosterText("Windows.ShopWindow.Boosters.{0}.Description", type);
}

std::string BoosterTextGetter::GetShortUnlockLevelText(int32_t levelIndex) {
    return GameState::Instance().LocaleController->TranslateFormat("UI.Common.shortUnlockLvl", levelIndex);
}

std::string BoosterTextGetter::GetUnlockText(int32_t unlockLevel) {
    return GameState::Instance().LocaleController->TranslateFormat("Windows.StartLevelWindow.BoosterClosed",
                                                                   unlockLevel);
}

// An id without a translation gives an empty string, so the caller never gets the raw id from
// here.
std::string BoosterTextGetter::GetBoosterDescription(BoosterType type, int32_t valueInText) {
    const LocaleController& locale = *GameState::Instance().LocaleController;
    const std::string id = Runtime::Format("Windows.StartLevelWindow.{0}.Description", type);
    return locale.CanTranslate(id) ? locale.TranslateFormat(id, valueInText) : "";
}

std::string BoosterTextGetter::GetText(BoosterType type, float valueInText) {
    const BoostersController& boosters = *GameState::Instance().BoostersController;
    const std::optional<BoosterInfo> info = boosters.GetBoosterInfo(type);
    if (!info) return "no booster info";
    // The lock is tested before the description. OpenLevel is one below the number shown to the
    // player: a stored 11 is displayed as 12.
    if (!boosters.IsBoosterUnlocked(type)) return GetUnlockText(info->OpenLevel + 1);
    // Rounds down before the conversion, so 2.9 becomes 2 and -2.5 becomes -3, where cutting off
    // the fraction alone would give -2.
    return GetBoosterDescription(type, Runtime::TruncateToInt32(std::floor(valueInText)));
}

}  // namespace Rerorod
