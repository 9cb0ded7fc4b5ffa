/*
 * Offers three settings of the LevelFontController, each with a label for the present value, a
 * button for each preset and a field for a free value. The constructor gathers the presets, and
 * AddSize builds the entries from a pair of member function pointers, so one method serves all
 * three.
 */
#include "game/debug/cheats/progress/LevelFontCheatsSubGroup.h"

#include "game/config/levels/LevelFontInfo.h"
#include "game/core/levels/LevelFontController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

LevelFontCheatsSubGroup::LevelFontCheatsSubGroup() {
    using Font = LevelFontController;
    const auto config = State().LevelFontController->LevelFontInfo();
    std::vector<float> fontSizes;
    for (const LevelFontSizeInfo& info : config->FontSizeInfos) fontSizes.push_back(info.Size);
    // Shared by the number size and the cell width. The letter size takes its presets from the
    // config instead.
    const std::vector<float> factors = {0.8f, 0.9f, 1, 1.1f, 1.2f};

    AddSize("Current font size: {0}", &Font::FontSize, fontSizes, "Set custom size", &Font::SetFontSize);
    AddSize("Current number font size: {0}", &Font::NumberFontSize, factors, "Set custom number size",
            &Font::Cheat_SetNumberFontSize);
    AddSize("Current Letter Template width multiplier: {0}", &Font::LetterCellWidth, factors,
            "Set custom letter width multiplier size", &Font::Cheat_SetLetterCellWidth);
}

// The label keeps current as a bare pointer, so the text must outlive the group, as a string
// literal does. The controller is not kept but fetched at each call.
void LevelFontCheatsSubGroup::AddSize(const char* current, Getter get, const std::vector<float>& offered,
                                      const char* custom, Setter set) {
    const auto setSize = [set](double size) {
        (State().LevelFontController->*set)(static_cast<float>(size));
    };
    AddLabel([=] { return Format(current, (State().LevelFontController->*get)()); });
    for (const float size : offered) AddButton(Format("Set size: {0}", size), [=] { setSize(size); });
    // The field hands over a double, which setSize narrows to the float that the setter takes.
    AddDecimalField(custom, {0.1, 5}, setSize, "1");
}

}  // namespace Rerorod
