#include "game/core/account/AvatarsSetup.h"

#include <algorithm>

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AvatarEntry, "Rerorod.Common.UI.CommonWindows.Profile.AvatarEntry") {
    type.member("Id", &AvatarEntry::Id);
    type.member("Sprite", &AvatarEntry::Sprite);
}

DESCRIBE(AvatarsSetup, "Rerorod.Common.UI.CommonWindows.Profile.AvatarsSetup") {
    type.base<Engine::Component>();
    type.member("Entries", &AvatarsSetup::Entries);
}

Engine::Asset<Engine::Sprite> AvatarsSetup::TryGetAvatar(const std::string& id) const {
    const auto entry = std::ranges::find(Entries, id, &AvatarEntry::Id);
    return entry == Entries.end() ? nullptr : entry->Sprite;
}

}  // namespace Rerorod
