#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace QL {

/// Numbers, flags, dates and durations that cannot be read count as zero: no game stops for a slip in a
/// document. Who must know of it keeps one of these while the document is read, as before taking over a
/// downloaded price list. It collects such texts from this thread's readers. Names that an older program does
/// not know are none of them.
class UnreadableValues {
public:
    UnreadableValues() : _outer(_current) { _current = this; }
    ~UnreadableValues() { _current = _outer; }
    UnreadableValues(const UnreadableValues&) = delete;
    UnreadableValues& operator=(const UnreadableValues&) = delete;

    /// For readers: the text counts as zero.
    static void Add(std::string_view text) {
        if (_current) _current->Texts.emplace_back(text);
    }
    /// For config classes, in their OnAfterParsing(): the game goes on without something, but no document
    /// that lacks it may replace a good one. What nobody could play with throws there instead, so that it is
    /// not used even when it is on the disk already.
    static void AddFault(std::string fault) {
        if (_current) _current->Faults.push_back(std::move(fault));
    }

    std::vector<std::string> Texts;
    std::vector<std::string> Faults;

private:
    static inline thread_local UnreadableValues* _current = nullptr;

    UnreadableValues* const _outer;
};

}  // namespace QL
