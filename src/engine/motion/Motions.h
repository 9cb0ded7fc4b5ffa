#pragma once

#include <memory>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Engine {

/// All tweens and sequences of the running game, moved once a frame in the order in which they were made. It
/// comes with the first tween and ends with the world; what still moves then ends without a word.
class Motions final : public Component {
public:
    static Motions& Get();
    ~Motions() override;

    /// Ends all that moves for the object, where it stands; steps go with their sequence.
    void Kill(const Object& target);
    void KillAll();
    size_t Count() const;

    Tween Add(std::shared_ptr<Motion> motion);
    Promise<bool> WaitFor(const Tween& tween, const CancellationToken& token);

    void OnCreate() override;
    void OnDestroy() override;

private:
    struct Waiter {
        Tween Awaited;
        CancellationToken Token;
        Promise<bool> Result;
    };

    void Update();
    void RemoveEnded();
    void SettleWaiters();

    std::vector<std::shared_ptr<Motion>> _motions;
    std::vector<Waiter> _waiters;
    double _gameTime = 0;
    double _realTime = 0;
};

}  // namespace Engine
