/*
 * Builds the markup strings once, as static constants that the rest of the game can paste into a
 * text. One helper puts the same name in both places of the tag, the sheet and the picture in it,
 * so a sheet fits only if it shares its picture's name.
 */
#pragma once

#include <string>

namespace Rerorod {

/// Markup that shows a picture inside a text.
struct TextSpriteHelper {
    static std::string DefaultSpriteString(const std::string& name) {
        return "<sprite=\"" + name + "\" name=\"" + name + "\">";
    }

    static inline const std::string Star = DefaultSpriteString("icon_resource_star");
    static inline const std::string Coin = DefaultSpriteString("icon_resource_coin");
    static inline const std::string Hard = DefaultSpriteString("icon_resource_hard");
    static inline const std::string Soft = DefaultSpriteString("icon_resource_soft");
    static inline const std::string Energy = DefaultSpriteString("icon_resource_energy");
    static inline const std::string BoosterPart = DefaultSpriteString("icon_puzzle");
    static inline const std::string GoalDish = DefaultSpriteString("Goal_dishes");
    static inline const std::string GoalLike = DefaultSpriteString("Goal_likes");
    static inline const std::string GoalMoney = DefaultSpriteString("Goal_money");
    static inline const std::string LevelTypeVisitors = DefaultSpriteString("Goal_people");
    static inline const std::string LevelTypeTime = DefaultSpriteString("Goal_time");
    // A copy of a string above. It must stay below LevelTypeTime, because the initializers run in
    // this order and an earlier copy would be empty.
    static inline const std::string Timer = LevelTypeTime;
    static inline const std::string Portions = GoalDish;
};

}  // namespace Rerorod
