#pragma once

#include <cstdint>

namespace QL {

/// The areas of the base library that write log lines. The application adds its own from 100 on, in an
/// enumeration of the same shape that its project context names.
struct LogTag {
    enum Value : int32_t {
        Common = 1,
        System,  // the engine's own lines: they never go back to the console
        Utils,
        Event,
        Bundles,
        Cdn,
        Configs,
        Xml,
        Crashlytics,
        Web,
        BrainCloud,
        Json,
        IAP,
        DeepLink,
        Analytics,
        Steam,
        Facebook,
        GooglePlayGames,
        SignInWithApple,
    };
};

}  // namespace QL
