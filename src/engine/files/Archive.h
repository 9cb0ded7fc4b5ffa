#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct zip;

namespace Engine {

struct ArchiveLimits {
    uint64_t UnpackedSize = 512 << 20;
    uint64_t Count = 20'000;
};

/// A zip archive that is only read. Its entries keep the order of the archive's directory. Archives come from
/// the network too, so what they claim is checked when they are opened: the number of entries, their unpacked
/// size together, and that no name leads out of the folder that it would be unpacked in. A broken archive or
/// entry throws a Runtime::IOException.
class Archive {
public:
    struct Entry {
        uint64_t Index = 0;
        std::string Name;
        bool IsFolder = false;
        uint64_t Size = 0;
    };

    static Archive FromFile(const std::string& path, ArchiveLimits limits = {});
    static Archive FromMemory(std::string bytes, ArchiveLimits limits = {});

    const std::vector<Entry>& Entries() const { return _entries; }
    std::string Read(const Entry& entry) const;

private:
    Archive(std::string source, zip* opened, std::shared_ptr<const std::string> bytes, ArchiveLimits limits);

    std::string _source;
    std::shared_ptr<zip> _zip;
    std::vector<Entry> _entries;
};

}  // namespace Engine
