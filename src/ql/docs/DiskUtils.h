#pragma once

#include <cstdint>
#include <string>

namespace QL {

/// The disk with the player's files, in bytes. A failure is logged and reads as the largest number, so that
/// nobody refuses to write because of it.
struct DiskUtils {
    static uint64_t CheckAvailableSpace();
    static uint64_t CheckTotalSpace();
    static uint64_t CheckBusySpace();
};

/// The folders that a phone gives to the app, for reports of broken saves.
struct AndroidFsWrapper {
    static std::string GetFilesDir();
    /// Empty: no device here has a second storage.
    static std::string GetExternalFilesDir() { return {}; }
};

}  // namespace QL
