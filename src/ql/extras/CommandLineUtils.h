#pragma once

#include <string>

namespace QL {

/// Options of the build tools, written as "-name value".
struct CommandLineUtils {
    /// Throws an InvalidOperationException when the option is missing, and an ArgumentOutOfRangeException
    /// when its value is.
    static const std::string& GetArgument(const std::string& name);
    /// The program was started by a script, and nobody is there to answer questions.
    static bool IsBatchMode();
};

}  // namespace QL
