/*
 * Fills a notification with its ids and with texts found by localisation keys built from its type.
 * Title and message come from one drawn wording, so they belong together; without a complete
 * wording both stay empty.
 */
#include "game/core/notifications/Notification.h"

#include "game/basics/RandomExtension.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "ql/log/Log.h"

namespace Rerorod {

Notification::Notification(NotificationType type, int32_t n)
    : Type(type), Id(IdOf(type, n)), GroupId(static_cast<int32_t>(type)) {
    const LocaleController& locale = *GameState::Instance().LocaleController;
    const std::string baseId = Runtime::Format(BaseTextIdTemplate, type);

    std::vector<std::string> wordings = {baseId};
    for (int variant = 0; variant <= 9; ++variant)
        wordings.push_back(Runtime::Format("{0}_{1}", baseId, variant));
    // The candidates are baseId itself and baseId_0 to baseId_9, eleven in all; a wording that
    // lacks its title or its message drops out.
    std::erase_if(wordings, [&](const std::string& id) {
        return !locale.CanTranslate(id + TitleSuffix) || !locale.CanTranslate(id + MessageSuffix);
    });
    if (wordings.empty()) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Notifications,
                                  "Locales for notification with type {0} is null", type);
        return;
    }
    const std::string id = GetRandomElement(wordings);
    Title = locale.TranslateFormat(id + TitleSuffix);
    Message = locale.TranslateFormat(id + MessageSuffix);
}

}  // namespace Rerorod
