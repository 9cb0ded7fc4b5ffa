/*
 * Answers questions about the disk and the data folder through SafeCallWrapper, so that a failure
 * becomes a fallback value instead of an exception.
 */
#include "ql/docs/DiskUtils.h"

#include <filesystem>

#include "engine/device/Device.h"
#include "ql/core/SafeCallWrapper.h"

namespace QL {

using Engine::Device;

// The lookup of the disk runs inside the guarded call too, so its failure also ends as UINT64_MAX.
// The query is a plain function pointer, so the lambdas passed here cannot capture anything.
static uint64_t Ask(uint64_t (*query)(const Engine::DiskSpace& disk), std::string_view name) {
    return SafeCallWrapper::Call([&] { return query(Device::Shared().Disk()); }, name)
        .ValueOrDefault(UINT64_MAX);
}

uint64_t DiskUtils::CheckAvailableSpace() {
    return Ask([](const Engine::DiskSpace& disk) { return disk.FreeBytes; },
               "DiskUtilsUnsafe.CheckAvailableSpace");
}

uint64_t DiskUtils::CheckTotalSpace() {
    return Ask([](const Engine::DiskSpace& disk) { return disk.TotalBytes; },
               "DiskUtilsUnsafe.CheckTotalSpace");
}

uint64_t DiskUtils::CheckBusySpace() {
    return Ask([](const Engine::DiskSpace& disk) { return disk.TotalBytes - disk.FreeBytes; },
               "DiskUtilsUnsafe.CheckBusySpace");
}

std::string AndroidFsWrapper::GetFilesDir() {
    // Resolving the canonical path throws when the folder does not exist. The empty name keeps
    // that out of the log, and the caller gets an empty string.
    return SafeCallWrapper::Call(
               [] { return std::filesystem::canonical(Device::Shared().DataFolder()).string(); }, {})
        .ValueOrDefault();
}

}  // namespace QL
