/*
 * Gathers what the program knows about its Linux machine and carries out the few things it asks of
 * it. The constructor reads the lasting facts once, from the environment, uname and the text files
 * under /proc, /sys and /etc, and stores functions for the changing ones, so that each call asks
 * the system again. The data folder has to be settled first, because Disk takes a copy of it.
 * UniqueId goes through DataFolder, which creates the folder, and keeps its value both in memory
 * and in a file there.
 */
#include "engine/device/Device.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netdb.h>
#include <pwd.h>
#include <spawn.h>
#include <sys/stat.h>
#include <sys/statvfs.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <ctime>
#include <thread>

#include "engine/files/Files.h"
#include "engine/files/PrivateFiles.h"
#include "engine/objects/Console.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"
#include "runtime/Text.h"

namespace Engine {

DESCRIBE_ENUM(NetworkReachability, "Engine.NetworkReachability", NotReachable, CarrierData, LocalNetwork)

namespace {

/// The system tells most about itself in text files; one that is missing says nothing.
std::string ReadFact(const std::string& path) {
    // A file that cannot be read and an empty one look alike to callers, who test for an empty
    // string and choose a substitute.
    try {
        return std::string(Runtime::Trim(Files::ReadBytes(path)));
    } catch (const FileException&) {
        return {};
    }
}

/// From a file of lines "name: value" or "name="value"".
std::string ReadFact(const std::string& path, std::string_view name, char separator) {
    // The first line with the name wins. /proc/cpuinfo repeats its names for each processor, so
    // the first processor answers.
    for (const std::string& line : Runtime::Split(ReadFact(path), "\n")) {
        // Only the first separator divides the line, so a value may contain more of them.
        // "MemTotal:   16384000 kB" with ':' gives "16384000 kB".
        const size_t end = line.find(separator);
        if (end == std::string::npos || Runtime::Trim(line.substr(0, end)) != name) continue;
        return Runtime::ReplaceAll(Runtime::Trim(line.substr(end + 1)), "\"", "");
    }
    return {};
}

// A relative XDG_DATA_HOME is passed over, as the standard for it demands. Then HOME counts, then
// the user database, and /tmp is the last resort. HOME=/home/player and "orvanta" give
// /home/player/.local/share/orvanta.
std::string UserDataFolder(const std::string& name) {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return Files::Combine(data, name);
    const char* home = std::getenv("HOME");
    if (!home || !*home) {
        const passwd* user = getpwuid(getuid());
        home = user ? user->pw_dir : "/tmp";
    }
    return Files::Combine(home, ".local/share/" + name);
}

std::string UserLocale() {
    for (const char* variable : {"LC_ALL", "LANG"}) {
        const char* locale = std::getenv(variable);
        // Takes "de_DE" from "de_DE.UTF-8". "C" has no underscore in third place, so the next
        // variable is asked and in the end "en_US" stands.
        if (locale && std::string_view(locale).find('_') == 2) return std::string(locale, 5);
    }
    return "en_US";
}

std::string ReadHostName() {
    char name[256] = "";
    // One byte is held back so that the text stays terminated even when the name is cut.
    gethostname(name, sizeof(name) - 1);
    return name;
}

std::vector<std::string> ReadAddresses() {
    std::vector<std::string> addresses;
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0) return addresses;
    for (const ifaddrs* entry = interfaces; entry; entry = entry->ifa_next) {
        // An interface without an address has a null pointer here, so that test must come before
        // the family is read.
        if (!entry->ifa_addr || entry->ifa_addr->sa_family != AF_INET) continue;
        if (!(entry->ifa_flags & IFF_UP) || entry->ifa_flags & IFF_LOOPBACK) continue;
        char text[INET_ADDRSTRLEN] = "";
        inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(entry->ifa_addr)->sin_addr, text,
                  sizeof(text));
        addresses.emplace_back(text);
    }
    freeifaddrs(interfaces);
    return addresses;
}

/// Asks the system for its route to addresses that only documents use: nobody has them, so that none but the
/// way to everywhere leads there. Connecting a datagram's socket sends nothing. Own addresses would tell
/// less: an idle bridge for virtual machines has one, too.
bool HasRouteToInternet() {
    for (const char* address : {"198.51.100.1", "2001:db8::1"}) {
        addrinfo hints = {}, *found = nullptr;
        // Purely numeric input keeps getaddrinfo from asking a name server, which could make this
        // wait.
        hints.ai_flags = AI_NUMERICHOST | AI_NUMERICSERV;
        hints.ai_socktype = SOCK_DGRAM;
        if (getaddrinfo(address, "9", &hints, &found) != 0) continue;
        const int socket = ::socket(found->ai_family, SOCK_DGRAM | SOCK_CLOEXEC, 0);
        // For a datagram socket connect only has the kernel look up a route, and it fails when
        // there is none. One route, by IPv4 or IPv6, is enough.
        const bool hasRoute = socket >= 0 && connect(socket, found->ai_addr, found->ai_addrlen) == 0;
        if (socket >= 0) close(socket);
        freeaddrinfo(found);
        if (hasRoute) return true;
    }
    return false;
}

DiskSpace ReadDiskSpace(const std::string& folder) {
    // statvfs fails for a path that does not exist, so the folder is made first.
    Files::CreateFolder(folder);
    struct statvfs facts;
    if (statvfs(folder.c_str(), &facts) != 0) throw FileException("measure the disk of", folder, errno);
    // f_bavail counts what ordinary users may still fill, without the blocks reserved for root.
    // Widening before the multiplication keeps large disks from overflowing where the block counts
    // have 32 bits.
    return {.FreeBytes = uint64_t{facts.f_bavail} * facts.f_frsize,
            .TotalBytes = uint64_t{facts.f_blocks} * facts.f_frsize};
}

Runtime::TimeSpan ReadLocalTimeOffset() {
    // localtime_r need not read the time zone settings by itself.
    tzset();
    const time_t now = time(nullptr);
    tm local = {};
    localtime_r(&now, &local);
    // tm_gmtoff holds seconds east of UTC, daylight saving included: two hours ahead is 7200,
    // times the ticks in a second.
    return Runtime::TimeSpan(local.tm_gmtoff * Runtime::TimeSpan::TicksPerSecond);
}

/// Without a shell, and only for addresses that cannot name a local file or an option.
void OpenInBrowser(const std::string& url) {
    // Without a colon the whole text is taken for the scheme and refused, as "readme.txt" would
    // be.
    const std::string scheme = Runtime::ToLower(url.substr(0, url.find(':')));
    if (scheme != "http" && scheme != "https" && scheme != "mailto") return;
    // posix_spawnp wants writable strings, hence the copies. setsid --fork puts the opener into a
    // session of its own and returns at once, so the wait below is short and leaves no zombie. The
    // status is that of setsid, not of the browser.
    std::string program = "setsid", option = "--fork", opener = "xdg-open", address = url;
    char* arguments[] = {program.data(), option.data(), opener.data(), address.data(), nullptr};
    const OrdinaryFiles downloads;
    pid_t child = 0;
    int status = 0;
    if (posix_spawnp(&child, arguments[0], nullptr, nullptr, arguments, environ) != 0 ||
        waitpid(child, &status, 0) != child || status != 0) {
        Console::Warning("Cannot open " + url);
    }
}

}  // namespace

Device::Device(DeviceProfile profile) : Profile(std::move(profile)) {
    // Testers' menus can delete everything.
    if (Profile.DataFolder.empty()) {
        Profile.DataFolder = UserDataFolder(Profile.IsProduction ? "orvanta" : "orvanta-qa");
        chmod(Profile.DataFolder.c_str(), S_IRWXU);  // earlier versions let everybody read it
    }

    utsname system = {};
    uname(&system);
    OperatingSystemFamily = system.sysname;
    OperatingSystem =
        ReadFact("/etc/os-release", "PRETTY_NAME", '=') + " (" + system.sysname + " " + system.release + ")";
    Model = ReadFact("/sys/devices/virtual/dmi/id/product_name");
    // Boards without such firmware tables have no product name; the machine type, such as
    // "aarch64", stands in.
    if (Model.empty()) Model = system.machine;
    // The system tells kibibytes, and atoi stops at the unit: "16384000 kB" becomes 16000. A
    // missing fact gives 0.
    MemoryMb = std::atoi(ReadFact("/proc/meminfo", "MemTotal", ':').c_str()) / 1024;
    CpuType = ReadFact("/proc/cpuinfo", "model name", ':');
    if (CpuType.empty()) CpuType = system.machine;
    CpuCount = static_cast<int>(std::thread::hardware_concurrency());
    // The clock of the first processor at this moment, without its fraction.
    CpuMhz = std::atoi(ReadFact("/proc/cpuinfo", "cpu MHz", ':').c_str());
    Locale = UserLocale();

    // Any route counts as LocalNetwork; this function never answers CarrierData.
    Reachability = [] {
        return HasRouteToInternet() ? NetworkReachability::LocalNetwork : NetworkReachability::NotReachable;
    };
    HostName = ReadHostName;
    Addresses = ReadAddresses;
    // Captures a copy of the folder rather than this, so the function stays valid when the Device
    // is copied or assigned. A later change of Profile.DataFolder does not reach it.
    Disk = [folder = Profile.DataFolder] { return ReadDiskSpace(folder); };
    LocalTimeOffset = ReadLocalTimeOffset;
    // Calling an empty std::function would throw, so both start with a function that does nothing.
    SetClipboard = [](const std::string&) {};
    Vibrate = [](const std::vector<int>&) {};
}

Device& Device::Shared() {
    // The first call runs the constructor with the default profile, even if its purpose is to
    // assign another Device.
    static Device shared;
    return shared;
}

std::string Device::DataFolder() const {
    Files::CreateFolder(Profile.DataFolder);
    return Profile.DataFolder;
}

// Asks memory, then the file, and makes a new value only when both are empty. The member is set
// before the file is written, so later calls in this run get the same value whatever becomes of
// the file.
const std::string& Device::UniqueId() {
    if (!_uniqueId.empty()) return _uniqueId;
    const std::string file = Files::Combine(DataFolder(), "device_id");
    _uniqueId = ReadFact(file);
    if (_uniqueId.empty()) {
        _uniqueId = Runtime::NewGuid();
        Guard([&] { Files::Write(file, _uniqueId); });
    }
    return _uniqueId;
}

void Device::OpenUrl(const std::string& url) {
    // Recorded before the window is considered, so a run without one still shows what would have
    // been opened.
    OpenedUrls.push_back(url);
    if (HasWindow) OpenInBrowser(url);
}

}  // namespace Engine
