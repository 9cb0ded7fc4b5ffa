/*
 * Keeps the scene's interface elements in lists by class and answers queries about them. Elements
 * register themselves when the request event reaches them, so each query fires it first and then
 * filters the lists.
 */
#include "game/core/windows/UiManager.h"

#include <algorithm>

#include "game/core/windows/BaseUI.h"
#include "game/events/WindowEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

UiManager::UiManager() {
    Name = "UiManager";
    AddUiElementsRequest();
}

void UiManager::AddUiElementsRequest() {
    QL::EventManager::Fire(UiManagerAddUiElementRequest{});
}

void UiManager::TryAddUi(const Engine::Ref<BaseUI>& ui) {
    if (!ui) return;
    const BaseUI& element = *ui;
    // The reference makes typeid give the element's own class, not BaseUI. The list is created on
    // first use.
    List<BaseUI>& list = _uiCache[typeid(element)];
    if (!UiExtensions::Contains(list, &element)) list.push_back(ui);
}

void UiManager::TryRemoveUi(const Engine::Ref<BaseUI>& ui) {
    for (auto& [type, list] : _uiCache) std::erase(list, ui.Get());
}

UiManager::List<BaseUI> UiManager::GetAllUi(const std::function<bool(BaseUI&)>& match) {
    // Must come before the loop, since elements that answer are added to the very lists it walks.
    AddUiElementsRequest();
    List<BaseUI> found;
    for (const auto& [type, list] : _uiCache) {
        for (const Engine::Ref<BaseUI>& ui : list) {
            if (ui && (!match || match(*ui))) found.push_back(ui);
        }
    }
    return found;
}

UiManager::List<BaseUI> UiManager::GetUiForReward(const RewardItemInfo& rewardItemInfo) {
    return GetAllUi([&](BaseUI& ui) { return ui.IsSuitableTarget(rewardItemInfo); });
}

UiManager::List<BaseUI> UiManager::Candidates(std::type_index type) {
    const List<BaseUI> exact = GetAllUi([&](BaseUI& ui) { return type == typeid(ui); });
    // The fallback holds all elements, whatever their class; GetUi then picks out those that
    // derive from the wanted one by dynamic_cast.
    return exact.empty() ? GetAllUi() : exact;
}

}  // namespace Rerorod
