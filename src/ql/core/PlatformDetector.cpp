/*
 * Picks the store name from the device profile in two steps, Apple first and then Amazon, with
 * every other store value falling through to "google".
 */
#include "ql/core/PlatformDetector.h"

namespace QL {

std::string StoreDetector::CurrentStore() {
    return Engine::Device::Shared().Profile.Store == Engine::Store::Apple ? AppleStoreName
                                                                          : CurrentAndroidStore();
}

std::string StoreDetector::CurrentAndroidStore() {
    return Engine::Device::Shared().Profile.Store == Engine::Store::Amazon ? AmazonStoreName
                                                                           : GoogleStoreName;
}

}  // namespace QL
