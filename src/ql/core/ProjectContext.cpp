/*
 * Keeps the context in one file-local optional, which Use fills and which Find and Get read, the
 * one giving null and the other throwing while it is empty.
 */
#include "ql/core/ProjectContext.h"

#include "ql/log/LogUtility.h"

namespace QL {

namespace {
std::optional<ProjectContext> current;
}

void ProjectContextResolver::Use(ProjectContext context) {
    // Stored before the logging is set up, so that the set-up can already ask for it.
    current = std::move(context);
    LogUtility::SetUp();
}

const ProjectContext* ProjectContextResolver::Find() {
    return current ? &*current : nullptr;
}

const ProjectContext& ProjectContextResolver::Get() {
    if (!current) throw Runtime::InvalidOperationException("The application has not handed over its context");
    return *current;
}

}  // namespace QL
