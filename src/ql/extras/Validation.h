#pragma once

#include <functional>
#include <string>
#include <vector>

#include "runtime/TypeInfo.h"

namespace Engine {
class Component;
}

/// What a component expects of those who set it up, noted where the component is described:
///
///     type.member("Title", &ShopWindow::Title).note(ExpectNotNull());
///
/// Nothing looks at these notes while the game runs. Tests of its content do, through FindFaults.
namespace QL {

struct Expectation {
    std::string Text;
    std::function<bool(const Runtime::TypeInfo& type, const void* value)> IsMet;
    /// Templates have to meet it, too, not only what stands in a scene.
    bool CheckTemplate = true;
};

Expectation ExpectNotNull(bool checkTemplate = true);
Expectation ExpectNotNullOrEmptyString(bool checkTemplate = true);
Expectation ExpectNotNullOrEmptyCollection(bool allowNullNodes = false, bool checkTemplate = true,
                                           size_t minCollectionSize = 1);
Expectation ExpectCount(size_t minCount, size_t maxCount, bool checkTemplate = true);
Expectation ExpectEnumNotEquals(int64_t value, bool checkTemplate = true);
Expectation ExpectTrue(bool checkTemplate = true);

enum class FoundIn { Scene, Template };
/// "ShopWindow.Title must be set"
std::vector<std::string> FindFaults(const Engine::Component& component, FoundIn place = FoundIn::Scene);

}  // namespace QL
