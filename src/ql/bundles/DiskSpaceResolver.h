#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace QL {

struct CheckDiskSpaceResult {
    uint64_t NeededBytes = 0;
    uint64_t AvailableBytes = 0;
    uint64_t ThresholdBytes = 0;

    bool IsEnough() const {
        return NeededBytes < AvailableBytes && ThresholdBytes < AvailableBytes - NeededBytes;
    }
    std::string ToString() const;
};

/// Tells whether a download fits on the disk and leaves a margin free.
class DiskSpaceResolver {
public:
    DiskSpaceResolver(std::function<uint64_t()> getAvailableSpace, uint64_t threshold)
        : _getAvailableSpace(std::move(getAvailableSpace)), _threshold(threshold) {}

    CheckDiskSpaceResult GetResult(uint64_t neededBytes) const {
        return {neededBytes, _getAvailableSpace(), _threshold};
    }
    static CheckDiskSpaceResult GetAlwaysEnough() { return {0, UINT64_MAX, 0}; }

private:
    std::function<uint64_t()> _getAvailableSpace;
    uint64_t _threshold;
};

}  // namespace QL
