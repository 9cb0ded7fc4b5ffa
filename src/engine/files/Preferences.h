#pragma once

#include <cstdint>
#include <string>
#include <variant>

#include "engine/files/Files.h"
#include "runtime/OrderedMap.h"

namespace Engine {

/// The small settings of this device: a text, a whole number or a real number under each key. An entry knows
/// its type, and reading it as another gives the reader's default. They lie in one small file. The disk makes
/// a frame wait, so changes are saved together, by Save. Without a file the settings live in memory only.
class Preferences {
public:
    Preferences() = default;
    explicit Preferences(std::string path);

    /// The ones that the program uses; in memory until the start gives them a file.
    static Preferences& Shared();

    std::string GetText(const std::string& key, std::string missing = {}) const;
    int32_t GetInt(const std::string& key, int32_t missing = 0) const;
    float GetFloat(const std::string& key, float missing = 0) const;
    void SetText(const std::string& key, std::string value);
    void SetInt(const std::string& key, int32_t value);
    void SetFloat(const std::string& key, float value);

    bool Has(const std::string& key) const;
    void Delete(const std::string& key);
    void DeleteAll();
    /// Writes what the file does not have yet. The program calls it at the end of each frame, before the
    /// player sees that frame. When it fails, the console says so, and the next change brings the next try.
    void Save();

private:
    using Value = std::variant<std::string, int32_t, float>;

    template <class T>
    T Get(const std::string& key, T missing) const;
    void Set(const std::string& key, Value value);
    void Write(Files::Previous previous);
    std::string ToText() const;
    /// False when entries are missing.
    bool Load(const std::string& path);

    std::string _path;
    Runtime::OrderedMap<std::string, Value> _values;
    bool _isChanged = false;
    std::string _saved;  // the file's content
};

}  // namespace Engine
