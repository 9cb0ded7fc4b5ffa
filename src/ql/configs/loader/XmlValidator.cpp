#include "ql/configs/loader/XmlValidator.h"

#include "engine/files/Resources.h"
#include "ql/configs/loader/ConfigsExceptions.h"
#include "ql/configs/loader/ConfigsUtils.h"
#include "ql/docs/XmlUtils.h"
#include "ql/log/Log.h"

namespace QL {

using Engine::XmlDocument;
using Runtime::ExceptionPtr;

static std::string ReadSchema(const std::string& name) {
    return Engine::Resources::Shared().Text(ConfigsUtils::GetSchemaPath(name)).value_or("");
}

void XmlValidator::PreloadSchema(const std::string& configName) {
    if (_schemas.Contains(configName)) return;
    if (_baseText.empty()) _baseText = ReadSchema("BaseSchema");
    _schemas.Add(configName, {ReadSchema(configName), {}});
}

void XmlValidator::Validate(const XmlDocument& document, const std::string& configName,
                            const std::string& fileName) {
    Schema* schema = _schemas.Find(configName);
    if (!schema) return;
    Compile(*schema);
    if (!schema->Compiled) return;
    const std::vector<std::string> faults = schema->Compiled->Validate(document);
    if (faults.empty()) return;
    throw ConfigValidateException(fileName,
                                  ExceptionPtr::Make<Runtime::FormatException>(Runtime::Join("; ", faults)));
}

XmlDocument XmlValidator::LoadXmlDocumentFromAssetsWithSchema(const std::string& fileName,
                                                              const std::string& configName) {
    const XmlDocument document = XmlUtils::LoadXmlDocumentFromAssets(fileName);
    if (!document) return {};
    PreloadSchema(configName);
    try {
        Validate(document, configName, fileName);
        return document;
    } catch (const ConfigValidateException&) {
        Log::TraceException(ExceptionPtr::Current(), true);
        return {};
    }
}

void XmlValidator::Compile(Schema& schema) const {
    if (schema.Compiled || schema.Text.empty() || _baseText.empty()) return;
    try {
        const XmlDocument base = XmlDocument::Parse(_baseText);
        schema.Compiled.emplace(XmlDocument::Parse(schema.Text), base);
    } catch (...) {
        Log::TraceException(ExceptionPtr::Current(), true);
    }
}

}  // namespace QL
