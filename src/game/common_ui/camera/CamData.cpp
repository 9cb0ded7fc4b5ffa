/*
 * Takes a snapshot of a camera's view size at construction; later changes to the camera do not
 * reach it.
 */
#include "game/common_ui/camera/CamData.h"

#include <cmath>

#include "engine/ui/Camera.h"
#include "runtime/Format.h"

namespace Rerorod {

CamData::CamData(const Engine::Camera& camera)
    : CurrentAspect(camera.Aspect()),
      CameraViewHalfHeight(camera.OrthographicSize),
      CameraViewHeight(2 * camera.OrthographicSize),
      CameraViewDefaultWidth(CameraViewHeight * DefaultAspect) {
    // Differences up to 0.01 count as the default aspect. Beyond that, the extra width is negative
    // on narrower screens: were the default 1.5, a height of 10 at aspect 1.2 would give 12 - 15 =
    // -3.
    if (std::abs(CurrentAspect - DefaultAspect) > 0.01f)
        CameraAdditionalWidth = CurrentAspect * CameraViewHeight - CameraViewDefaultWidth;
}

std::string CamData::ToString() const {
    return Runtime::Format(
        "CameraLog: CameraViewDefaultWidth '{0}'\nCameraViewHalfHeight '{1}'\nCameraAdditionalWidth "
        "'{2}'\nCurrentAspect '{3}'\n",
        CameraViewDefaultWidth, CameraViewHalfHeight, CameraAdditionalWidth, CurrentAspect);
}

}  // namespace Rerorod
