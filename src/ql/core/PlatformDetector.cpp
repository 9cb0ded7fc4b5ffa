#include "ql/core/PlatformDetector.h"

namespace QL {

std::string StoreDetector::CurrentStore() {
    switch (Engine::Device::Shared().Profile.Store) {
        case Engine::Store::Amazon:
            return "amazon";
        case Engine::Store::Apple:
            return "ios";
        default:
            return "google";
    }
}

}  // namespace QL
