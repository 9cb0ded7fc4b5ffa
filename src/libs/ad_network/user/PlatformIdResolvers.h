#pragma once

#include "libs/ad_network/user/AdvertisingIdResolver.h"

namespace Quenlor::Ostrel {

/// What the resolvers of the platforms share: whatever goes wrong in one is reported, and gives no id.
class PlatformIdResolver : public IAdvertisingIdResolver {
public:
    Engine::Task<std::string> DetectAdvertisingId() final;

protected:
    PlatformIdResolver(NetworkContext& context, const char* name);

    virtual Engine::Task<std::string> Detect() = 0;

    NetworkContext& _context;
    const QL::PrefixedLog _log;
};

/// The host's own id for the player.
class CustomAdvertisingIdResolver : public PlatformIdResolver {
public:
    explicit CustomAdvertisingIdResolver(NetworkContext& context)
        : PlatformIdResolver(context, "Quenlor.CustomAdvertisingIdResolver") {}

private:
    Engine::Task<std::string> Detect() override;
};

/// For tools, whose requests should count as nobody's.
class EditorAdvertisingIdResolver : public PlatformIdResolver {
public:
    explicit EditorAdvertisingIdResolver(NetworkContext& context)
        : PlatformIdResolver(context, "EditorAdvertisingIdResolver") {}

private:
    Engine::Task<std::string> Detect() override;
};

/// The device's own id.
class MacOsAdvertisingIdResolver : public PlatformIdResolver {
public:
    explicit MacOsAdvertisingIdResolver(NetworkContext& context)
        : PlatformIdResolver(context, "Quenlor.MacOsAdvertisingIdResolver") {}

private:
    Engine::Task<std::string> Detect() override;
};

class AndroidAdvertisingIdResolver : public PlatformIdResolver {
public:
    explicit AndroidAdvertisingIdResolver(NetworkContext& context)
        : PlatformIdResolver(context, "Quenlor.AndroidAdvertisingIdResolver") {}

private:
    Engine::Task<std::string> Detect() override;
};

/// The device's own id when its owner limits tracking.
class AmazonAndroidAdvertisingIdResolver : public PlatformIdResolver {
public:
    explicit AmazonAndroidAdvertisingIdResolver(NetworkContext& context)
        : PlatformIdResolver(context, "Quenlor.AmazonAndroidAdvertisingIdResolver") {}

private:
    Engine::Task<std::string> Detect() override;
};

/// The device's own id when the host forbids tracking; none while that is open, or when the phone is silent.
class IOSAdvertisingIdResolver : public PlatformIdResolver {
public:
    static constexpr double SecondsToAnswer = 3;

    explicit IOSAdvertisingIdResolver(NetworkContext& context)
        : PlatformIdResolver(context, "Quenlor.IOSAdvertisingIdResolver") {}

private:
    Engine::Task<std::string> Detect() override;
};

/// That store gives no id.
class MicrosoftStoreAdvertisingIdResolver : public PlatformIdResolver {
public:
    explicit MicrosoftStoreAdvertisingIdResolver(NetworkContext& context)
        : PlatformIdResolver(context, "Quenlor.MicrosoftStoreAdvertisingIdResolver") {}

private:
    Engine::Task<std::string> Detect() override { co_return ""; }
};

}  // namespace Quenlor::Ostrel
