#pragma once

#include <memory>

#include "engine/text/TextStyle.h"

namespace Rerorod {

struct SpriteAssetUtils {
    /// For a text's Sprites: whatever picture its markup names, it shows this one, at this one's proportions.
    /// Null without a picture.
    static std::shared_ptr<const Engine::InlineSprites> CreateUpdatedSpriteAsset(
        std::shared_ptr<Engine::Sprite> newSheet) {
        return newSheet ? std::make_shared<SingleSprite>(std::move(newSheet)) : nullptr;
    }

private:
    struct SingleSprite : Engine::InlineSprites {
        explicit SingleSprite(std::shared_ptr<Engine::Sprite> sheet) : Sheet(std::move(sheet)) {}
        std::shared_ptr<Engine::Sprite> Find(std::string_view, std::string_view) const override {
            return Sheet;
        }

        const std::shared_ptr<Engine::Sprite> Sheet;
    };
};

}  // namespace Rerorod
