#pragma once

#include <functional>
#include <typeindex>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/core/state/BaseManager.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class BaseUI;
struct RewardItemInfo;

/// Knows the counters and buttons at the edges of a scene, so that windows can hide them and flying rewards
/// find them. Before each answer it asks those that are new to register. No answer holds a destroyed one.
class UiManager : public BaseManager {
public:
    template <class T>
    using List = std::vector<Engine::Ref<T>>;

    UiManager();
    void DeInit() override { _uiCache.Clear(); }

    static void AddUiElementsRequest();
    void TryAddUi(const Engine::Ref<BaseUI>& ui);
    void TryRemoveUi(const Engine::Ref<BaseUI>& ui);

    List<BaseUI> GetAllUi(const std::function<bool(BaseUI&)>& match = {});
    /// Those of exactly this class; when the scene has none of it, those that derive from it.
    template <class T>
    List<T> GetUi(const std::function<bool(T&)>& match = {}) {
        List<T> found;
        GetUi<T>(Candidates(typeid(T)), match, found);
        return found;
    }
    /// Adds to the result what a list holds of the class.
    template <class T>
    static void GetUi(const List<BaseUI>& uiList, const std::function<bool(T&)>& match, List<T>& result) {
        for (const Engine::Ref<BaseUI>& ui : uiList) {
            T* element = dynamic_cast<T*>(ui.Get());
            if (element && (!match || match(*element))) result.emplace_back(element);
        }
    }
    /// The elements to which such a reward flies.
    List<BaseUI> GetUiForReward(const RewardItemInfo& rewardItemInfo);

private:
    List<BaseUI> Candidates(std::type_index type);

    Runtime::OrderedMap<std::type_index, List<BaseUI>> _uiCache;  // by their own class
};

/// The operations of BaseUI for each element of a list that is still there.
namespace UiExtensions {

template <class T>
void Show(const UiManager::List<T>& uiList, bool force = false) {
    for (const Engine::Ref<T>& ui : uiList) {
        if (ui) ui->Show(force);
    }
}

template <class T>
void Hide(const UiManager::List<T>& uiList, bool force = false) {
    for (const Engine::Ref<T>& ui : uiList) {
        if (ui) ui->Hide(force);
    }
}

template <class T>
void SetInteractable(const UiManager::List<T>& uiList, bool enable) {
    for (const Engine::Ref<T>& ui : uiList) {
        if (ui) ui->SetInteractable(enable);
    }
}

template <class T>
void OnWindowHidden(const UiManager::List<T>& uiList) {
    for (const Engine::Ref<T>& ui : uiList) {
        if (ui) ui->OnWindowHidden();
    }
}

template <class T>
bool Contains(const UiManager::List<T>& uiList, const BaseUI* otherUi) {
    for (const Engine::Ref<T>& ui : uiList) {
        if (ui.Get() == otherUi) return true;
    }
    return false;
}

}  // namespace UiExtensions

}  // namespace Rerorod
