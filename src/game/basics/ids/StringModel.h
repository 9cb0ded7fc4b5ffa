#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace Rerorod {

/// The base of the small classes that say what a name in a designer's hands names: a food, a machine, an
/// upgrade. The name "None" stands for nothing.
class StringModel {
public:
    StringModel() = default;
    StringModel(const StringModel&) = default;
    StringModel& operator=(const StringModel&) = default;
    virtual ~StringModel() = default;

    std::string Name = "None";

    const std::type_info& Type() const { return typeid(*this); }
    bool IsEmpty() const { return Name.empty() || Name == "None"; }
    static bool IsNullOrEmpty(const StringModel* model) { return !model || model->IsEmpty(); }
    std::string ToString() const { return Name; }
    bool operator==(std::string_view text) const { return Name == text; }
};

}  // namespace Rerorod
