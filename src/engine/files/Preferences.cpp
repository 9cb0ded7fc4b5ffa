/*
 * Keeps typed settings in an ordered map and mirrors them in a text file. Loading fills the map
 * line by line and reports whether the closing line was there; if not, the constructor rebuilds
 * the map from the ".bac" file and the remains of the newer one. Setters touch memory and raise a
 * flag, which Save turns into at most one write. The text last known to be in the file is kept
 * too, so that a change which comes to nothing costs no disk access.
 */
#include "engine/files/Preferences.h"

#include "engine/objects/Console.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Engine {

// The file: a line "key TAB type TAB value" for each entry, and a last line that shows that none is missing.
namespace {

constexpr std::string_view LastLine = "end";

// Load splits at line breaks and tabs before it unescapes, so neither may appear raw in a key or
// text. The backslash is doubled to keep a literal "\t" apart from an escaped tab.
std::string Escape(std::string_view text) {
    std::string escaped;
    for (const char c : text) {
        switch (c) {
            case '\\':
                escaped += "\\\\";
                break;
            case '\t':
                escaped += "\\t";
                break;
            case '\n':
                escaped += "\\n";
                break;
            default:
                escaped += c;
        }
    }
    return escaped;
}

// A code other than t or n stands for itself, which also turns a doubled backslash into one. A
// lone backslash at the very end is kept.
std::string Unescape(std::string_view escaped) {
    std::string text;
    for (size_t i = 0; i < escaped.size(); ++i) {
        if (escaped[i] != '\\' || i + 1 == escaped.size()) {
            text += escaped[i];
            continue;
        }
        const char code = escaped[++i];
        text += code == 't' ? '\t' : code == 'n' ? '\n' : code;
    }
    return text;
}

struct ValueWriter {
    std::string operator()(const std::string& text) const { return "text\t" + Escape(text); }
    std::string operator()(int32_t number) const { return "int\t" + std::to_string(number); }
    std::string operator()(float number) const { return "float\t" + Runtime::NumberText(number); }
};

}  // namespace

Preferences::Preferences(std::string path) : _path(std::move(path)) {
    if (Load(_path)) {
        _saved = ToText();
        return;
    }
    // The file is damaged or missing: the version before it, with whatever can still be read of the newer
    // one.
    _values.Clear();
    // Load adds to the map without clearing it, so the order matters: entries of the newer file go
    // over the older ones, and a key that it lost keeps its older value.
    Load(_path + std::string(Files::PreviousExtension));
    Load(_path);
    // The good version stays where it is: the damaged one must not take its place.
    if (!_values.IsEmpty()) Write(Files::Previous::Discard);
}

Preferences& Preferences::Shared() {
    static Preferences shared;
    return shared;
}

template <class T>
T Preferences::Get(const std::string& key, T missing) const {
    const Value* value = _values.Find(key);
    const T* typed = value ? std::get_if<T>(value) : nullptr;
    return typed ? *typed : std::move(missing);
}

std::string Preferences::GetText(const std::string& key, std::string missing) const {
    return Get(key, std::move(missing));
}
int32_t Preferences::GetInt(const std::string& key, int32_t missing) const {
    return Get(key, missing);
}
float Preferences::GetFloat(const std::string& key, float missing) const {
    return Get(key, missing);
}

void Preferences::SetText(const std::string& key, std::string value) {
    Set(key, std::move(value));
}
void Preferences::SetInt(const std::string& key, int32_t value) {
    Set(key, value);
}
void Preferences::SetFloat(const std::string& key, float value) {
    Set(key, value);
}

// The flag goes up even for an equal value; Write finds that out by comparing whole texts.
void Preferences::Set(const std::string& key, Value value) {
    _values.Set(key, std::move(value));
    _isChanged = true;
}

bool Preferences::Has(const std::string& key) const {
    return _values.Contains(key);
}

void Preferences::Delete(const std::string& key) {
    if (_values.Remove(key)) _isChanged = true;
}

void Preferences::DeleteAll() {
    _values.Clear();
    _isChanged = true;
}

void Preferences::Save() {
    // The flag falls before the write, so a failing disk is not tried again every frame.
    if (std::exchange(_isChanged, false)) Write(Files::Previous::Keep);
}

void Preferences::Write(Files::Previous previous) {
    std::string text = ToText();
    if (_path.empty() || text == _saved) return;
    Guard([&] {
        Files::Write(_path, text, previous);
        // Reached only once the file is written. After a failure the old text stays, and the next
        // write still sees a difference.
        _saved = std::move(text);
    });
}

std::string Preferences::ToText() const {
    std::string text;
    for (const auto& [key, value] : _values)
        text += Escape(key) + '\t' + std::visit(ValueWriter(), value) + '\n';
    return text.append(LastLine);
}

bool Preferences::Load(const std::string& path) {
    std::vector<std::string> lines;
    try {
        lines = Runtime::Split(Files::ReadBytes(path), "\n");
    } catch (const FileException& exception) {
        if (!exception.IsMissing()) Console::Error(exception.Message());
        return false;
    }
    // What follows the last line break may be half an entry.
    const bool complete = lines.back() == LastLine;
    // Drops the closing line, or else a line that may be cut short. Of "volume, int, 125" a cut
    // could leave "volume, int, 12", which has three parts and would pass for a whole entry.
    lines.pop_back();
    for (const std::string& line : lines) {
        const std::vector<std::string> parts = Runtime::Split(line, "\t");
        if (parts.size() != 3) continue;
        const std::string key = Unescape(parts[0]);
        if (parts[1] == "text") {
            _values.Set(key, Unescape(parts[2]));
        } else if (parts[1] == "int") {
            // A number that can't be parsed sets nothing, so a value loaded earlier from the
            // ".bac" file survives.
            if (const auto number = Runtime::ParseStrictInt32(parts[2])) _values.Set(key, *number);
        } else if (parts[1] == "float") {
            if (const auto number = Runtime::ParseLenient<float>(parts[2])) _values.Set(key, *number);
        }
    }
    return complete;
}

}  // namespace Engine
