#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/rewards/views/BaseRewardItemView.h"

namespace Rerorod {

class RewardItemView;
struct RewardItem;
struct RewardItemInfo;

/// Keeps a view for each reward below its object. Views that are no longer needed wait there for the next
/// rewards.
class RewardItemViewsHolder : public Engine::Component {
public:
    /// What is copied.
    Engine::Ref<RewardItemView> ItemView;
    std::vector<Engine::Ref<BaseRewardItemView>> ActiveItems;

    /// Leaves out time without ads for those who never see any.
    void Init(const std::vector<std::shared_ptr<RewardItem>>& items);
    void Init(const RewardItem& item);
    void ResetHolderItems();
    /// A reward of a kind that is shown already takes the place of that one.
    void AddOrUpdateReward(const std::shared_ptr<RewardItemInfo>& info);
    Engine::Ref<BaseRewardItemView> GetCurrentRewardView(RewardItemType type,
                                                         const std::string& rewardName) const;

    /// A view of that class that is no longer needed, or else a copy of the model. It is the caller's to set
    /// up, and to add to the ActiveItems.
    template <class T>
    Engine::Ref<T> GetOrCreateItemView(const Engine::Ref<T>& model) {
        for (auto unused = _inactiveItems.begin(); unused != _inactiveItems.end(); ++unused) {
            T* view = dynamic_cast<T*>(unused->Get());
            if (!view) continue;
            _inactiveItems.erase(unused);
            view->Show();
            return view;
        }
        return CreateInstance(model, &Owner());
    }

private:
    std::vector<Engine::Ref<BaseRewardItemView>> _inactiveItems;
};

/// The heading of a row of rewards.
class RewardItemTitleView : public Engine::Component {
public:
    void Setup(const std::string& localeId);
};

/// A row of rewards that its owner fills.
class RewardPreviewRaw : public Engine::Component {
public:
    std::vector<Engine::Ref<RewardItemView>> RewardItems;

    /// Makes copies of the sample until there are so many.
    void Init(int32_t count, const Engine::Ref<RewardItemView>& sample);
};

}  // namespace Rerorod
