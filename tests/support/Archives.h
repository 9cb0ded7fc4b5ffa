#pragma once

#include <doctest/doctest.h>
#include <zip.h>

#include <string>
#include <utility>
#include <vector>

#include "engine/files/TemporaryFolder.h"

/// A zip archive of the entries; a name that ends with "/" makes a folder. Nothing is compressed, so that
/// tests can damage known bytes.
inline std::string MakeArchive(const std::vector<std::pair<std::string, std::string>>& entries) {
    const TemporaryFolder folder;
    zip_t* zip = zip_open((folder / "zip").c_str(), ZIP_CREATE, nullptr);
    for (const auto& [name, content] : entries) {
        if (name.ends_with('/')) {
            zip_dir_add(zip, name.c_str(), 0);
            continue;
        }
        const zip_int64_t index =
            zip_file_add(zip, name.c_str(), zip_source_buffer(zip, content.data(), content.size(), 0), 0);
        zip_set_file_compression(zip, index, ZIP_CM_STORE, 0);
    }
    REQUIRE(zip_close(zip) == 0);
    return Engine::Files::ReadBytes(folder / "zip");
}
