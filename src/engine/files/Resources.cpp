/*
 * Maps each name to a function that fetches its content, so adding a folder only lists it and the
 * files are read on request. A name is split into its path and its extension, and the variants of
 * one path lie together in the order they were added. Each lookup goes through Find, which settles
 * which variant is meant, and Text and Bytes then call the reader it returns.
 */
#include "engine/files/Resources.h"

#include <algorithm>
#include <memory>

#include "engine/files/Archive.h"
#include "engine/files/Files.h"

namespace Engine {

namespace {

constexpr std::string_view TextExtensions[] = {".xml", ".txt", ".json", ".csv"};

/// Where the extension begins; the end of the path when it has none.
size_t ExtensionStart(const std::string& path) {
    // A dot counts only in the last part of the path: "Configs/Main.xml" gives 12, but "v1.2/Main"
    // gives its full length.
    const size_t dot = path.rfind('.');
    return dot == std::string::npos || path.find('/', dot) != std::string::npos ? path.size() : dot;
}

}  // namespace

Resources& Resources::Shared() {
    static Resources shared;
    return shared;
}

void Resources::AddFolder(const std::string& folder) {
    // Files::List gives an empty list for a missing folder, which would hide a wrong path.
    if (!Files::FolderExists(folder)) throw FileException("list", folder, ENOENT);
    AddFiles(folder, "");
}

void Resources::AddFiles(const std::string& folder, const std::string& prefix) {
    const auto nameOf = [&](const std::string& path) { return prefix + path.substr(path.rfind('/') + 1); };
    for (const std::string& file : Files::List(folder)) {
        AddReader(nameOf(file), [file] { return Files::ReadBytes(file); });
    }
    // The prefix grows with the depth, so names are relative to the added folder: "Configs/", then
    // "Configs/Main/".
    for (const std::string& inner : Files::ListFolders(folder)) AddFiles(inner, nameOf(inner) + "/");
}

void Resources::AddArchive(Archive archive) {
    // The readers outlive this call, so each holds a share of the archive, which goes with the
    // last of them.
    const auto shared = std::make_shared<const Archive>(std::move(archive));
    for (const Archive::Entry& entry : shared->Entries()) {
        if (!entry.IsFolder) AddReader(entry.Name, [shared, &entry] { return shared->Read(entry); });
    }
}

void Resources::Add(const std::string& name, std::string content) {
    AddReader(name, [content = std::move(content)] { return content; });
}

void Resources::AddReader(const std::string& name, Reader reader) {
    const size_t extension = ExtensionStart(name);
    _readers[name.substr(0, extension)].Set(name.substr(extension), std::move(reader));
}

const Resources::Reader* Resources::Find(const std::string& path, bool textOnly) const {
    // The whole path is tried first as one without extension, and the first fitting variant wins.
    if (const auto* variants = _readers.Find(path)) {
        for (const auto& [extension, reader] : *variants) {
            if (!textOnly || std::ranges::find(TextExtensions, extension) != std::end(TextExtensions))
                return &reader;
        }
    }
    // Now the path is taken as a full name, whose extension is meant literally, so textOnly no
    // longer matters. This also finds files without an extension, which are stored under an empty
    // one.
    const size_t extension = ExtensionStart(path);
    const auto* variants = _readers.Find(path.substr(0, extension));
    return variants ? variants->Find(path.substr(extension)) : nullptr;
}

std::vector<std::string> Resources::Names() const {
    std::vector<std::string> names;
    for (const auto& [path, variants] : _readers) {
        for (const auto& [extension, reader] : variants) names.push_back(path + extension);
    }
    return names;
}

bool Resources::Contains(const std::string& path) const {
    return Find(path, false);
}

std::optional<std::string> Resources::Text(const std::string& path) const {
    const Reader* reader = Find(path, true);
    return reader ? std::optional(Files::DecodeText((*reader)())) : std::nullopt;
}

std::optional<std::string> Resources::Bytes(const std::string& path) const {
    const Reader* reader = Find(path, false);
    return reader ? std::optional((*reader)()) : std::nullopt;
}

}  // namespace Engine
