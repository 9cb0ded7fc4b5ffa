/*
 * Fills two caches on demand, parsed documents and built models. Models go under a root that is
 * inactive from the constructor on, before anything is built there.
 */
#include "engine/templates/TemplateLibrary.h"

#include "engine/templates/TemplateBuilder.h"

namespace Engine {

TemplateLibrary::TemplateLibrary(Reader reader) : _reader(std::move(reader)) {
    _scene.Root().SetActive(false);
}

Ref<SceneObject> TemplateLibrary::Model(const std::string& name) {
    // References into a std::map survive insertions, so building may add other models. If it
    // throws, the entry stays null and the next call tries again.
    Ref<SceneObject>& model = _models[name];
    if (!model) model = TemplateBuilder(*this, name).Build(&_scene.Root());
    return model;
}

const XmlDocument& TemplateLibrary::Document(const std::string& name) {
    XmlDocument& document = _documents[name];
    if (!document) {
        const std::optional<std::string> text = _reader(name);
        if (!text) throw Runtime::KeyNotFoundException("There is no template '" + name + "'");
        document = ParseTemplate(*text, name + ".xml");
    }
    return document;
}

}  // namespace Engine
