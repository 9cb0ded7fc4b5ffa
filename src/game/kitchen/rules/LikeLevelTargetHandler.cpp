#include "game/kitchen/rules/LikeLevelTargetHandler.h"

#include "engine/objects/Object.h"
#include "game/events/KitchenEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

LikeLevelTargetHandler::LikeLevelTargetHandler(int32_t target, LevelActiveCheck activeCheck)
    : BaseLevelTargetHandler(target, std::move(activeCheck)) {
    QL::EventManager::Subscribe<VisitorLikeReceived>(this, {this, &LikeLevelTargetHandler::OnLike});
}

void LikeLevelTargetHandler::DeInit() {
    QL::EventManager::Unsubscribe<VisitorLikeReceived>({this, &LikeLevelTargetHandler::OnLike});
}

}  // namespace Rerorod
