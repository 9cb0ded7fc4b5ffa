#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "runtime/OrderedMap.h"

namespace Engine {

class Archive;

/// The files that ship with the program, found by path without extension: "Configs/Main/SoundConfig" finds
/// "Configs/Main/SoundConfig.xml". With its extension a path names exactly one file. They come from folders
/// and archives, or from memory; of two with the same full name the one added last counts.
class Resources {
public:
    /// The ones that the program uses; the start adds their sources.
    static Resources& Shared();

    void AddFolder(const std::string& folder);
    void AddArchive(Archive archive);
    void Add(const std::string& name, std::string content);

    /// With their extensions, in the order in which they came.
    std::vector<std::string> Names() const;
    bool Contains(const std::string& path) const;
    /// Nothing when there is none. Text passes over pictures, sounds and the like of the same name.
    std::optional<std::string> Text(const std::string& path) const;
    std::optional<std::string> Bytes(const std::string& path) const;

private:
    using Reader = std::function<std::string()>;

    void AddReader(const std::string& name, Reader reader);
    void AddFiles(const std::string& folder, const std::string& prefix);
    const Reader* Find(const std::string& path, bool textOnly) const;

    /// By path without extension, then by extension.
    Runtime::OrderedMap<std::string, Runtime::OrderedMap<std::string, Reader>> _readers;
};

}  // namespace Engine
