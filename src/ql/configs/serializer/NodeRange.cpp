/*
 * Registers both range structs with the runtime's type descriptions and ties each bound to its
 * config name, "min" or "max".
 */
#include "ql/configs/serializer/NodeRange.h"

#include "runtime/Describe.h"

namespace QL {

DESCRIBE(IntNodeRange, "QL.Configs.Types.IntNodeRange") {
    type.member("Min", &IntNodeRange::Min).config("min");
    type.member("Max", &IntNodeRange::Max).config("max");
}

DESCRIBE(FloatNodeRange, "QL.Configs.Types.FloatNodeRange") {
    type.member("Min", &FloatNodeRange::Min).config("min");
    type.member("Max", &FloatNodeRange::Max).config("max");
}

}  // namespace QL
