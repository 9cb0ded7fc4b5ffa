#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/localization/BaseLocaleText.h"
#include "runtime/Format.h"

namespace Rerorod {

/// A text of which a program gives the arguments. They are kept as texts: what happens to them later does not
/// show.
class LocaleTextWithArguments : public BaseLocaleText {
public:
    std::string Id;

    template <class... Args>
    void SetLocalizationArguments(const Args&... args) {
        _localizationArguments = {Runtime::ToText(args)...};
        UpdateText();
    }

private:
    std::optional<std::string> MakeText() const override;

    std::vector<std::string> _localizationArguments;
};

}  // namespace Rerorod
