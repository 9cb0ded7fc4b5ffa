#pragma once

#include <future>
#include <thread>
#include <type_traits>
#include <utility>

namespace Engine {

/// For what the system may take its time over. The thread is left to itself: not even the program's end waits
/// for a server that does not answer.
template <class Question>
auto AskOnThread(Question question) {
    std::packaged_task<std::invoke_result_t<Question&>()> task(std::move(question));
    auto answer = task.get_future();
    std::thread(std::move(task)).detach();
    return answer;
}

}  // namespace Engine
