#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace Rerorod {

/// Fills the text on its object in the player's language, and anew when that changes.
class BaseLocaleText : public Engine::Component {
public:
    /// The text's line spacing, but for Asian languages, which need the room that the typeface leaves.
    float SpacingOffsetForNonAsianLanguages = -48;

    void UpdateText();
    void OnStart() override;

protected:
    static constexpr const char* UnsetText = "///";

    static std::string TranslateWith(const std::string& id, const std::vector<std::string>& arguments);

private:
    /// Nothing leaves the text as it is.
    virtual std::optional<std::string> MakeText() const = 0;
    virtual bool ChangesSpacing() const { return true; }
};

}  // namespace Rerorod
