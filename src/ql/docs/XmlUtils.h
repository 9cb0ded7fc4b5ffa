#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/xml/XmlDocument.h"
#include "ql/docs/DocumentResult.h"

namespace QL {

enum class XmlLoadResultType : int32_t { Loaded, Failed, NotFound, InvalidXml, Invalid = InvalidXml };
using XmlLoadResult = DocumentLoadResult<XmlLoadResultType, Engine::XmlDocument>;
using XmlSaveResult = DocumentSaveResult;

/// XML documents in the player's data folder, or in another one when its path is given. They are kept as safe
/// document files (see DocumentFile): plain or as Base64, with a backup when wanted. Loads and saves never
/// throw, they say in their result what went wrong. Only the operations without a folder need the main
/// thread.
struct XmlUtils {
    static std::string GetDefaultDataDirectory();
    static std::string GetDocumentPath(std::string_view rootPath, std::string_view name);
    static std::string GetDefaultDocumentPath(std::string_view name);

    /// A checksum of 0 means that none is expected.
    static XmlLoadResult LoadXmlDocumentFromSave(std::string_view name, bool tryToDecode, uint32_t crc32);
    static XmlLoadResult LoadXmlDocumentFromDirectory(std::string_view name, bool tryToDecode, uint32_t crc32,
                                                      std::string_view rootPath);
    static XmlLoadResult LoadXmlDocumentFromText(std::string text, std::string_view context, bool tryToDecode,
                                                 uint32_t crc32);
    /// A document that ships with the program; empty when there is none, or none that can be read.
    static Engine::XmlDocument LoadXmlDocumentFromAssets(const std::string& filename);

    static XmlSaveResult SaveXmlDocument(const Engine::XmlDocument& document, std::string_view name,
                                         bool encrypt, bool withBackup);
    static XmlSaveResult SaveXmlDocumentToDirectory(const Engine::XmlDocument& document,
                                                    std::string_view name, bool encrypt, bool withBackup,
                                                    std::string_view rootPath);
    /// A text that is a document already.
    static XmlSaveResult SaveXmlContent(std::string_view contents, std::string_view name, bool encrypt,
                                        bool withBackup);
    static XmlSaveResult SaveXmlContentToDirectory(std::string_view contents, std::string_view name,
                                                   bool encrypt, bool withBackup, std::string_view rootPath);

    /// With its backup and what an interrupted write left. What cannot be deleted stays, and the log tells.
    static void DeleteSavedXmlDocument(std::string_view name);
    static void DeleteSavedXmlDocumentInDirectory(std::string_view name, std::string_view rootPath);

    /// "root.config.@name=x", for messages.
    static std::string GetXmlPath(const Engine::XmlNode& node);
};

}  // namespace QL
