#include "ql/extras/CommandLineUtils.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "runtime/Format.h"

namespace QL {

static const std::vector<std::string>& Arguments() {
    return Engine::Device::Shared().Profile.Arguments;
}

const std::string& CommandLineUtils::GetArgument(const std::string& name) {
    const std::string option = "-" + name;
    auto argument = std::ranges::find(Arguments(), option);
    if (argument == Arguments().end()) {
        throw Runtime::InvalidOperationException(
            Runtime::Format("Can't find argument '{0}' in command line!", option));
    }
    if (++argument == Arguments().end())
        throw Runtime::ArgumentOutOfRangeException(Runtime::Format("'{0}' has no value", option));
    return *argument;
}

bool CommandLineUtils::IsBatchMode() {
    return std::ranges::any_of(Arguments(), [](const std::string& argument) {
        return argument.find("-batchmode") != std::string::npos;
    });
}

}  // namespace QL
