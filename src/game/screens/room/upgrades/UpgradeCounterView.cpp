/*
 * Shows one upgrade value as an icon and a text. Init looks up the icon for the kind in Sprites,
 * then formats the number in the way that kind needs. The descriptions register the fields by
 * name.
 */
#include "game/screens/room/upgrades/UpgradeCounterView.h"

#include <algorithm>

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/ids/LevelId.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE_ENUM(UpgradeType, "Rerorod.Room.Upgrades.UpgradeType", None, Portions, Speed, Cost, CostPercent)

DESCRIBE(UpgradeImage, "Rerorod.Room.Upgrades.UpgradeImage") {
    type.member("Upgrade", &UpgradeImage::Upgrade);
    type.member("Icon", &UpgradeImage::Icon);
}

DESCRIBE(UpgradeCounterView, "Rerorod.Room.Upgrades.UpgradeCounterView") {
    type.base<Engine::Component>();
    type.member("LeftUpgradeIcon", &UpgradeCounterView::LeftUpgradeIcon);
    type.member("RightUpgradeIcon", &UpgradeCounterView::RightUpgradeIcon);
    type.member("MultiplierText", &UpgradeCounterView::MultiplierText);
    type.member("Sprites", &UpgradeCounterView::Sprites);
}

void UpgradeCounterView::Init(UpgradeType upgradeType, int32_t value) {
    // The search compares only the Upgrade field of the entries and stops at the first match.
    const auto image = std::ranges::find(Sprites, upgradeType, &UpgradeImage::Upgrade);
    LeftUpgradeIcon->Owner().SetActive(image != Sprites.end());
    // The sprite is replaced only on a match; otherwise the icon object has just been switched
    // off.
    if (image != Sprites.end()) LeftUpgradeIcon->Sprite = image->Icon;
    if (RightUpgradeIcon) RightUpgradeIcon->Owner().SetActive(!IsLeftIconUsed());

    switch (upgradeType) {
        case UpgradeType::Portions:
            // A value of 3 reads "x3" here, and 25 reads "+25%" in the percent case.
            return MultiplierText->SetTextRaw(Runtime::Format(PortionsTextFormat, value));
        case UpgradeType::Speed:
            return MultiplierText->SetTextFormat(TimeTextFormatId, value);
        case UpgradeType::Cost:
            return MultiplierText->SetTextRaw(Runtime::ToText(value));
        case UpgradeType::CostPercent:
            return MultiplierText->SetTextRaw(Runtime::Format(CostPercentFormat, value));
        // None leaves the text as it was.
        case UpgradeType::None:
            return;
    }
}

}  // namespace Rerorod
