/*
 * Saves, reads, unpacks and restores text documents and their backups. Save composes and encodes
 * the whole text before it touches the file, and turns any failure into a result. On loading, Read
 * separates a missing file from an unreadable one, Unpack decodes and then checks the text, and
 * RestoreFromBackup repairs the document once its backup has loaded.
 */
#include "ql/docs/DocumentFile.h"

#include <filesystem>

#include "engine/files/Files.h"
#include "ql/docs/DocumentExceptions.h"
#include "ql/docs/EncodingUtils.h"
#include "ql/docs/FileUtils.h"
#include "ql/docs/IOExceptionFilter.h"
#include "ql/docs/XmlGuard.h"
#include "ql/log/Log.h"

namespace QL {

namespace Files = Engine::Files;
using Runtime::ExceptionPtr;

DocumentFile::DocumentFile(std::string_view folder, std::string_view name)
    : Path(Files::Combine(folder, name)) {}

DocumentSaveResult DocumentFile::Save(const std::function<std::string()>& compose, bool encrypt,
                                      bool withBackup) const {
    // Declared outside the try block, because the handler below reports its size; that is 0 when
    // compose itself fails.
    std::string text;
    try {
        text = compose();
        if (encrypt) {
            text = EncodingUtils::StringToBase64(text);
            // Checked before the write, so that a bad encoding throws while the present file is
            // still untouched.
            XmlGuard::ValidateBase64String(text, Path.substr(Path.rfind('/') + 1));
        }
        // The text is encoded by now; passing true would encode it a second time.
        Write(text, false, withBackup);
        return DocumentSaveResult::Saved();
    } catch (...) {
        return DocumentSaveResult::Failed(
            IOExceptionFilter::Handle(Path, static_cast<int64_t>(text.size()), ExceptionPtr::Current()));
    }
}

void DocumentFile::Write(std::string_view text, bool encrypt, bool withBackup) const {
    // Must outlive the write, which sees it only through a view. Plain text is passed on without a
    // copy.
    const std::string encoded = encrypt ? EncodingUtils::StringToBase64(text) : std::string();
    Files::Write(Path, encrypt ? encoded : text,
                 withBackup ? Files::Previous::Keep : Files::Previous::Discard);
}

void DocumentFile::Delete() const {
    FileUtils::DeleteAllFiles(Path);
    // A backup left behind would bring the document back at the next load.
    FileUtils::DeleteAllFiles(BackupPath());
}

std::string DocumentFile::BackupPath() const {
    return Path + std::string(Files::PreviousExtension);
}

bool DocumentFile::IsMissing(const std::string& path) {
    std::error_code error;
    // With an error code, status does not throw: a file without access rights gets another type
    // than not_found and so does not count as missing.
    return std::filesystem::status(path, error).type() == std::filesystem::file_type::not_found;
}

std::optional<std::string> DocumentFile::Read(const std::string& path) {
    // Empty means no file, which Load reports as NotFound; an existing file without content still
    // gives a text.
    if (IsMissing(path)) return {};
    return Files::ReadText(path);
}

ExceptionPtr DocumentFile::Unpack(std::string& text, std::string_view context, const DocumentForm& form) {
    if (form.TryToDecode) {
        const Result<std::string> decoded = EncodingUtils::TryToDecodeStringFromBase64(text);
        // It may be a plain document from before the setting changed.
        if (decoded.Success())
            text = decoded.ValueOrDefault();
        else
            Log::TraceException(
                ExceptionPtr::Make<MalformedBase64Exception>(context, text, decoded.Exception), true);
    }
    // The checksum belongs to the decoded text, so this has to come after the decoding. With 0
    // expected, any text passes.
    if (form.Crc32 == 0) return {};
    const uint32_t actual = HashUtils::Crc32String(text);
    if (actual == form.Crc32) return {};
    return ExceptionPtr::Make<Crc32MismatchException>(form.Crc32, actual, context, text);
}

void DocumentFile::RestoreFromBackup() const {
    try {
        Files::Copy(BackupPath(), Path);
    } catch (...) {
        Log::TraceException(
            ExceptionPtr::Make<BackupRestoreException>(Path, BackupPath(), ExceptionPtr::Current()), false);
    }
}

}  // namespace QL
