/*
 * Composes the messages of the document errors from paths, sizes and checksums, and quotes only a
 * part of a document's text, so that messages stay short however long the document is.
 */
#include "ql/docs/DocumentExceptions.h"

#include "ql/docs/EncodingUtils.h"
#include "ql/docs/FileUtils.h"
#include "ql/docs/StringFormatter.h"
#include "runtime/Format.h"

namespace QL {

using Runtime::ExceptionPtr;
using Runtime::Format;

// The file name is what follows the last slash: "saves/a.xml" gives "a.xml". Without a slash rfind
// gives npos, adding 1 wraps to 0, and the whole path is taken.
WriteFileException::WriteFileException(std::string_view message, std::string_view path, ExceptionPtr inner)
    : WrapperException(Format("Write file at '{0}' failed: {1}", path, message), std::move(inner)),
      TargetPath(path),
      TargetFileName(path.substr(path.rfind('/') + 1)) {}

// The base adds the path to this message, so it is not named here; the exact byte count stays in
// RequiredSize, as the text has only the formatted size.
NotEnoughDiskSpaceException::NotEnoughDiskSpaceException(std::string_view path, int64_t requiredSize,
                                                         ExceptionPtr inner)
    : WriteFileException(Format("Not enough space to save file ({0} is required). Disk full.",
                                FileUtils::FormatSize(requiredSize, 2)),
                         path, std::move(inner)),
      RequiredSize(requiredSize) {}

// The text is the decoded one that the actual checksum was computed from, not the raw content of
// the file.
Crc32MismatchException::Crc32MismatchException(uint32_t expected, uint32_t actual, std::string_view context,
                                               std::string_view text)
    : WrapperException(Format("Crc32 mismatch: expectedCrc32: {0}, actualCrc32: {1}, context: '{2}' content "
                              "(part of) {3}",
                              expected, actual, context, StringFormatter::GetPartAtStart(text, 100))) {}

MalformedBase64Exception::MalformedBase64Exception(std::string_view context, std::string_view text,
                                                   const ExceptionPtr& failure)
    : WrapperException([&] {
          const int64_t position = EncodingUtils::GetInvalidBase64CharIndex(text);
          return Format("Invalid base64 string at {0} {1} in '{2}', exception: {3}", position,
                        StringFormatter::GetPartAround(text, position, 50), context, failure);
      }()) {}

BackupRestoreException::BackupRestoreException(std::string_view path, std::string_view backupPath,
                                               ExceptionPtr inner)
    : WrapperException(Format("Failed to restore to '{0}' from '{1}'.", path, backupPath), std::move(inner)) {
}

}  // namespace QL
