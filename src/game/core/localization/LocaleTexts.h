#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/Format.h"

/// Components that fill the text on their object in the player's language, and anew when that changes.
namespace Rerorod {

class BaseLocaleText : public Engine::Component {
public:
    /// The text's line spacing, but for Asian languages, which need the room that the typeface leaves.
    float SpacingOffsetForNonAsianLanguages = -48;

    void UpdateText();
    void OnStart() override;

private:
    /// Nothing leaves the text as it is.
    virtual std::optional<std::string> MakeText() const = 0;
    virtual bool ChangesSpacing() const { return true; }
};

/// A text that is always the same.
class LocaleText : public BaseLocaleText {
public:
    std::string Id;

private:
    std::optional<std::string> MakeText() const override;
};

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
