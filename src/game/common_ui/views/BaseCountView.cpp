/*
 * Stores a whole number and writes it into a text by way of a format.
 */
#include "game/common_ui/views/BaseCountView.h"

#include "game/common_ui/TextWrapper.h"

namespace Rerorod {

DESCRIBE(BaseCountView, "Rerorod.Common.UI.BaseCountView") {
    type.base<GameComponent>();
    type.member("Text", &BaseCountView::Text);
    type.member("CountFormat", &BaseCountView::CountFormat);
}

void BaseCountView::SetupText(int32_t value) {
    _value = value;
    // The value is stored even without a text. "x{0}" with 5 gives "x5".
    if (Text) Text->SetupText(Runtime::Format(CountFormat, value));
}

}  // namespace Rerorod
