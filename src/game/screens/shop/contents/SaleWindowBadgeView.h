#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class LocaleTextDynamic;

/// "-40%" for a lower price, "+40%" for more in the pack.
class SaleWindowBadgeView : public Engine::Component {
public:
    static constexpr const char* SaleNegativeBadgeId = "Windows.StarterPackWindow.SaleTextNegative";
    static constexpr const char* SalePositiveBadgeId = "Windows.StarterPackWindow.SaleTextPositive";

    Engine::Ref<Engine::SceneObject> BadgeViewObject;
    Engine::Ref<Engine::SceneObject> NegativeSaleBadge;
    Engine::Ref<Engine::SceneObject> PositiveSaleBadge;
    Engine::Ref<LocaleTextDynamic> SaleBadgeText;

    /// In percent; 0 hides the badge.
    void Init(int32_t discount);
};

}  // namespace Rerorod
