#pragma once

#include <string>
#include <vector>

#include "engine/objects/SceneObject.h"
#include "engine/xml/XmlDocument.h"
#include "runtime/TypeInfo.h"

namespace Engine {

class TemplateLibrary;

/// Makes the objects that one template describes: first the whole tree with its components, then the
/// components' members, so that references find what they name wherever it stands. Templates are downloaded,
/// and a few small ones that use each other can stand for millions of objects, so depth and work are limited.
class TemplateBuilder {
public:
    TemplateBuilder(TemplateLibrary& library, std::string name);
    ~TemplateBuilder();
    TemplateBuilder(const TemplateBuilder&) = delete;

    Ref<SceneObject> Build(const Ref<SceneObject>& parent);

private:
    struct Part {
        Ref<Component> Target;
        XmlNode Element;
    };

    SceneObject& AddObject(const XmlNode& element, SceneObject& parent);
    void AddContent(const XmlNode& element, SceneObject& object, bool isNew);
    void SetAttributes(const XmlNode& element, SceneObject& object) const;
    Ref<Component> FindOrAddComponent(const XmlNode& element, SceneObject& object, bool isNew) const;
    SceneObject& Find(const SceneObject& from, const std::string& path) const;

    // Members. A source is an attribute or an element.
    void SetMembers(const Runtime::TypeInfo& type, void* object, const XmlNode& element);
    void SetMember(const Runtime::TypeInfo& type, void* object, const XmlNode& source);
    void SetValue(const Runtime::TypeInfo& type, void* value, const XmlNode& source);
    void SetText(const Runtime::TypeInfo& type, void* value, std::string_view text);
    void SetItems(const Runtime::TypeInfo& type, void* collection, const XmlNode& source);
    void SetPointer(const Runtime::TypeInfo& type, void* pointer, const XmlNode& source);
    void SetReference(const Runtime::TypeInfo& type, void* reference, const std::string& path);

    /// The text with its styles.
    std::string Fill(std::string_view text) const;
    /// Counts one object, component or value; a long text counts as several.
    static void Spend(std::string_view text = {});

    static inline size_t _spent = 0;  // by the outermost builder and all that work for it

    TemplateLibrary& _library;
    const std::string _name;
    const std::string _file;
    SceneObject* _root = nullptr;
    std::vector<Part> _parts;
    const SceneObject* _owner = nullptr;  // of the component whose members are set
};

}  // namespace Engine
