#include <doctest/doctest.h>

#include <filesystem>

#include "Viewfinder.h"

// Cases run in the order of their files' names, so this one comes last. Without the others it fails.
TEST_CASE("No window was passed by") {
    int windows = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/bundles")) {
        const std::string name = file.path().stem();
        if (file.path().extension() != ".xml" || !(name.ends_with("Window") || name.ends_with("Screen")))
            continue;
        ++windows;
        CHECK_MESSAGE(Viewfinder::SeenWindows.Contains(name), name, " has no stop");
    }
    CHECK(windows > 0);
}
