#include "game/core/windows/WindowContentSetup.h"

namespace Rerorod {

WindowContentSetup WindowContentSetup::OfDescribedWindows() {
    WindowContentSetup setup;
    for (const Runtime::TypeInfo* type : Runtime::TypeInfo::All()) {
        const ContentInfo* note = type->Notes.Find<ContentInfo>();
        if (!note) continue;
        ContentInfo& info = setup.Windows.Add(type, *note);
        if (info.Identifier.empty()) info.Identifier = type->ShortName();
    }
    return setup;
}

}  // namespace Rerorod
