#pragma once

#include "engine/objects/SceneObject.h"
#include "libs/ad_common/AdCommonSettings.h"

namespace Quenlor {

/// Goes through the parts that a component needs of its template, and reports each one that is missing.
class ValidateHelper {
public:
    ValidateHelper(const Engine::Component& context, const AdCommonSettings& commonSettings)
        : _context(context), _commonSettings(commonSettings) {}

    /// A part that has parts of its own is asked about them.
    template <class T>
    ValidateHelper& ValidateReference(const Engine::Ref<T>& reference, std::string_view referenceName) {
        if (!reference) {
            IsValid = _commonSettings.LogError(
                "Quenlor.ValidateHelper.ValidateReference: context = '{0}', no reference provided for '{1}'",
                _context.Owner().Name, referenceName);
        } else if constexpr (requires { reference->Validate(_commonSettings); }) {
            IsValid &= reference->Validate(_commonSettings);
        }
        return *this;
    }

    bool IsValid = true;

private:
    const Engine::Component& _context;
    const AdCommonSettings& _commonSettings;
};

}  // namespace Quenlor
