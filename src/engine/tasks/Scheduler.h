#pragma once

#include <coroutine>
#include <functional>
#include <mutex>
#include <vector>

namespace Engine {

class Wait;

/// Resumes waiting tasks, and runs on the main thread what other threads post.
class Scheduler {
public:
    Scheduler() { _current = this; }
    ~Scheduler() { _current = nullptr; }
    Scheduler(const Scheduler&) = delete;
    /// The running game's.
    static Scheduler& Get() { return _current ? *_current : Missing(); }

    /// From any thread.
    void Post(std::function<void()> action);

    void RunPosted();
    /// Waits that begin during the pass are asked from the next frame on.
    void ResumeTasks() { Resume(_tasks); }
    void ResumeFrameEnd() { Resume(_frameEnd); }

private:
    friend class Wait;
    struct Waiting {
        std::coroutine_handle<> Task;
        Engine::Wait* Wait;  // null when there is nothing to ask
    };
    [[noreturn]] static Scheduler& Missing();
    void Resume(std::vector<Waiting>& waits);

    static inline Scheduler* _current = nullptr;

    std::vector<Waiting> _tasks;
    std::vector<Waiting> _frameEnd;
    std::vector<Waiting> _pass;
    std::vector<std::function<void()>> _posted;
    std::mutex _mutex;
};

}  // namespace Engine
