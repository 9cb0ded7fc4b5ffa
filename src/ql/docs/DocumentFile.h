#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "ql/docs/DocumentResult.h"

namespace QL {

/// How a document is expected to lie in its file: the whole text in Base64 or plain, and the checksum that
/// its reader remembers from elsewhere (see HashUtils; 0 for none).
struct DocumentForm {
    bool TryToDecode = false;
    uint32_t Crc32 = 0;
};

/// A text document that must survive whatever happens to the program: saves, configs, lists of downloads. A
/// new version goes to a file of its own and then takes the document's name, while the version before it can
/// stay beside it as ".bac". A document that does not load is replaced by that backup. What the text means is
/// left to the caller: `parse` turns it into a DocumentLoadResult.
class DocumentFile {
public:
    DocumentFile(std::string_view folder, std::string_view name);

    /// Writes what `compose` gives. When either fails, the present version stays as it is.
    DocumentSaveResult Save(const std::function<std::string()>& compose, bool encrypt, bool withBackup) const;
    /// The same for a text that is there already; throws a FileException.
    void Write(std::string_view text, bool encrypt, bool withBackup) const;

    /// Never throws for what is wrong with the files. A document that does not load is replaced by its
    /// backup, if there is one.
    template <class Parse>
    auto Load(const DocumentForm& form, const Parse& parse) const {
        return Load(
            form, parse, [](const auto& result) { return result.Success(); },
            [](const auto&, const auto& backup) { return !IsNotFound(backup); });
    }
    /// The same by the caller's own rules: the backup is asked when the document's result is not final, and
    /// then counts when it replaces that result.
    template <class Parse, class IsFinal, class Replaces>
    auto Load(const DocumentForm& form, const Parse& parse, const IsFinal& isFinal,
              const Replaces& replaces) const {
        auto result = LoadFrom(Path, form, parse);
        if (isFinal(result)) return result;
        auto backup = LoadFrom(BackupPath(), form, parse);
        if (!replaces(result, backup)) return result;
        if (backup.Success()) RestoreFromBackup();
        return backup;
    }

    /// The same for a text that came from elsewhere; the context names it in messages.
    template <class Parse>
    static auto LoadText(std::string text, std::string_view context, const DocumentForm& form,
                         const Parse& parse) {
        using Result = decltype(parse(text));
        try {
            const Runtime::ExceptionPtr fault = Unpack(text, context, form);
            return fault ? Result::Failed(fault) : parse(text);
        } catch (...) {
            return Result::Failed(Runtime::ExceptionPtr::Current());
        }
    }

    /// With its backup and what an interrupted write left.
    void Delete() const;

    std::string BackupPath() const;
    /// Only when the system says so: a file that cannot be looked at right now may well be there.
    static bool IsMissing(const std::string& path);

    const std::string Path;

private:
    template <class Parse>
    static auto LoadFrom(const std::string& path, const DocumentForm& form, const Parse& parse) {
        using Result = decltype(parse(path));
        try {
            std::optional<std::string> text = Read(path);
            return text ? LoadText(*std::move(text), path, form, parse) : Result::NotFound();
        } catch (...) {
            return Result::Failed(Runtime::ExceptionPtr::Current());
        }
    }
    template <class Result>
    static bool IsNotFound(const Result& result) {
        return result.Type == decltype(result.Type)::NotFound;
    }

    static std::optional<std::string> Read(const std::string& path);
    /// Decodes the text in place; gives the reason when its checksum is wrong.
    static Runtime::ExceptionPtr Unpack(std::string& text, std::string_view context,
                                        const DocumentForm& form);
    void RestoreFromBackup() const;
};

}  // namespace QL
