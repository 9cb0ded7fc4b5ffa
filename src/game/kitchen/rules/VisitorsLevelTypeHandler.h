#pragma once

#include <string>

#include "game/kitchen/rules/BaseLevelTypeHandler.h"

namespace Rerorod {

struct AdditionalVisitorsBoosterInfo;
struct BoosterAdditionalVisitors;
struct OrderCompleted;
struct VisitorLastVisitorLeft;
struct VisitorSpawned;

/// Lets so many visitors in, and ends the level when the last has left. Those of tutorials do not count.
class VisitorsLevelTypeHandler : public BaseLevelTypeHandler {
public:
    /// What the extra visitors of a booster order between them.
    static constexpr int32_t BoosterDishes = 5;

    explicit VisitorsLevelTypeHandler(int32_t visitorsAmount);
    ~VisitorsLevelTypeHandler() override { VisitorsLevelTypeHandler::DeInit(); }

    std::string FormTextForVisitorView() const;
    /// What the balance says about the booster that adds visitors.
    static AdditionalVisitorsBoosterInfo BoosterInfo();

    void DeInit() override;
    void FrameUpdate() override {}
    void GoOn() override;
    void FireStatus() override;
    bool IsLevelActive() const override { return true; }
    void LoseByTarget() override;

private:
    void OnVisitorSpawned(const VisitorSpawned& event);
    void OnOrderCompleted(const OrderCompleted& event);
    void OnLastVisitorLeft(const VisitorLastVisitorLeft&);
    void OnAdditionalVisitors(const BoosterAdditionalVisitors&);

    const int32_t _initAmount;
    int32_t _visitorsRemaining;
    int32_t _visitorsSpawnedAndUnserved = 0;
};

}  // namespace Rerorod
