#include "ql/docs/XmlUtils.h"

#include "engine/device/Device.h"
#include "engine/files/Resources.h"
#include "ql/core/SafeCallWrapper.h"
#include "ql/docs/DocumentExceptions.h"
#include "ql/docs/DocumentFile.h"
#include "ql/docs/StringFormatter.h"
#include "ql/docs/XmlGuard.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace QL {

using Engine::XmlDocument;
using Runtime::ExceptionPtr;

DESCRIBE_ENUM(XmlLoadResultType, "QL.Utils.Xml.XmlLoadResultType", Loaded, Failed, NotFound, InvalidXml)

namespace {

/// Adds the part of the text around the fault.
ExceptionPtr Explain(const Engine::XmlException& fault, const std::string& text) {
    if (text.empty()) return ExceptionPtr::Current();
    const std::vector<std::string> lines = Runtime::Split(text, "\n");
    const int64_t position = fault.Column - 1;
    return ExceptionPtr::Make<MalformedXmlException>(
        Runtime::Format("Invalid XML at {0} in {1}: {2}", position,
                        StringFormatter::GetPartAround(lines.at(fault.Line - 1), position, 50), fault));
}

/// There are characters for which XML has no form.
std::string ComposeMarkup(const XmlDocument& document, bool indented) {
    try {
        return document.ToMarkup(indented);
    } catch (const Runtime::ArgumentException&) {
        throw MalformedXmlException("Malformed XML found", ExceptionPtr::Current());
    }
}

XmlLoadResult ParseDocument(const std::string& text) {
    try {
        return XmlLoadResult::Loaded(XmlDocument::Parse(text));
    } catch (const Engine::XmlException& exception) {
        return XmlLoadResult::Invalid(Explain(exception, text));
    }
}

}  // namespace

std::string XmlUtils::GetDefaultDataDirectory() {
    return Engine::Device::Shared().DataFolder();
}

std::string XmlUtils::GetDocumentPath(std::string_view rootPath, std::string_view name) {
    return DocumentFile(rootPath, name).Path;
}

std::string XmlUtils::GetDefaultDocumentPath(std::string_view name) {
    return GetDocumentPath(GetDefaultDataDirectory(), name);
}

XmlLoadResult XmlUtils::LoadXmlDocumentFromSave(std::string_view name, bool tryToDecode, uint32_t crc32) {
    return LoadXmlDocumentFromDirectory(name, tryToDecode, crc32, GetDefaultDataDirectory());
}

XmlLoadResult XmlUtils::LoadXmlDocumentFromDirectory(std::string_view name, bool tryToDecode, uint32_t crc32,
                                                     std::string_view rootPath) {
    return DocumentFile(rootPath, name).Load({tryToDecode, crc32}, &ParseDocument);
}

XmlLoadResult XmlUtils::LoadXmlDocumentFromText(std::string text, std::string_view context, bool tryToDecode,
                                                uint32_t crc32) {
    return DocumentFile::LoadText(std::move(text), context, {tryToDecode, crc32}, &ParseDocument);
}

XmlDocument XmlUtils::LoadXmlDocumentFromAssets(const std::string& filename) {
    const std::optional<std::string> text = Engine::Resources::Shared().Text(filename);
    return text ? ParseDocument(*text).Document : XmlDocument();
}

XmlSaveResult XmlUtils::SaveXmlDocument(const XmlDocument& document, std::string_view name, bool encrypt,
                                        bool withBackup) {
    return SaveXmlDocumentToDirectory(document, name, encrypt, withBackup, GetDefaultDataDirectory());
}

XmlSaveResult XmlUtils::SaveXmlDocumentToDirectory(const XmlDocument& document, std::string_view name,
                                                   bool encrypt, bool withBackup, std::string_view rootPath) {
    const auto compose = [&] {
        XmlGuard::ValidateXmlDocument(document, name);
        std::string markup = ComposeMarkup(document, !encrypt);
        if (encrypt) XmlGuard::ValidateOuterXml(markup, name);
        return markup;
    };
    return DocumentFile(rootPath, name).Save(compose, encrypt, withBackup);
}

XmlSaveResult XmlUtils::SaveXmlContent(std::string_view contents, std::string_view name, bool encrypt,
                                       bool withBackup) {
    return SaveXmlContentToDirectory(contents, name, encrypt, withBackup, GetDefaultDataDirectory());
}

XmlSaveResult XmlUtils::SaveXmlContentToDirectory(std::string_view contents, std::string_view name,
                                                  bool encrypt, bool withBackup, std::string_view rootPath) {
    try {
        DocumentFile(rootPath, name).Write(contents, encrypt, withBackup);
        return XmlSaveResult::Saved();
    } catch (...) {
        return XmlSaveResult::Failed(ExceptionPtr::Current());
    }
}

void XmlUtils::DeleteSavedXmlDocument(std::string_view name) {
    DeleteSavedXmlDocumentInDirectory(name, GetDefaultDataDirectory());
}

void XmlUtils::DeleteSavedXmlDocumentInDirectory(std::string_view name, std::string_view rootPath) {
    SafeCallWrapper::Call([&] { DocumentFile(rootPath, name).Delete(); }, "XmlUtils.DeleteSavedXmlDocument");
}

std::string XmlUtils::GetXmlPath(const Engine::XmlNode& node) {
    if (!node || !(node.IsElement() || node.IsAttribute())) return {};
    const std::string parent = GetXmlPath(node.Parent());
    return node.IsAttribute() ? parent + "@" + node.Name() + "=" + node.Value() : parent + node.Name() + ".";
}

}  // namespace QL
