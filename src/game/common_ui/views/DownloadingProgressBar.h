#pragma once

#include "game/common_ui/views/ProgressBar.h"

namespace Rerorod {

class TextWrapper;

/// Tells as well how much there is to download, and how much of it is here: "2.5MB/5MB".
class DownloadingProgressBar : public ProgressBar {
public:
    Engine::Ref<TextWrapper> DownloadSizeText;

    void Setup(float progress, uint64_t totalSize);
};

}  // namespace Rerorod
