#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/KitchenEnums.h"

namespace Rerorod {

struct BoosterActivated;
class FoodProvider;

/// The base of what draws a provider. It is drawn anew whenever a booster is used, and may jump when food is
/// asked of it. Views can be chained: each passes its set-up on to its child.
class FoodProviderView : public Engine::Component {
public:
    ProviderAnimationType AnimationType = ProviderAnimationType::None;
    /// May be missing.
    Engine::Ref<FoodProviderView> ChildView;

    /// One that is not enabled hides.
    virtual void Setup(bool enable, FoodProvider& provider);

    void OnStart() override;
    void OnDestroy() override;

protected:
    virtual void SetupChildView(bool enable, FoodProvider& provider);
    /// Not called before there is a provider.
    virtual void UpdateAppearance() = 0;
    virtual void OnFoodProvideAttempted(FoodProvider* provider);
    int32_t UpgradeLevel() const;

    Engine::Ref<FoodProvider> Provider;
    Engine::Sequence Sequence;

private:
    void OnBoosterActivated(const BoosterActivated&);
};

}  // namespace Rerorod
