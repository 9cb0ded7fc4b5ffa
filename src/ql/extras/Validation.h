#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Engine {
class Component;
}

/// What a component expects of those who set it up, noted where the component is described:
///
///     type.member("Title", &ShopWindow::Title).note(ExpectNotNullAttribute());
///
/// Nothing looks at these notes while the game runs. Tests of a set-up can, through FindFaults.
namespace QL {

struct ValidationAttribute {
protected:
    ValidationAttribute() = default;
};

struct BaseGameComponentAttribute : ValidationAttribute {
    /// Templates have to meet it, too, not only what stands in a scene.
    const bool CheckTemplate;

protected:
    explicit BaseGameComponentAttribute(bool checkTemplate) : CheckTemplate(checkTemplate) {}
};

/// Limits the number of a collection's items; -1 is no limit.
struct CountAttribute final : BaseGameComponentAttribute {
    CountAttribute(int32_t minCount, int32_t maxCount, bool checkTemplate = true)
        : BaseGameComponentAttribute(checkTemplate), MinCount(minCount), MaxCount(maxCount) {}
    explicit CountAttribute(int32_t exactCount, bool checkTemplate = true)
        : BaseGameComponentAttribute(checkTemplate), ExactCount(exactCount) {}

    const int32_t MinCount = -1;
    const int32_t MaxCount = -1;
    const int32_t ExactCount = -1;
};

/// An enumeration must not have that value.
struct EnumNotEqualsAttribute final : BaseGameComponentAttribute {
    explicit EnumNotEqualsAttribute(int32_t enumIntValue, bool checkTemplate = true)
        : BaseGameComponentAttribute(checkTemplate), EnumIntValue(enumIntValue) {}

    const int32_t EnumIntValue;
};

/// A reference must be set.
struct ExpectNotNullAttribute final : BaseGameComponentAttribute {
    explicit ExpectNotNullAttribute(bool checkTemplate = true) : BaseGameComponentAttribute(checkTemplate) {}
};

/// A collection must have items, and unless allowed none of them may be null.
struct ExpectNotNullOrEmptyCollectionAttribute final : BaseGameComponentAttribute {
    explicit ExpectNotNullOrEmptyCollectionAttribute(bool allowNullNodes = false, bool checkTemplate = true)
        : BaseGameComponentAttribute(checkTemplate), AllowNullNodes(allowNullNodes) {}

    const bool AllowNullNodes;
    uint32_t MinCollectionSize = 1;
};

/// A text must not be empty.
struct ExpectNotNullOrEmptyStringAttribute final : BaseGameComponentAttribute {
    explicit ExpectNotNullOrEmptyStringAttribute(bool checkTemplate = true)
        : BaseGameComponentAttribute(checkTemplate) {}
};

/// A flag must be on.
struct IsTrueAttribute final : BaseGameComponentAttribute {
    explicit IsTrueAttribute(bool checkTemplate = true) : BaseGameComponentAttribute(checkTemplate) {}
};

enum class FoundIn { Scene, Template };
/// "ShopWindow.Title must be set"
std::vector<std::string> FindFaults(const Engine::Component& component, FoundIn place = FoundIn::Scene);

}  // namespace QL
