#pragma once

#include <string>
#include <string_view>

#include "ql/log/LogCallbacks.h"

namespace Rerorod {

/// Writes a long list to the log as a few numbered messages. The caller flushes once at the end.
class HighLoadSaleLogger {
public:
    /// In the format {0} is the message's number, from 0, and {1} its lines.
    HighLoadSaleLogger(QL::LogCallback logger, std::string flushMessageFormat, int32_t linesCount);

    void AddLine(std::string_view messageLine);
    void FlushToLogger();

private:
    const QL::LogCallback _logger;
    const std::string _flushMessageFormat;
    const int32_t _linesPerMessage;
    std::string _builder;
    int32_t _linesCount = 0;
    int32_t _flushesCount = 0;
};

}  // namespace Rerorod
