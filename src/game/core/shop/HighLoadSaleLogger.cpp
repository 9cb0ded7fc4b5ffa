#include "game/core/shop/HighLoadSaleLogger.h"

#include "ql/log/LogType.h"
#include "runtime/Format.h"

namespace Rerorod {

HighLoadSaleLogger::HighLoadSaleLogger(QL::LogCallback logger, std::string flushMessageFormat,
                                       int32_t linesCount)
    : _logger(std::move(logger)),
      _flushMessageFormat(std::move(flushMessageFormat)),
      _linesPerMessage(linesCount) {}

void HighLoadSaleLogger::AddLine(std::string_view messageLine) {
    _builder.append(messageLine).push_back('\n');
    if (++_linesCount >= _linesPerMessage) FlushToLogger();
}

void HighLoadSaleLogger::FlushToLogger() {
    if (_linesCount == 0) return;
    _logger(QL::LogType::Log, Runtime::Format(_flushMessageFormat, _flushesCount++, _builder));
    _builder.clear();
    _linesCount = 0;
}

}  // namespace Rerorod
