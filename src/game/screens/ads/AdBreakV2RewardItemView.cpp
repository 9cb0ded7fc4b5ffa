/*
 * Draws one reward item as an icon, a backing picture and a number. Init picks the pictures by the
 * kind of reward: lives and currency have fixed sprites, while a booster's name is parsed to a
 * type that is looked up in BoosterEntries. Each successful path ends in Show, which fills the
 * widgets and makes the object visible; a booster that can't be resolved is logged and leaves the
 * view untouched.
 */
#include "game/screens/ads/AdBreakV2RewardItemView.h"

#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/EnumFactories.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AdBreakV2RewardItemView::BoosterEntry, "Rerorod.Level.UI.AdBreak.V2.BoosterEntry") {
    using Entry = AdBreakV2RewardItemView::BoosterEntry;
    type.member("Type", &Entry::Type);
    type.member("BundleIcon", &Entry::BundleIcon);
    type.member("BundleBack", &Entry::BundleBack);
}

DESCRIBE(AdBreakV2RewardItemView, "Rerorod.Level.UI.AdBreak.V2.AdBreakV2RewardItemView") {
    using View = AdBreakV2RewardItemView;
    type.base<Engine::Component>();
    type.member("Icon", &View::Icon);
    type.member("Back", &View::Back);
    type.member("CounterText", &View::CounterText);
    type.member("LifeIconSprite", &View::LifeIconSprite);
    type.member("LifeBackSprite", &View::LifeBackSprite);
    type.member("SoftCurrencyIconSprite", &View::SoftCurrencyIconSprite);
    type.member("SoftCurrencyBackSprite", &View::SoftCurrencyBackSprite);
    type.member("BoosterEntries", &View::BoosterEntries);
}

void AdBreakV2RewardItemView::Init(const RewardItemInfo& item) {
    if (item.Type == RewardItemType::Energy) Show(item, LifeIconSprite, LifeBackSprite);
    if (item.Type == RewardItemType::Currency) Show(item, SoftCurrencyIconSprite, SoftCurrencyBackSprite);
    if (item.Type == RewardItemType::Booster) ShowBooster(item);
}

BoosterType AdBreakV2RewardItemView::GetBoosterType(const std::string& name) {
    // An unknown name falls back to None, which ShowBooster treats as an error and not as a
    // booster to look up.
    return BoosterTypeFactory::Parse(name, BoosterType::None);
}

void AdBreakV2RewardItemView::ShowBooster(const RewardItemInfo& item) {
    const BoosterType type = GetBoosterType(item.Name);
    if (type == BoosterType::None) {
        return QL::Log::TraceErrorFormat(
            RerorodLogTag::Window, "AdBreakRewardItemView.Init: BoosterType is not found for {0}", item.Name);
    }
    // Matches on the Type field alone, so with two entries for one booster the first in the list
    // wins.
    const auto entry = std::ranges::find(BoosterEntries, type, &BoosterEntry::Type);
    // The end check has to come first, since the other two read through the iterator. An entry
    // with just one of its two pictures counts as not found.
    if (entry == BoosterEntries.end() || !entry->BundleIcon || !entry->BundleBack) {
        return QL::Log::TraceErrorFormat(
            RerorodLogTag::Window, "AdBreakRewardItemView.Init: Icon for BoosterType {0} is not found", type);
    }
    Show(item, entry->BundleIcon, entry->BundleBack);
}

void AdBreakV2RewardItemView::Show(const RewardItemInfo& item, const Sprite& icon, const Sprite& back) {
    CounterText->Value = std::to_string(item.Value);
    Icon->Sprite = icon;
    Back->Sprite = back;
    // Activated last, so the object appears with its number and pictures already in place.
    Owner().SetActive(true);
}

}  // namespace Rerorod
