/*
 * Defines the errors of writing, checking, decoding and restoring documents, all based on
 * WrapperException, so that one handler can catch them together. DocumentFile returns some of them
 * inside a failed result and only logs others. Those about writing also carry their details as
 * fields, which spares a handler from reading the message.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "ql/core/Exceptions.h"

namespace QL {

struct WriteFileException : WrapperException {
    WriteFileException(std::string_view message, std::string_view path, Runtime::ExceptionPtr inner);

    std::string TargetPath;
    std::string TargetFileName;
};

// A handler for WriteFileException catches this one too, so it must come after a handler for this
// type.
struct NotEnoughDiskSpaceException : WriteFileException {
    /// The size is what the write needed, in bytes.
    NotEnoughDiskSpaceException(std::string_view path, int64_t requiredSize, Runtime::ExceptionPtr inner);

    int64_t RequiredSize;
};

struct Crc32MismatchException : WrapperException {
    Crc32MismatchException(uint32_t expected, uint32_t actual, std::string_view context,
                           std::string_view text);
};

// DocumentFile only logs this one and goes on with the text as it stands.
struct MalformedBase64Exception : WrapperException {
    MalformedBase64Exception(std::string_view context, std::string_view text,
                             const Runtime::ExceptionPtr& failure);
};

struct BackupRestoreException : WrapperException {
    BackupRestoreException(std::string_view path, std::string_view backupPath, Runtime::ExceptionPtr inner);
};

struct MalformedXmlException : WrapperException {
    using WrapperException::WrapperException;
};

}  // namespace QL
