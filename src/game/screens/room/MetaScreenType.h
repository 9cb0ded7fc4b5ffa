#pragma once

#include <cstdint>

namespace Rerorod {

/// The pages of the main screen. The texts of their tabs are found by these names.
enum class MetaScreenType : int32_t { Main, Leaderboards, Upgrades, Collections, Teams };

struct MetaScreenSelected {
    MetaScreenType PreviousMetaScreenType = MetaScreenType::Main;
    MetaScreenType NewMetaScreenType = MetaScreenType::Main;
};

/// The room has slid into view.
struct MainMetaScreenShown {};

}  // namespace Rerorod
