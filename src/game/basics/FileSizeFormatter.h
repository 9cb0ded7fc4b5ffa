#pragma once

#include <cstdint>

namespace Rerorod {

/// Sizes of files in units that people read.
struct FileSizeFormatter {
    /// Texts are found by these names: "Windows.LoadingWindow.Megabytes".
    enum class Kinds : int32_t { Bytes, Kilobytes, Megabytes, Gigabytes, Terabytes };

    /// In bytes.
    static double From(double value, Kinds kind) { return value * Factor(kind); }
    static double To(double bytes, Kinds kind) { return bytes / Factor(kind); }

private:
    static constexpr double Factor(Kinds kind) {
        return static_cast<double>(int64_t{1} << 10 * static_cast<int32_t>(kind));
    }
};

}  // namespace Rerorod
