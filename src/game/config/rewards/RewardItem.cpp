#include "game/config/rewards/RewardItem.h"

#include "game/basics/enums/EnumFactories.h"
#include "runtime/Format.h"

namespace Rerorod {

RewardItem::RewardItem(std::shared_ptr<RewardItemInfo> info) : ItemInfo(std::move(info)) {
    using enum Rerorod::RewardItemType;
    if (ItemInfo->Type == Booster || ItemInfo->Type == EndlessBooster)
        BoosterType = BoosterTypeFactory::Parse(Name(), Rerorod::BoosterType::None);
    if (ItemInfo->Type == Currency && !Name().empty())
        CurrencyType = CurrencyTypeFactory::Parse(Name(), Rerorod::CurrencyType::Unknown);
}

std::string RewardItem::ToString() const {
    return Runtime::Format("Reward: (type: '{0}', name: '{1}', value: '{2}')",
                           QL::ConvertToString(ItemInfo->Type), Name(), Value());
}

}  // namespace Rerorod
