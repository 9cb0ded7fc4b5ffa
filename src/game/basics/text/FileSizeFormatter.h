/*
 * Converts sizes between bytes and larger units. The named helpers pass their unit to From or To,
 * which multiply or divide by the one factor that Factor derives from the unit's place in the
 * enum.
 */
#pragma once

#include <cstdint>

namespace Rerorod {

/// Sizes of files in units that people read.
struct FileSizeFormatter {
    /// Texts are found by these names: "Windows.LoadingWindow.Megabytes".
    enum class Kinds : int32_t { Bytes, Kilobytes, Megabytes, Gigabytes, Terabytes };

    /// In bytes.
    static double From(double value, Kinds kind) { return value * Factor(kind); }
    // Fractions are kept: 1536 bytes are 1.5 kilobytes.
    static double To(double bytes, Kinds kind) { return bytes / Factor(kind); }

    static double FromKilobytes(double value) { return From(value, Kinds::Kilobytes); }
    static double FromMegabytes(double value) { return From(value, Kinds::Megabytes); }
    static double FromGigabytes(double value) { return From(value, Kinds::Gigabytes); }
    static double FromTerabytes(double value) { return From(value, Kinds::Terabytes); }
    static double ToKilobytes(double bytes) { return To(bytes, Kinds::Kilobytes); }
    static double ToMegabytes(double bytes) { return To(bytes, Kinds::Megabytes); }
    static double ToGigabytes(double bytes) { return To(bytes, Kinds::Gigabytes); }
    static double ToTerabytes(double bytes) { return To(bytes, Kinds::Terabytes); }

private:
    static constexpr double Factor(Kinds kind) {
        // The product is taken before the shift, so each unit is 1024 times the one before:
        // Kilobytes, 1, gives 1024 and Megabytes, 2, gives 1048576. This needs Kinds to start at 0
        // and stay in order. Terabytes shift by 40 bits, hence the 64-bit one.
        return static_cast<double>(int64_t{1} << 10 * static_cast<int32_t>(kind));
    }
};

}  // namespace Rerorod
