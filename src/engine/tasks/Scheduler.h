#pragma once

#include <functional>
#include <mutex>
#include <vector>

namespace Engine {

class Wait;

/// Resumes waiting tasks, and runs on the main thread what other threads post.
class Scheduler {
public:
    /// From any thread.
    void Post(std::function<void()> action);

    void RunPosted();
    /// Waits that begin during the pass are asked from the next frame on.
    void ResumeTasks() { Resume(_tasks); }
    void ResumeFrameEnd() { Resume(_frameEnd); }

private:
    friend class Wait;
    void Resume(std::vector<Wait*>& waits);

    std::vector<Wait*> _tasks;
    std::vector<Wait*> _frameEnd;
    std::vector<Wait*> _pass;
    std::vector<std::function<void()>> _posted;
    std::mutex _mutex;
};

}  // namespace Engine
