#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

struct DoublePurchaseEnded;
struct DoublePurchaseStarted;

/// "x2" on whatever the first purchase would double. It hides while that is not on offer.
class DoublePurchaseBadge : public Engine::Component {
public:
    void OnEnable() override;
    void OnFrame() override;

private:
    void OnStarted(const DoublePurchaseStarted&) { UpdateView(); }
    void OnEnded(const DoublePurchaseEnded&);
    void UpdateView();
};

/// Tells for how long the first purchase still counts twice.
class DoublePurchaseView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> TimerText;
    Engine::Ref<DoublePurchaseBadge> OptionalBadge;

    void Init();
    void Deinit();

    void OnFrame() override;

private:
    void OnEnded(const DoublePurchaseEnded&);
};

}  // namespace Rerorod
