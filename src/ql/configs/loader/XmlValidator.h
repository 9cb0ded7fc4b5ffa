#pragma once

#include <optional>
#include <string>

#include "engine/xml/XmlSchema.h"
#include "runtime/OrderedMap.h"

namespace QL {

/// Checks config documents against the schemas that ship with the program, each of which stands on a common
/// base. Their texts are read on the main thread first; the checks may then run on another one. A config
/// without a usable schema is taken as it is.
class XmlValidator {
public:
    void PreloadSchema(const std::string& configName);
    /// Throws a ConfigValidateException that names the faults.
    void Validate(const Engine::XmlDocument& document, const std::string& configName,
                  const std::string& fileName);
    /// A document that ships with the program; empty when there is none, or it breaks the schema, which is
    /// logged. Main thread only.
    Engine::XmlDocument LoadXmlDocumentFromAssetsWithSchema(const std::string& fileName,
                                                            const std::string& configName);

private:
    struct Schema {
        std::string Text;
        std::optional<Engine::XmlSchema> Compiled;
    };

    void Compile(Schema& schema) const;

    std::string _baseText;
    Runtime::OrderedMap<std::string, Schema> _schemas;
};

}  // namespace QL
