#pragma once

#include <memory>
#include <vector>

#include "ql/log/IExtendedLogger.h"

namespace Rerorod {

/// Hands what the log writes on to several loggers, in their order. Services that report crashes add theirs
/// when they start.
class CompositeExtendedLogger : public QL::IExtendedLogger {
public:
    explicit CompositeExtendedLogger(std::vector<std::shared_ptr<QL::IExtendedLogger>> loggers = {})
        : _loggers(std::move(loggers)) {}

    void AddLogger(std::shared_ptr<QL::IExtendedLogger> logger) { _loggers.push_back(std::move(logger)); }
    /// The first of that class; null when there is none.
    template <class T>
    std::shared_ptr<T> TryGetLogger() const {
        for (const auto& logger : _loggers) {
            if (auto found = std::dynamic_pointer_cast<T>(logger)) return found;
        }
        return nullptr;
    }

    void TraceMessage(QL::LogType type, std::string_view message) override {
        for (const auto& logger : _loggers) logger->TraceMessage(type, message);
    }
    void TraceException(const Runtime::ExceptionPtr& exception, bool important) override {
        for (const auto& logger : _loggers) logger->TraceException(exception, important);
    }

private:
    std::vector<std::shared_ptr<QL::IExtendedLogger>> _loggers;
};

}  // namespace Rerorod
