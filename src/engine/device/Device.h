#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/device/DeviceProfile.h"
#include "runtime/DateTime.h"

namespace Engine {

enum class NetworkReachability : int32_t { NotReachable, CarrierData, LocalNetwork };

/// What drawing runs on. The renderer fills this in; a run without one has no name and no memory.
struct GraphicsFacts {
    std::string Vendor;
    std::string Name;
    std::string Version;
    std::string Api;
    int MemoryMb = 0;
};

struct DiskSpace {
    uint64_t FreeBytes = 0;
    uint64_t TotalBytes = 0;
};

/// The device that the program runs on, and what the program asks of it. All facts are read from the system
/// at the start and can be set afterwards. Those that change while the program runs are functions that ask
/// each time; a test puts its own in their place.
class Device {
public:
    explicit Device(DeviceProfile profile = {});

    /// The one that the program uses; the start assigns it from the command line.
    static Device& Shared();

    DeviceProfile Profile;

    std::string AppVersion = "1.0.0.0";
    std::string PackageId = "com.rerorod.orvanta";
    std::string Model;
    std::string OperatingSystem;
    std::string OperatingSystemFamily;
    int MemoryMb = 0;
    std::string CpuType;
    int CpuCount = 0;
    int CpuMhz = 0;
    /// "en_US"
    std::string Locale;
    GraphicsFacts Graphics;

    /// Frames a second that the game wishes for.
    int TargetFrameRate = 60;

    /// The folder for the player's files; it is there when this returns.
    std::string DataFolder() const;
    /// Made once for each data folder, in a file of its own, so that it outlives the player's progress.
    const std::string& UniqueId();

    std::function<NetworkReachability()> Reachability;
    std::function<std::string()> HostName;
    /// IPv4, without the loopback.
    std::function<std::vector<std::string>()> Addresses;
    /// Of the disk with the player's files; throws a FileException when the system cannot tell.
    std::function<DiskSpace()> Disk;
    /// What the device's clock shows, less UTC.
    std::function<Runtime::TimeSpan()> LocalTimeOffset;

    /// Remembers the address, and hands it to the user's browser when the game has a real window.
    void OpenUrl(const std::string& url);
    std::vector<std::string> OpenedUrls;
    bool HasWindow = false;

    /// The window puts the system's clipboard here, and a phone its motor; until then both do nothing.
    std::function<void(const std::string& text)> SetClipboard;
    /// Milliseconds of rest and vibration in turn.
    std::function<void(const std::vector<int>& pattern)> Vibrate;

private:
    std::string _uniqueId;
};

}  // namespace Engine
