/*
 * Bundles the limits of a level behind two interfaces, one for running them and one for asking
 * about time. The list is fixed at construction and shares ownership of its handlers; the
 * templates here search it by type, so callers need not know which limits a level has.
 */
#pragma once

#include <memory>
#include <vector>

#include "game/kitchen/rules/BaseLevelTypeHandler.h"
#include "game/screens/level/KitchenRules.h"

namespace Rerorod {

/// All limits of a level.
class CombinedLevelTypeHandler : public BaseLevelTypeHandler, public ILevelLimits {
public:
    explicit CombinedLevelTypeHandler(std::vector<std::shared_ptr<BaseLevelTypeHandler>> handlers)
        : _handlers(std::move(handlers)) {}

    /// Null when the level has no such limit.
    template <class T>
    T* GetHandler() const {
        // The cast also accepts classes derived from T, and the first match wins, so the order
        // given to the constructor matters. The pointer does not own the handler.
        for (const auto& handler : _handlers) {
            if (T* found = dynamic_cast<T*>(handler.get())) return found;
        }
        return nullptr;
    }

    void DeInit() override;
    void FrameUpdate() override;
    void GoOn() override;
    void FireStatus() override;
    bool IsLevelActive() const override;
    bool HasTimeLimit() const override;
    void UpdateTimer(float seconds) override;
    /// The first limit.
    void LoseByTarget() override;
    // T must derive from BaseLevelTypeHandler and has to be named by the caller, as no argument
    // reveals it. It is passed on as typeid too, so that a failed search can be logged by name.
    template <class T>
    void LoseByTarget() {
        LoseBy(GetHandler<T>(), typeid(T));
    }

private:
    static void LoseBy(BaseLevelTypeHandler* handler, const std::type_info& type);

    const std::vector<std::shared_ptr<BaseLevelTypeHandler>> _handlers;
};

}  // namespace Rerorod
