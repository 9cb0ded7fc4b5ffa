#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/boosters/BoosterIconEntry.h"

namespace Engine {
class Image;
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

struct BoosterAmountChanged;

using BoosterSprite = BoosterIconEntry;

/// How many of a booster the player has, or a sign that there are none.
class BoosterCounterView : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> HasBoosterRoot;
    Engine::Ref<Engine::SceneObject> NoBoosterRoot;
    Engine::Ref<Engine::Text> BoosterCount;

    void Init(BoosterType type);
    void UpdateView();
    void Deinit();

private:
    void OnAmountChanged(const BoosterAmountChanged& event);

    BoosterType _boosterType = BoosterType::None;
};

class BoosterRecommendationView : public Engine::Component {
public:
    Engine::Ref<Engine::Image> BoosterIcon;
    /// May be missing.
    Engine::Ref<BoosterCounterView> CounterView;

    void Init(const std::vector<BoosterSprite>& sprites, BoosterType type);
    void Deinit();
};

/// The arrangement for one number of boosters.
class BoosterBlock : public Engine::Component {
public:
    std::vector<Engine::Ref<BoosterRecommendationView>> BoosterViews;

    void Init(const std::vector<BoosterSprite>& sprites, const std::vector<BoosterType>& types);
    void Deinit();
};

}  // namespace Rerorod
