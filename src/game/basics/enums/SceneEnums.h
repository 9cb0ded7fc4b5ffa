/*
 * Enumerations for the scenes of the game, their music and tutorials, and the states and
 * animations of the windows shown in them.
 */
#pragma once

#include <cstdint>

/// Scenes and the windows that open in them.
namespace Rerorod {

// Unknown is 0 and is also the default type of a SceneName, which counts as not valid while it has
// that type.
enum class SceneType : int32_t {
    Unknown,
    EntryPoint,
    Start,
    Loading,
    Common,
    Kitchen,
    Level,
    CrosswordsLevel
};
// ToMusicSceneType turns a SceneType into one of these, and yields NotSupported, Start or Level.
enum class MusicSceneType : int32_t { NotSupported, Start, Room, Kitchen, Level };
enum class TutorialSceneType : int32_t { All, Kitchen, Room };
enum class WindowContentType : int32_t { Embedded, Kitchen, Prestige };
enum class WindowState : int32_t { Hidden, Appear, Shown, Disappear, Suspended };
enum class StartAnimType : int32_t {
    NoAnim,
    ScaleUp,
    FromLeft,
    FromRight,
    FromTop,
    FromDown,
    RotateScaleUp,
    EventStartShow,
    FadeUp
};
enum class EndAnimType : int32_t { NoAnim, ScaleDown, ToLeft, ToRight, ToTop, ToDown, FadeDown };
enum class HoleAnchor : int32_t { Center, Left, Right };
/// Written like bits, although LevelWon is none.
enum class PopupTrigger : int32_t {
    Unknown = 0,
    Meta = 1,
    LevelLost = 2,
    LevelWon = 3,
    TournamentTimeCompleted = 4
};

}  // namespace Rerorod
