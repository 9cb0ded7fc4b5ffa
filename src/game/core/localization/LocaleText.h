#pragma once

#include <optional>
#include <string>

#include "game/core/localization/BaseLocaleText.h"

namespace Rerorod {

/// A translated text that is always the same.
class LocaleText : public BaseLocaleText {
public:
    std::string Id;

private:
    std::optional<std::string> MakeText() const override;
};

}  // namespace Rerorod
