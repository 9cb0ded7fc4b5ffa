#pragma once

#include "engine/xml/XmlNode.h"

namespace QL {

/// Records that read themselves from an XML element and write themselves into one that is already there.
template <class T>
concept XmlNodeLoadable = requires(T& record, const Engine::XmlNode& node) { record.Load(node); };
template <class T>
concept XmlNodeSaveable = requires(const T& record, Engine::XmlNode elem) { record.Save(elem); };
template <class T>
concept XmlNodeSerializable = XmlNodeLoadable<T> && XmlNodeSaveable<T>;

/// A note that tells readers of described classes that a class has an XML form of its own:
///     type.note(OwnXmlForm::Of<Outline>());
struct OwnXmlForm {
    template <XmlNodeSerializable T>
    static OwnXmlForm Of() {
        return {[](void* record, const Engine::XmlNode& node) { static_cast<T*>(record)->Load(node); },
                [](const void* record, Engine::XmlNode elem) { static_cast<const T*>(record)->Save(elem); }};
    }

    void (*Load)(void* record, const Engine::XmlNode& node);
    void (*Save)(const void* record, Engine::XmlNode elem);
};

}  // namespace QL
