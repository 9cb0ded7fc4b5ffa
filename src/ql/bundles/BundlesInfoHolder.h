#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/xml/XmlDocument.h"

namespace QL {

struct AssetBundleInfo {
    std::string Name;
    uint64_t Size = 0;
    std::string Hash;

    void Load(const Engine::XmlNode& node);
    void Save(Engine::XmlNode element) const;
};

/// "bundles.xml": the bundles that the CDN serves to one version of the client.
struct BundlesInfoHolder {
    std::string Version;
    std::vector<AssetBundleInfo> AssetBundles;

    /// Nothing for a text that is no such list.
    static std::optional<BundlesInfoHolder> Parse(const std::string& text);
    /// The first of that name; null when there is none.
    const AssetBundleInfo* Find(const std::string& name) const;

    void Load(const Engine::XmlNode& node);
    void Save(Engine::XmlNode element) const;
};

}  // namespace QL
