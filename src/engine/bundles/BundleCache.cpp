#include "engine/bundles/BundleCache.h"

#include <openssl/evp.h>

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "runtime/Format.h"

namespace Engine {

static std::string CacheFolderOf(const std::string& name) {
    return Device::Shared().DataFolder() + "/Bundles/" + name;
}

std::string BundleHash(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    EVP_Digest(bytes.data(), bytes.size(), digest, nullptr, EVP_sha256(), nullptr);
    std::string text;
    for (int i = 0; i < 16; ++i) text += Runtime::Format("{0:x2}", static_cast<int>(digest[i]));
    return text;
}

bool IsValidBundleHash(std::string_view hash) {
    return hash.size() == 32 && hash.find_first_not_of("0123456789abcdef") == hash.npos &&
           hash.find_first_not_of('0') != hash.npos;
}

std::string BundleCache::PathOf(const std::string& name, const std::string& hash) {
    if (!Files::IsPlainName(name) || !IsValidBundleHash(hash))
        throw Runtime::ArgumentException("No bundle can be kept as '" + name + "', '" + hash + "'");
    return CacheFolderOf(name) + "/" + hash;
}

bool BundleCache::Contains(const std::string& name, const std::string& hash) {
    return Files::IsPlainName(name) && IsValidBundleHash(hash) && Files::Exists(PathOf(name, hash));
}

void BundleCache::ClearOtherVersions(const std::string& name, const std::string& hash) {
    if (!Files::IsPlainName(name)) return;
    for (const std::string& path : Files::List(CacheFolderOf(name))) {
        if (!path.ends_with("/" + hash)) Files::Delete(path);
    }
}

}  // namespace Engine
