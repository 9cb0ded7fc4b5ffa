/*
 * Describes the enums of scenes, windows, their animations and popups to the runtime, so that each
 * is known by a dotted type name and the names of its values. PopupTrigger is described as flags,
 * the others as plain enums. Nothing here depends on another entry, but each list has to follow
 * its enum in the header.
 */
#include "game/basics/enums/SceneEnums.h"

#include "runtime/Describe.h"

namespace Rerorod {

// The names are in the header's order, from Unknown at 0 to CrosswordsLevel at 7.
DESCRIBE_ENUM(SceneType, "Rerorod.Core.Common.SceneType", Unknown, EntryPoint, Start, Loading, Common,
              Kitchen, Level, CrosswordsLevel)
DESCRIBE_ENUM(MusicSceneType, "Rerorod.Core.Common.MusicSceneType", NotSupported, Start, Room, Kitchen, Level)
DESCRIBE_ENUM(TutorialSceneType, "Rerorod.Core.Common.TutorialSceneType", All, Kitchen, Room)
DESCRIBE_ENUM(WindowContentType, "Rerorod.Common.UI.WindowManagement.WindowContentType", Embedded, Kitchen,
              Prestige)
DESCRIBE_ENUM(WindowState, "Rerorod.Common.UI.WindowState", Hidden, Appear, Shown, Disappear, Suspended)
DESCRIBE_ENUM(StartAnimType, "Rerorod.Common.UI.StartAnimType", NoAnim, ScaleUp, FromLeft, FromRight, FromTop,
              FromDown, RotateScaleUp, EventStartShow, FadeUp)
DESCRIBE_ENUM(EndAnimType, "Rerorod.Common.UI.EndAnimType", NoAnim, ScaleDown, ToLeft, ToRight, ToTop, ToDown,
              FadeDown)
DESCRIBE_ENUM(HoleAnchor, "Rerorod.Common.HoleScreen.HoleAnchor", Center, Left, Right)
DESCRIBE_FLAGS(PopupTrigger, "Rerorod.Manager.Common.PopupTrigger", Unknown, Meta, LevelLost, LevelWon,
               TournamentTimeCompleted)

}  // namespace Rerorod
