/*
 * Reads zip archives with libzip, from a file or from memory. Both ways refuse empty input, open
 * the archive and pass the handle to the private constructor, which checks every entry and lists
 * it before a caller can reach Read. Failures found here go through Fail, which names the source.
 * Copies of an Archive share one handle.
 */
#include "engine/files/Archive.h"

#include <zip.h>

#include <algorithm>

#include "engine/files/Files.h"
#include "runtime/Text.h"

namespace Engine {

namespace {

/// The library would take an empty file for an archive without entries.
constexpr const char* NoArchive = "it is empty";

[[noreturn]] void Fail(const std::string& source, const std::string& reason) {
    throw Runtime::IOException("Cannot read the archive " + source + ": " + reason);
}

std::string TakeText(zip_error_t& error) {
    // The text belongs to the error object, so it is copied before that is released.
    std::string text = zip_error_strerror(&error);
    zip_error_fini(&error);
    return text;
}

// Compares whole parts of the path: "a/../b" is caught, "a..b/c" is not.
bool LeadsOut(const std::string& name) {
    const std::vector<std::string> parts = Runtime::Split(name, "/");
    return name.starts_with('/') || std::find(parts.begin(), parts.end(), "..") != parts.end();
}

}  // namespace

Archive Archive::FromFile(const std::string& path, ArchiveLimits limits) {
    if (Files::Size(path) == 0) Fail("'" + path + "'", NoArchive);
    int code = 0;
    zip_t* zip = zip_open(path.c_str(), ZIP_RDONLY, &code);
    if (!zip) {
        zip_error_t error;
        // zip_open reports a bare number, which needs an error object to become text.
        zip_error_init_with_code(&error, code);
        Fail("'" + path + "'", TakeText(error));
    }
    return Archive("'" + path + "'", zip, nullptr, limits);
}

Archive Archive::FromMemory(std::string bytes, ArchiveLimits limits) {
    const std::string name = "in memory";
    if (bytes.empty()) Fail(name, NoArchive);
    auto content = std::make_shared<const std::string>(std::move(bytes));
    zip_error_t error;
    zip_error_init(&error);
    // The 0 leaves the buffer in our hands. libzip goes on reading from it, so the bytes must live
    // as long as the handle.
    zip_source_t* source = zip_source_buffer_create(content->data(), content->size(), 0, &error);
    zip_t* zip = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
    if (!zip) {
        // A source belongs to the archive only once opening has succeeded; until then it must be
        // freed here.
        zip_source_free(source);
        Fail(name, TakeText(error));
    }
    return Archive(name, zip, std::move(content), limits);
}

// The handle gets its owner before any check, so a Fail below still closes it. The deleter also
// holds the bytes, which therefore go only after zip_discard has run.
Archive::Archive(std::string source, zip* opened, std::shared_ptr<const std::string> bytes,
                 ArchiveLimits limits)
    : _source(std::move(source)), _zip(opened, [bytes = std::move(bytes)](zip_t* zip) { zip_discard(zip); }) {
    const auto count = static_cast<uint64_t>(zip_get_num_entries(opened, 0));
    if (count > limits.Count) Fail(_source, "it has more than " + std::to_string(limits.Count) + " entries");
    uint64_t room = limits.UnpackedSize;
    for (uint64_t i = 0; i < count; ++i) {
        zip_stat_t facts;
        if (zip_stat_index(opened, i, 0, &facts) != 0) Fail(_source, zip_strerror(opened));
        const std::string name = facts.name;
        if (LeadsOut(name)) Fail(_source, "the entry '" + name + "' leads out of its folder");
        // Compared with the room left instead of a sum, which huge sizes could overflow. With a
        // limit of 100, an entry of 60 leaves 40, and one of 50 is then refused.
        if (facts.size > room) {
            Fail(_source, "it unpacks to more than " + std::to_string(limits.UnpackedSize) + " bytes");
        }
        room -= facts.size;
        _entries.push_back({.Index = i, .Name = name, .IsFolder = name.ends_with('/'), .Size = facts.size});
    }
}

// The entry must come from this archive, since its index is looked up here.
std::string Archive::Read(const Entry& entry) const {
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(_zip.get(), entry.Index, 0),
                                                                 zip_fclose);
    if (!file) Fail(_source, entry.Name + ": " + zip_strerror(_zip.get()));
    // Room for one byte more than announced: reading up to the end also compares the checksum.
    std::string content(entry.Size + 1, '\0');
    size_t length = 0;
    while (length < content.size()) {
        // One call may deliver less than was asked for, hence the loop.
        const zip_int64_t count = zip_fread(file.get(), content.data() + length, content.size() - length);
        if (count < 0) Fail(_source, entry.Name + ": " + zip_file_strerror(file.get()));
        if (count == 0) break;
        length += count;
    }
    // Catches both directions: for 10 announced bytes the buffer holds 11, and a length of 8 or 11
    // fails.
    if (length != entry.Size) Fail(_source, entry.Name + ": its size is not the announced one");
    content.pop_back();
    return content;
}

}  // namespace Engine
