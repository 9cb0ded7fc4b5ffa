// pack CONTENT OUT VERSION: makes what the game reads of what people edit. CONTENT/app becomes OUT/app.zip,
// each folder below CONTENT/bundles the archive OUT/bundles/<name>, and OUT/bundles/bundles.xml lists those
// for the client's version. The same files always give the same archives.

#include <openssl/evp.h>
#include <zip.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "engine/files/Files.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace {

namespace fs = std::filesystem;
using Runtime::Format;

std::string Hash(const std::string& bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &length, EVP_md5(), nullptr);
    std::string text;
    for (unsigned i = 0; i < length; ++i) text += Format("{0:x2}", static_cast<int>(digest[i]));
    return text;
}

/// The archive's files by name, without its own name in them.
std::vector<std::string> FilesBelow(const fs::path& folder) {
    std::vector<std::string> names;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        const std::string name = fs::relative(entry.path(), folder).generic_string();
        if (entry.is_regular_file() && name[0] != '.') names.push_back(name);
    }
    std::sort(names.begin(), names.end());
    return names;
}

void Pack(const fs::path& folder, const std::string& target) {
    Engine::Files::Delete(target);
    int error = 0;
    zip_t* archive = zip_open(target.c_str(), ZIP_CREATE | ZIP_EXCL, &error);
    if (!archive) throw Runtime::IOException(Format("Cannot write {0}: error {1}", target, error));
    for (const std::string& name : FilesBelow(folder)) {
        zip_source_t* source = zip_source_file(archive, (folder / name).c_str(), 0, 0);
        const zip_int64_t index = zip_file_add(archive, name.c_str(), source, ZIP_FL_ENC_UTF_8);
        if (index < 0) throw Runtime::IOException(Format("Cannot add {0}: {1}", name, zip_strerror(archive)));
        const auto entry = static_cast<zip_uint64_t>(index);
        constexpr zip_uint16_t firstDay = 0x21;  // of 1980, when time begins in archives
        zip_file_set_dostime(archive, entry, 0, firstDay, 0);
        // Pictures and sounds are packed already.
        const bool isPacked = name.ends_with(".png") || name.ends_with(".ogg") || name.ends_with(".jpg");
        zip_set_file_compression(archive, entry, isPacked ? ZIP_CM_STORE : ZIP_CM_DEFLATE, 9);
    }
    if (zip_close(archive) != 0)
        throw Runtime::IOException(Format("Cannot write {0}: {1}", target, zip_strerror(archive)));
}

void Run(const fs::path& content, const std::string& out, const std::string& version) {
    Engine::Files::DeleteFolder(out + "/bundles");  // some may be gone from the content
    Engine::Files::CreateFolder(out + "/bundles");
    Pack(content / "app", out + "/app.zip");

    std::string manifest = Format("<root version=\"{0}\">\n", Runtime::EscapeMarkup(version));
    for (const std::string& folder : Engine::Files::ListFolders((content / "bundles").string())) {
        const std::string name = fs::path(folder).filename().string();
        const std::string target = out + "/bundles/" + name;
        Pack(folder, target);
        const std::string bytes = Engine::Files::ReadBytes(target);
        manifest += Format("  <bundle name=\"{0}\" size=\"{1}\" hash=\"{2}\"/>\n",
                           Runtime::EscapeMarkup(name), bytes.size(), Hash(bytes));
    }
    Engine::Files::Write(out + "/bundles/bundles.xml", manifest + "</root>\n");
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 4) {
        std::fprintf(stderr, "Usage: pack CONTENT OUT VERSION\n");
        return 2;
    }
    try {
        Run(argv[1], argv[2], argv[3]);
        return 0;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
