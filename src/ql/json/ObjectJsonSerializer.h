#pragma once

#include <memory>
#include <vector>

#include "ql/json/IJsonSerializer.h"
#include "ql/json/JsonConverter.h"

namespace QL {

class JsonShapes;

/// The dialect of JSON. The defaults are those of the game's saves.
struct JsonSettings {
    bool WriteNulls = false;
    bool EnumsAsNumbers = false;
    bool Indented = false;
    /// Member names are matched without regard to letter case on reading.
    bool IgnoreCase = false;
    /// Stands behind the class's name in "$type". Readers skip it.
    std::string ModuleName = "Orvanta";
    std::vector<JsonConverter> Converters = {};
};

/// The serializer that knows its classes from their descriptions. Members are written in the order in which a
/// class describes them, its own before the inherited ones. It remembers what it learned about a type, and
/// serves one thread.
class ObjectJsonSerializer : public IJsonSerializer {
public:
    explicit ObjectJsonSerializer(JsonSettings settings = {});
    ~ObjectJsonSerializer() override;

protected:
    std::string Write(const Runtime::TypeInfo& type, const void* object) const override;
    void Read(const Runtime::TypeInfo& type, void* object, const JsonValue& token) const override;

private:
    const JsonSettings _settings;
    const std::unique_ptr<JsonShapes> _shapes;
};

}  // namespace QL
