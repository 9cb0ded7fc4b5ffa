/*
 * Collects log lines in memory and appends them to a session file, from whichever thread logs.
 * Trace formats a line and hands it to Write, which lets it wait or writes out all that waits; a
 * component in the scene calls Flush for the rest. The mutex guards _waiting, _keeper and
 * _hasFailed. A shared_ptr must own the handler before the first Trace, as EnsureKeeper calls
 * shared_from_this.
 */
#include "ql/log/FileTraceHandler.h"

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/objects/World.h"
#include "ql/core/CustomTimer.h"
#include "ql/log/LogTag.h"

namespace QL {

namespace {

Runtime::DateTime Now() {
    return Engine::Clock::SystemUtcNow().ToLocalTime();
}

std::string SessionPath(std::string_view version) {
    const Runtime::DateTime now = Now();
    // The name holds no date, so a session of the same version at the same time on another day
    // adds to the older file.
    const std::string name =
        Runtime::Format("ZV_Log_{0}_{1}_{2}_{3}.log", version, now.Hour(), now.Minute(), now.Second());
    return Engine::Files::Combine(Engine::Device::Shared().DataFolder(), name);
}

std::string Header(std::string_view text) {
    return Runtime::Format("[D:] {0}; [M:] {1}\n", Now(), text);
}

/// Flushes the file every few seconds, and keeps a handler that was replaced until the program ends.
class FileTraceKeeper final : public Engine::Component {
public:
    void OnFrame() override {
        if (_timer.UnscaledDeltaTick()) Handler->Flush();
    }
    void OnDestroy() override { Handler->Flush(); }

    std::shared_ptr<FileTraceHandler> Handler;
    std::shared_ptr<const void> Life;

private:
    CustomTimer _timer{3.0f};
};

}  // namespace

FileTraceHandler::FileTraceHandler(std::shared_ptr<const LogTagUtility> tags, std::string_view version)
    : _tags(std::move(tags)), _path(SessionPath(version)) {
    // Goes straight to Write, because Trace may need shared_from_this, which does not work in a
    // constructor.
    Write("\n" + Header("START SESSION. v" + std::string(version)), true);
}

FileTraceHandler::~FileTraceHandler() {
    Write(Header("END SESSION"), true);
}

bool FileTraceHandler::EnsureKeeper() {
    const std::lock_guard lock(_mutex);
    if (!_keeper.expired()) return true;
    if (!Engine::World::Exists()) return false;
    // Scene objects belong to the main thread, and a log call must not change the scene it came from.
    const auto life = std::make_shared<char>();
    // The posted call holds life until the keeper takes it over, so calls made in between find
    // _keeper alive and post no second one. Once the keeper is gone, the next line posts a new
    // one.
    _keeper = life;
    Engine::World::Get().Scheduler.Post([self = shared_from_this(), life] {
        const auto owner = Engine::SceneObject::Create("[FileLogger]");
        owner->SurviveSceneLoads();
        const auto keeper = owner->AddComponent<FileTraceKeeper>();
        keeper->Handler = self;
        keeper->Life = life;
    });
    return true;
}

void FileTraceHandler::Trace(int32_t tag, LogType type, const Engine::Object*, std::string_view message) {
    const std::string line = Runtime::Format("[D:] {0}; [Tg:] {1}; [Tp:] {2}; [M:] {3}\n",
                                             Now().ToString("HH:mm:ss"), _tags->GetName(tag), type, message);
    Write(line, !EnsureKeeper() || type != LogType::Log);
}

void FileTraceHandler::TraceException(const Runtime::ExceptionPtr& exception, bool important) {
    Trace(LogTag::Utils, LogType::Exception, nullptr,
          Runtime::Format("Exception (important: {0}): '{1}'", important, exception->ToString()));
}

void FileTraceHandler::Write(std::string_view lines, bool atOnce) {
    std::string failure;
    {
        const std::lock_guard lock(_mutex);
        _waiting += lines;
        if (!atOnce || _waiting.empty()) return;
        try {
            Engine::Files::Append(_path, _waiting);
        } catch (const Runtime::Exception& exception) {
            if (!std::exchange(_hasFailed, true)) failure = exception.Message();
        }
        // Cleared after a failure, too, so that lines do not pile up in memory.
        _waiting.clear();
    }
    // Reported after the lock is released: a listener of the console may log, and its line would
    // need this mutex on the same thread.
    if (!failure.empty()) Engine::Console::Error("Log lines are lost: " + failure);
}

}  // namespace QL
