#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "game/core/localization/BaseLocaleText.h"
#include "runtime/Format.h"

namespace Rerorod {

/// A text that a program chooses. Until then it shows "///".
class LocaleTextDynamic : public BaseLocaleText {
public:
    void SetText(std::string stringId) { Set(std::move(stringId), {}, false); }
    template <class... Args>
    void SetTextFormat(std::string stringId, const Args&... args) {
        Set(std::move(stringId), {Runtime::ToText(args)...}, false);
    }
    /// Shows the text itself, untranslated.
    void SetTextRaw(std::string text) { Set(std::move(text), {}, true); }
    void SetTextColor(Engine::Color color);
    /// Nothing is chosen any more.
    void Deinit() { _text.reset(); }

private:
    void Set(std::string text, std::vector<std::string> arguments, bool isRaw);
    std::optional<std::string> MakeText() const override;

    std::optional<std::string> _text;  // the id, unless it is raw
    std::vector<std::string> _arguments;
    bool _isRaw = false;
};

}  // namespace Rerorod
