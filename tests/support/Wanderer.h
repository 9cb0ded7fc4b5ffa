#pragma once

#include <map>

#include "runtime/Random.h"
#include "support/Player.h"

/// A player without a script, who finds the way by what the screen offers. The same seed takes the same way.
class Wanderer : public Player {
public:
    Wanderer(Progress progress, Launch launch, uint64_t seed)
        : Player(std::move(progress), std::move(launch)), Dice(seed) {}

    /// Any that a finger can reach now; empty when there is none.
    Engine::Ref<Engine::SceneObject> SomeButton();
    /// Nothing lies over a level that is being played.
    bool IsAtPuzzle() const;
    /// Gets there from anywhere, and on the way takes what is offered. Ends the test when no way leads there.
    void FindPuzzle();
    /// Where nothing more opens by itself.
    void FindQuietPuzzle();
    static int LevelsWon();
    /// Coins and boosters, by the names that rewards have for them.
    using Amounts = std::map<std::string, int>;
    static Amounts Owned();
    /// With those that wait to be shown.
    static Amounts OwnedOrEarned();

    Runtime::Random Dice;

private:
    void StepTowardsPuzzle(int tries);
};
