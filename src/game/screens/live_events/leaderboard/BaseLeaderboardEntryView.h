#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/SceneObject.h"
#include "libs/tournament/LeaderboardEntityName.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
class PlainBubble;
class PlayerTypeImage;
class PlayerTypeTextColor;
struct RewardItemInfo;

/// What the rows of all leaderboards show: a name, a score, a medal for the first places, and the gift that a
/// place earns. Lists of pictures go by the place, from 0.
class BaseLeaderboardEntryView : public Engine::Component {
public:
    Engine::Ref<PlayerTypeImage> BaseImage;
    Engine::Ref<PlayerTypeTextColor> NameText;
    Engine::Ref<Engine::Text> CupsCounterText;
    Engine::Ref<Engine::Image> PlaceBackImage;
    std::vector<Engine::Asset<Engine::Sprite>> PrizePlacesBackSprites;
    std::vector<Engine::Asset<Engine::Sprite>> PrizePlacesSprites;
    Engine::Asset<Engine::Sprite> NotPrizePlaceSprite;
    // May be missing
    Engine::Ref<PlayerTypeImage> CupsCounterBackImage;
    Engine::Ref<Engine::Image> RewardIconImage;
    Engine::Ref<ButtonWrapper> RewardPreviewButton;
    Engine::Ref<PlainBubble> Bubble;

    bool IsPlayer() const { return _isPlayer; }
    /// Hides it.
    void DeInit();

protected:
    void Show(int32_t placeIndex, const QL::LeaderboardViewInfo& data, int32_t maxNameLength, bool hasReward);

private:
    bool _isPlayer = false;
};

/// Copies the first row of a list until there are so many, and hides those beyond.
template <class Row>
void FitRows(std::vector<Engine::Ref<Row>>& rows, size_t count) {
    Engine::SceneObject& first = rows.at(0)->Owner();
    while (rows.size() < count) rows.push_back(first.Copy(first.Parent())->template GetComponent<Row>());
    for (size_t i = count; i < rows.size(); ++i) rows[i]->DeInit();
}

}  // namespace Rerorod
