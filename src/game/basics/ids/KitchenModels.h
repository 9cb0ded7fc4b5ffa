#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/basics/enums/KitchenEnums.h"
#include "game/basics/ids/StringModel.h"

namespace Rerorod {

/// A name of one kind. Templates write it as plain text: `Food="Cheese"`.
template <class Model>
class NameModel : public StringModel {
public:
    NameModel() = default;
    explicit NameModel(std::string_view name) { Name = name; }

    static std::optional<Model> Parse(std::string_view name) { return Model(name); }
};

/// A food is known by its name alone, and a word in the name tells how far it is cooked: "CutletRaw",
/// "CutletReady", "CutletBurnt". Without such a word it is ready.
class FoodModel : public NameModel<FoodModel> {
public:
    using NameModel::NameModel;

    RerorodState State() const;
    std::string GetReadyFoodName() const;
    /// How many of its objects a level makes in advance.
    int32_t PreheatPoolCount() const { return State() == RerorodState::Ready ? 10 : 3; }

    bool operator==(const FoodModel& other) const { return Name == other.Name; }
};

using FoodList = std::vector<FoodModel>;

class MachineModel : public NameModel<MachineModel> {
public:
    using NameModel::NameModel;
};

/// The upgrade of a food, a machine or its plates.
class UpgradeModel : public NameModel<UpgradeModel> {
public:
    using NameModel::NameModel;
};

}  // namespace Rerorod
