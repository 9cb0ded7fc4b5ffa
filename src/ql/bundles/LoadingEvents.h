#pragma once

#include <string>
#include <vector>

/// What the loader of bundles tells through the EventManager. Of a download in the background it tells only
/// the end. An error is empty after a success.
namespace QL {

struct Loading_Started {
    std::vector<std::string> Tags;
};
struct Loading_TagProgressChange {
    std::string Tag;
    float Progress = 0;
};
struct Loading_TagFinish {
    std::string Tag;
    std::string Error;
};
struct Loading_BundleProgressChange {
    std::string BundleName;
    float Progress = 0;
};
struct Loading_BundleFinish {
    std::string BundleName;
    std::string Error;
};

}  // namespace QL
