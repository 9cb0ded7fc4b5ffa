#include "ql/bundles/BundlesInfoHolder.h"

#include "ql/docs/XmlExtensions.h"
#include "runtime/Text.h"

namespace QL {

void AssetBundleInfo::Load(const Engine::XmlNode& node) {
    Name = GetNotEmptyStringAttr(node, "name");
    Size = GetAttrValue<uint64_t>(node, "size", 0);
    Hash = Runtime::ToLower(GetNotEmptyStringAttr(node, "hash"));
}

void AssetBundleInfo::Save(Engine::XmlNode element) const {
    AddAttrValue(element, "name", Name);
    AddAttrValue(element, "size", Size);
    AddAttrValue(element, "hash", Hash);
}

std::optional<BundlesInfoHolder> BundlesInfoHolder::Parse(const std::string& text) {
    try {
        return LoadAs<BundlesInfoHolder>(Engine::XmlDocument::Parse(text));
    } catch (const Runtime::Exception&) {
        return std::nullopt;
    }
}

const AssetBundleInfo* BundlesInfoHolder::Find(const std::string& name) const {
    for (const AssetBundleInfo& info : AssetBundles) {
        if (info.Name == name) return &info;
    }
    return nullptr;
}

void BundlesInfoHolder::Load(const Engine::XmlNode& node) {
    Version = GetNotEmptyStringAttr(node, "version");
    AssetBundles = LoadNodeList(node, "bundle", [](size_t) { return AssetBundleInfo(); });
}

void BundlesInfoHolder::Save(Engine::XmlNode element) const {
    AddAttrValue(element, "version", Version);
    SaveNodeList(element, "bundle", AssetBundles);
}

}  // namespace QL
