#include "ql/docs/DiskUtils.h"

#include <filesystem>

#include "engine/device/Device.h"
#include "ql/core/SafeCallWrapper.h"

namespace QL {

using Engine::Device;

uint64_t DiskUtils::CheckAvailableSpace() {
    return SafeCallWrapper::Call([] { return Device::Shared().Disk().FreeBytes; },
                                 "DiskUtils.CheckAvailableSpace")
        .ValueOrDefault(UINT64_MAX);
}

uint64_t DiskUtils::CheckTotalSpace() {
    return SafeCallWrapper::Call([] { return Device::Shared().Disk().TotalBytes; },
                                 "DiskUtils.CheckTotalSpace")
        .ValueOrDefault(UINT64_MAX);
}

uint64_t DiskUtils::CheckBusySpace() {
    return SafeCallWrapper::Call(
               [] {
                   const Engine::DiskSpace disk = Device::Shared().Disk();
                   return disk.TotalBytes - disk.FreeBytes;
               },
               "DiskUtils.CheckBusySpace")
        .ValueOrDefault(UINT64_MAX);
}

std::string AndroidFsWrapper::GetFilesDir() {
    return SafeCallWrapper::Call(
               [] { return std::filesystem::canonical(Device::Shared().DataFolder()).string(); }, {})
        .ValueOrDefault();
}

}  // namespace QL
