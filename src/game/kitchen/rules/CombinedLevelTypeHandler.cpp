/*
 * Makes several level limits act as one. Frame updates, status reports and the like go to each
 * handler in list order, while calls about time look up the time limit and do nothing if there is
 * none. Losing by a limit finds a handler by its type and ends in LoseBy.
 */
#include "game/kitchen/rules/CombinedLevelTypeHandler.h"

#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "game/kitchen/rules/TimeLevelTypeHandler.h"
#include "ql/log/Log.h"

namespace Rerorod {

void CombinedLevelTypeHandler::DeInit() {
    for (const auto& handler : _handlers) handler->DeInit();
}

void CombinedLevelTypeHandler::FrameUpdate() {
    for (const auto& handler : _handlers) handler->FrameUpdate();
}

void CombinedLevelTypeHandler::GoOn() {
    for (const auto& handler : _handlers) handler->GoOn();
}

void CombinedLevelTypeHandler::FireStatus() {
    for (const auto& handler : _handlers) handler->FireStatus();
}

bool CombinedLevelTypeHandler::IsLevelActive() const {
    // One inactive limit makes the whole level inactive. With no limits at all the result is true.
    return std::ranges::all_of(_handlers, &BaseLevelTypeHandler::IsLevelActive);
}

bool CombinedLevelTypeHandler::HasTimeLimit() const {
    return GetHandler<TimeLevelTypeHandler>() != nullptr;
}

void CombinedLevelTypeHandler::UpdateTimer(float seconds) {
    if (auto* clock = GetHandler<TimeLevelTypeHandler>()) clock->UpdateTimer(seconds);
}

void CombinedLevelTypeHandler::LoseByTarget() {
    // Any handler matches the base type, so the search stops at the first one. An empty list finds
    // none and ends in the error log.
    LoseByTarget<BaseLevelTypeHandler>();
}

void CombinedLevelTypeHandler::LoseBy(BaseLevelTypeHandler* handler, const std::type_info& type) {
    // Asking for a limit that the level lacks changes nothing and is only logged.
    if (handler) return handler->LoseByTarget();
    QL::Log::TraceErrorFormat(RerorodLogTag::Gameplay, "LoseByTarget: Can't get handler of type {0}",
                              Runtime::ShortTypeName(type));
}

}  // namespace Rerorod
