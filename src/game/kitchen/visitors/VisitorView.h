#pragma once

#include "game/basics/enums/KitchenEnums.h"
#include "game/common_ui/pool/Pool.h"
#include "game/core/levels/IVisitorTemplate.h"
#include "game/core/windows/GameComponent.h"

namespace Rerorod {

struct OnPauseChanged;
class SkeletonGraphicsWrapper;

/// A visitor's figure: a skeleton that shows each new mood once, and idles in between.
class VisitorView : public GameComponent {
public:
    void ShowEmotion(VisitorEmotionType type, bool lookingRight);
    /// Among the other visitors.
    void SetSortingOrder(int32_t order);
    void HideAll();

    void OnCreate() override;

private:
    SkeletonGraphicsWrapper& Animation() const;
    void OnGamePause(const OnPauseChanged& event);

    VisitorEmotionType _currentEmotion = VisitorEmotionType::idle;
};

class VisitorViewPoolItem : public PoolItemBase<VisitorViewPoolItem>, public IVisitorTemplate {
public:
    Engine::Ref<VisitorView> View() const { return Owner().GetComponent<VisitorView>(); }
};

class PoolVisitorView : public Pool<VisitorViewPoolItem> {};

}  // namespace Rerorod
