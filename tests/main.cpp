#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include <cstdlib>
#include <filesystem>

/// Each run has a data folder of its own, so that no test meets another one's files or the player's.
int main(int argc, char** argv) {
    std::string folder = (std::filesystem::temp_directory_path() / "orvanta-test-XXXXXX").string();
    if (!mkdtemp(folder.data())) return 1;
    setenv("XDG_DATA_HOME", folder.c_str(), 1);
    setenv("XDG_CONFIG_HOME", folder.c_str(), 1);
    const int result = doctest::Context(argc, argv).run();
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
    return result;
}
