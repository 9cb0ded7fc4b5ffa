#pragma once

#include <vector>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/ads/AdPlacementType.h"

namespace Rerorod {

/// A part of a button that looks different while its placement has no ad.
class BaseAdView : public Engine::Component {
public:
    /// Takes on the look for how things stand now.
    virtual void Init(AdPlacementType type) = 0;
    /// A scene without ads has no placements.
    static AdStatus GetAdStatus(AdPlacementType type);
};

/// One that looks its value up in a table.
template <class TItem, class TValue>
class ItemAdView : public BaseAdView {
public:
    struct Item {
        AdStatus Status{};
        TValue Value{};
    };

    std::vector<Item> Items;
    /// The one on the object when left out.
    Engine::Ref<TItem> ControlledComponent;

    TValue GetValue(AdPlacementType type, TValue defaultValue) const {
        const AdStatus status = GetAdStatus(type);
        for (const Item& item : Items) {
            if (item.Status == status) return item.Value;
        }
        return defaultValue;
    }
    void Validate() override {
        if (!ControlledComponent) ControlledComponent = Owner().template GetComponent<TItem>();
    }
};

class AdImageView : public ItemAdView<Engine::Image, Engine::Asset<Engine::Sprite>> {
public:
    void Init(AdPlacementType type) override { ControlledComponent->Sprite = GetValue(type, nullptr); }
};

/// Its values are the names of materials.
class AdTextMaterialView : public ItemAdView<Engine::Text, std::string> {
public:
    void Init(AdPlacementType type) override;
};

}  // namespace Rerorod
