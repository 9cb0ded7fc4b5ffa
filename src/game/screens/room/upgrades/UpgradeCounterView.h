/*
 * Declares the view for one upgrade value, together with the kinds of value and the entries that
 * pair a kind with its icon. The kind passed to Init selects both the icon and the text format.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Image;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class LocaleTextDynamic;

enum class UpgradeType : int32_t { None, Portions, Speed, Cost, CostPercent };

struct UpgradeImage {
    UpgradeType Upgrade = UpgradeType::None;
    Engine::Asset<Engine::Sprite> Icon;
};

/// One value of an upgrade, behind the icon of its kind.
class UpgradeCounterView : public Engine::Component {
public:
    static constexpr const char* PortionsTextFormat = "x{0}";
    static constexpr const char* CostPercentFormat = "+{0}%";
    // A text id for SetTextFormat, unlike the two patterns above, which are filled in directly.
    static constexpr const char* TimeTextFormatId = "UI.Time.Seconds";

    Engine::Ref<Engine::Image> LeftUpgradeIcon;
    /// May be missing.
    Engine::Ref<Engine::Image> RightUpgradeIcon;
    Engine::Ref<LocaleTextDynamic> MultiplierText;
    // Kinds should not repeat, since only the first entry of a kind is used.
    std::vector<UpgradeImage> Sprites;

    void Init(UpgradeType upgradeType, int32_t value);
    static bool IsLeftIconUsed() { return true; }
};

}  // namespace Rerorod
