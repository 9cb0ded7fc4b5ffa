#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/core/windows/BaseUI.h"

namespace Engine {
class Image;
class SceneObject;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class GoalUI;
struct LevelFinished;
struct LevelTargetInfo;
class LevelTargetView;
class LevelTypeUI;

/// Gives the pieces of the bar's background their regular pictures, or the festive ones.
class TopUIBackgroundSpriteReplacer : public Engine::Component {
public:
    struct SpriteSet {
        Engine::Asset<Engine::Sprite> LeftCorner;
        Engine::Asset<Engine::Sprite> RightCorner;
        Engine::Asset<Engine::Sprite> StraightLine;
        Engine::Asset<Engine::Sprite> Bump;
    };

    Engine::Ref<Engine::Image> LeftCornerImage;
    Engine::Ref<Engine::Image> RightCornerImage;
    std::vector<Engine::Ref<Engine::Image>> StraightLineImages;
    std::vector<Engine::Ref<Engine::Image>> BumpsImages;
    SpriteSet DefaultSpriteSet;
    SpriteSet KestrimSpriteSet;

    void Init(bool isKestrimMode);
    void SetDefaultView() { Init(false); }
    void SetKestrimView() { Init(true); }
};

/// One arrangement of the bar: the level's goal, and one or two of its limits.
class KitchenTopUIBlock : public Engine::Component {
public:
    Engine::Ref<TopUIBackgroundSpriteReplacer> SpriteReplacer;
    Engine::Ref<LevelTypeUI> MiddleBlock;
    Engine::Ref<LevelTypeUI> RightCornerBlock;
    Engine::Ref<Rerorod::GoalUI> GoalUI;
    Engine::Ref<Rerorod::LevelTargetView> LevelTargetView;
    Engine::Ref<Engine::SceneObject> UIContent;
    /// Where earned coins fly to.
    Engine::Ref<Engine::SceneObject> SoftCoinsPlace;

    void Init(const LevelTargetInfo& target, LevelType levelType, bool isKestrimMode, bool isTimeAndVisitors);
    void ToggleObject(bool state);
};

/// The bar above a kitchen. It slides in when the level begins, and out when it ends.
class KitchenTopUI : public BaseUI {
public:
    Engine::Ref<KitchenTopUIBlock> LongTopUIBlock;
    Engine::Ref<KitchenTopUIBlock> ShortTopUIBlock;
    /// For whoever chooses between the two.
    Engine::Ref<KitchenTopUIBlock> CurrentTopUI;

    void Init() override;

private:
    void OnLevelFinished(const LevelFinished&) { Hide(); }
};

}  // namespace Rerorod
