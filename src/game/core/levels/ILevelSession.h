#pragma once

#include <cstdint>

namespace Rerorod {

/// What analytics and ad rules may know of the level that the scene plays. It is found among the managers:
/// `GameState::TryGetManager<ILevelSession>()` is null outside the level scenes.
class ILevelSession {
public:
    virtual ~ILevelSession() = default;

    /// From the moment the scene is ready until the level is won, lost or left.
    virtual bool IsLevelActive() const = 0;
    virtual int32_t RevivesCount() const = 0;
    /// Words submitted in a crossword, right and wrong.
    virtual int32_t RidoAttemptsCount() const = 0;
};

/// True when the scene has a level, and that is active.
bool IsLevelBeingPlayed();

}  // namespace Rerorod
