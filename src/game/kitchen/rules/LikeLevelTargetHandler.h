#pragma once

#include <cstdint>

#include "game/kitchen/rules/BaseLevelTargetHandler.h"

namespace Rerorod {

struct VisitorLikeReceived;

/// A level's target that counts the hearts that served visitors have kept.
class LikeLevelTargetHandler final : public BaseLevelTargetHandler {
public:
    explicit LikeLevelTargetHandler(int32_t target, LevelActiveCheck activeCheck = {});
    ~LikeLevelTargetHandler() override { DeInit(); }
    void DeInit() override;

private:
    void OnLike(const VisitorLikeReceived&) { AddProgress(1); }
};

}  // namespace Rerorod
