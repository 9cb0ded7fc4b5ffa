/*
 * Wraps I/O exceptions together with their path, keeps the wrapped ones in a list shared by the
 * whole process, and searches that list oldest first. One mutex guards the list.
 */
#include "ql/docs/IOExceptionFilter.h"

#include <mutex>
#include <vector>

#include "engine/files/Files.h"

namespace QL {

using Runtime::ExceptionPtr;

namespace {

std::mutex mutex;
std::vector<ExceptionPtr> failures;

bool IsDiskFull(const Runtime::IOException& exception) {
    const auto* file = dynamic_cast<const Engine::FileException*>(&exception);
    // An I/O exception of another type is recognised by its message alone, upper and lower case
    // included.
    return (file && file->IsDiskFull()) || exception.Message().find("Disk full") != std::string::npos;
}

}  // namespace

ExceptionPtr IOExceptionFilter::Handle(std::string_view path, int64_t requiredSize,
                                       const ExceptionPtr& exception) {
    const auto* io = exception ? exception.As<Runtime::IOException>() : nullptr;
    // An empty pointer also leaves here, and nothing is remembered.
    if (!io) return exception;
    const ExceptionPtr failure =
        IsDiskFull(*io) ? ExceptionPtr::Make<NotEnoughDiskSpaceException>(path, requiredSize, exception)
                        : ExceptionPtr::Make<WriteFileException>(io->Message(), path, exception);
    const std::lock_guard lock(mutex);
    return failures.emplace_back(failure);
}

ExceptionPtr IOExceptionFilter::FilterFirst(
    const std::function<bool(const WriteFileException& exception)>& condition) {
    if (!condition) return {};
    const std::lock_guard lock(mutex);
    for (const ExceptionPtr& failure : failures) {
        // Runs under the lock, which is not recursive, so a condition must not call back into this
        // filter.
        if (condition(*failure.As<WriteFileException>())) return failure;
    }
    return {};
}

void IOExceptionFilter::Clear() {
    const std::lock_guard lock(mutex);
    failures.clear();
}

}  // namespace QL
