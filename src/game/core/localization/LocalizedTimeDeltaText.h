#pragma once

#include <optional>
#include <string>

#include "game/core/localization/BaseLocaleText.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

/// A time that a program sets. It keeps the line spacing that its text has.
class LocalizedTimeDeltaText : public BaseLocaleText {
public:
    void SetTimeDelta(QL::TimeDelta timeDelta);

private:
    std::optional<std::string> MakeText() const override;
    bool ChangesSpacing() const override { return false; }

    std::optional<QL::TimeDelta> _timeDelta;
};

}  // namespace Rerorod
