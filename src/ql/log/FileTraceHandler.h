#pragma once

#include <memory>
#include <mutex>
#include <string>

#include "ql/log/ITraceHandler.h"
#include "ql/log/LogTagUtility.h"

namespace QL {

/// Writes a session file, "ZV_Log_<version>_<hour>_<minute>_<second>.log" in the player's data folder. Lines
/// of the level Log may wait up to three seconds; the others are in the file when the call returns, behind
/// all that waited. The file's end is written with the handler's own. When the file cannot be written, the
/// console says so once and the program goes on.
class FileTraceHandler final : public ITraceHandler, public std::enable_shared_from_this<FileTraceHandler> {
public:
    FileTraceHandler(std::shared_ptr<const LogTagUtility> tags, std::string_view version);
    ~FileTraceHandler() override;

    void Trace(int32_t tag, LogType type, const Engine::Object* context, std::string_view message) override;
    void TraceException(const Runtime::ExceptionPtr& exception, bool important) override;
    /// Writes what waits.
    void Flush() { Write({}, true); }

private:
    /// False without an engine whose frames could end the waiting.
    bool EnsureKeeper();
    void Write(std::string_view lines, bool atOnce);

    const std::shared_ptr<const LogTagUtility> _tags;
    const std::string _path;
    std::mutex _mutex;
    std::string _waiting;
    std::weak_ptr<const void> _keeper;  // expires with the scene object that flushes the file
    bool _hasFailed = false;
};

}  // namespace QL
