/*
 * Sets the inherited bar, and writes the loaded and the total size next to each other in one unit.
 */
#include "game/common_ui/views/DownloadingProgressBar.h"

#include <algorithm>
#include <cmath>

#include "game/basics/text/FileSizeFormatter.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/localization/LocalizationSystem.h"

namespace Rerorod {

DESCRIBE(DownloadingProgressBar, "Rerorod.Common.UI.DownloadingProgressBar") {
    type.base<ProgressBar>();
    type.member("DownloadSizeText", &DownloadingProgressBar::DownloadSizeText);
}

void DownloadingProgressBar::Setup(float progress, uint64_t totalSize) {
    ProgressBar::Setup(progress);
    using enum FileSizeFormatter::Kinds;
    const auto bytes = static_cast<double>(totalSize);
    // The total alone picks the unit, so both numbers can be compared.
    const FileSizeFormatter::Kinds kind = bytes < FileSizeFormatter::FromMegabytes(1) ? Kilobytes : Megabytes;
    const double total = std::trunc(FileSizeFormatter::To(bytes, kind));
    // The total loses its fraction, so the part is capped by it: 5.7 megabytes at full progress
    // read 5 of 5, not 5.7 of 5.
    const double part = std::min(FileSizeFormatter::To(bytes * static_cast<double>(progress), kind), total);
    // The kind is part of the translation key, so each kind used here needs its own entry.
    const std::string unit =
        LocalizationSystem::Instance().Translate(Runtime::Format("Windows.LoadingWindow.{0}", kind));
    DownloadSizeText->SetupText(Runtime::Format("{0:0.#}{1}/{2}{1}", part, unit, total));
}

}  // namespace Rerorod
