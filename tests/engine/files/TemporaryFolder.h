#pragma once

#include <cstdlib>
#include <string>
#include <string_view>

#include "engine/files/Files.h"

/// An empty folder of the test's own, gone with all its files at the end of the scope.
class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string name = "/tmp/orvanta-test-XXXXXX";
        if (!mkdtemp(name.data())) throw Engine::FileException("create", name, errno);
        Path = name;
    }
    ~TemporaryFolder() { Engine::Files::DeleteFolder(Path); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    std::string operator/(std::string_view name) const { return Engine::Files::Combine(Path, name); }

    std::string Path;
};
