#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/xml/XmlDocument.h"

namespace Engine {

/// A compiled XSD schema, which tells whether documents are built as it demands. It can stand on a base
/// schema whose types it uses as its own. Once made it never changes and may serve several threads.
class XmlSchema {
public:
    /// Throws an InvalidOperationException that names the faults when this is no valid schema.
    explicit XmlSchema(const XmlDocument& schema, const XmlDocument& base = {});

    /// What is wrong with the document, one line for each fault: "line 3: ...". Empty when it is valid.
    std::vector<std::string> Validate(const XmlDocument& document) const;

private:
    struct Compiled;
    std::shared_ptr<const Compiled> _compiled;
};

}  // namespace Engine
