/*
 * Finds the room pictures for a pack of levels by the pack's name. Both getters go through Find
 * and differ only in the sprite they take from the entry, so the fallback to the first pack is the
 * same for both.
 */
#include "game/common_ui/assets/RoomBackSpriteSetup.h"

#include "game/basics/RerorodLogTag.h"
#include "ql/core/Collections.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

using SpriteAsset = Engine::Asset<Engine::Sprite>;

DESCRIBE(RoomBackground, "Rerorod.Common.RoomBackground") {
    type.member("PackName", &RoomBackground::PackName);
    type.member("NormalBackgroundSprite", &RoomBackground::NormalBackgroundSprite);
    type.member("PrestigeBackgroundSprite", &RoomBackground::PrestigeBackgroundSprite);
}

DESCRIBE(RoomBackSpriteSetup, "Rerorod.Common.RoomBackSpriteSetup") {
    type.base<Engine::Component>();
    type.member("RoomBackgrounds", &RoomBackSpriteSetup::RoomBackgrounds);
}

SpriteAsset RoomBackSpriteSetup::GetNormalBackground(std::string_view packName) const {
    return Find(packName).NormalBackgroundSprite;
}

SpriteAsset RoomBackSpriteSetup::GetPrestigeBackground(std::string_view packName) const {
    return Find(packName).PrestigeBackgroundSprite;
}

// Names are compared exactly, case included, and the first match wins. The entry is returned by
// value, so the result does not depend on the list afterwards.
RoomBackground RoomBackSpriteSetup::Find(std::string_view packName) const {
    for (const RoomBackground& background : RoomBackgrounds) {
        if (background.PackName == packName) return background;
    }
    QL::Log::TraceErrorFormat(RerorodLogTag::Room, "Pack {0} is not found! Returning first pack.", packName);
    // Index 0 is the first pack; with an empty list the result is whatever GetAtOrDefault
    // supplies.
    return QL::GetAtOrDefault(RoomBackgrounds, 0);
}

}  // namespace Rerorod
