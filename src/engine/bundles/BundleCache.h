#pragma once

#include <string>
#include <string_view>

namespace Engine {

/// 32 hexadecimal digits that change with a bundle's content.
std::string BundleHash(std::string_view bytes);
/// In that form, and not all zero.
bool IsValidBundleHash(std::string_view hash);

/// The bundles that were downloaded, in the player's data folder, by name and hash. A name that is no plain
/// file name, or a hash that is not valid, is never in it.
namespace BundleCache {

/// Throws an ArgumentException for such a name or hash.
std::string PathOf(const std::string& name, const std::string& hash);
bool Contains(const std::string& name, const std::string& hash);
/// With a hash that is not valid, all versions.
void ClearOtherVersions(const std::string& name, const std::string& hash);

}  // namespace BundleCache
}  // namespace Engine
