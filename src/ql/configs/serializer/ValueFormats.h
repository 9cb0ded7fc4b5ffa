#pragma once

#include <string>
#include <string_view>

#include "ql/docs/TimeDelta.h"

namespace QL {

/// Real numbers in configs are kept to a few decimals: as many as the member's format says, two when it says
/// nothing of use. Halves go to the even neighbour.
struct FloatFormat {
    static constexpr int DefaultRound = 2;

    static float ParseValue(std::string_view value, std::string_view format);
    static std::string SerializeValue(float value, std::string_view format);
    static int ParseRoundFormat(std::string_view format);
};

/// The units in which a member's format can ask for durations. Seconds serve without a format, hours for an
/// unknown one.
struct TimeDeltaFormat {
    static constexpr const char* Sec = "sec";
    static constexpr const char* Ms = "ms";
    static constexpr const char* Min = "min";
    static constexpr const char* Hr = "hr";
    static constexpr const char* Complex = "cmplx";           // 1d 2h 4.5s
    static constexpr const char* ComplexSeconds = "cmplx_s";  // read like Complex, written as 90s

    static TimeDelta ParseValue(std::string_view value, std::string_view format);
    static std::string SerializeValue(TimeDelta value, std::string_view format);
    static bool IsComplex(std::string_view format) { return format == Complex || format == ComplexSeconds; }
};

}  // namespace QL
