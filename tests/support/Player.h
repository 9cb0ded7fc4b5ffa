#pragma once

#include <doctest/doctest.h>

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/files/TemporaryFolder.h"
#include "engine/objects/World.h"
#include "game/core/state/GameState.h"

class Program;

/// What a player has done before a test begins: a save, as if of an earlier day.
///
///     Progress::AfterWins(12).With([](GameState& state) { state.CurrencyController->... })
struct Progress {
    using Change = std::function<void(Rerorod::GameState& state)>;

    /// The next level is the one after so many, counted from 1.
    static Progress AfterWins(int levels);
    /// The text of a save file.
    static Progress FromSave(std::string save) { return {.Save = std::move(save)}; }
    Progress With(Change change) const;

    std::string Save = {};
    std::vector<Change> Changes = {};
};

/// How a test's game is started.
struct Launch {
    /// As on the command line: {"--flag", "new_gameplay=true"}.
    std::vector<std::string> Arguments = {};
    /// The text of the user's settings file.
    std::string Settings = "<settings/>";
    /// Before the first frame of each start: the place to script stand-ins and servers.
    std::function<void()> Prepare = {};
    /// Otherwise the test begins before the entry scene is there.
    bool WaitsForFirstScreen = true;
    /// Otherwise the player has allowed them long ago.
    bool AsksForNotifications = false;
    /// See Player::ExpectError.
    std::vector<std::string> ExpectedErrors = {};
    /// What the device's clock shows; its zone is UTC. On the usual day no event has begun yet.
    Runtime::DateTime Date{2026, 12, 2, 12, 0, 0, 0, Runtime::DateTimeKind::Utc};
};

/// For Launch::Prepare: changes a config that ships, "Main/DefsConfig", wherever it has that text.
void EditConfig(const std::string& name, const std::string& text, const std::string& replacement);

/// Somebody who plays the whole game, without a screen, in a folder of the test's own. It is started as the
/// program is, and the player acts only as a person can: a tap on what is covered, hidden or dead fails the
/// test and says what was in the way. Any error or warning in the log fails it too, unless it is expected.
///
///     Player player(Progress::AfterWins(3));
///     player.Tap("Level 4");
///     player.WaitForScene("Level");
///
/// Things are named by the text on them, or by the end of their path: "SettingsWindow/Close". Like a person,
/// the player gives them some seconds to appear.
class Player {
public:
    /// Seconds of the game.
    static constexpr double Patience = 20;

    explicit Player(Progress progress = {}, Launch launch = {});
    ~Player();

    // Acting

    void Tap(const std::string& pathOrText);
    void Tap(Engine::SceneObject& object);
    /// Whatever lies there.
    void TapAt(Engine::Vector2 pixel);
    /// Presses at the first pixel, and lets go at the last.
    void Drag(const std::vector<Engine::Vector2>& pixels);
    void Type(const std::string& text);
    void PressBack();
    /// To another app, and back.
    void Leave();
    void ComeBack(Runtime::TimeSpan after = {});
    /// Ends the game and starts it again.
    void Restart(Runtime::TimeSpan after = {});
    /// The same without a last save, as when the battery dies.
    void Kill();

    // Puzzling. Each waits until the level is ready, and follows the lessons that come up.
    /// A phrase or a crossword, up to the moment in which it is won.
    void SolveLevel();
    /// Into the cell that is chosen.
    void TypeRightLetters(int count);
    void TypeWrongLetters(int count);
    /// On a crossword's wheel.
    void DrawWord(const std::string& word);
    /// Taps away what a lesson says, until the puzzle can be touched.
    void WaitForPuzzle();

    // Waiting

    /// Frame by frame.
    void Wait(double seconds);
    /// In one frame, with the game open.
    void LetPass(Runtime::TimeSpan time);
    /// Ends the test when it does not come to that.
    void WaitUntil(const std::function<bool()>& condition, const std::string& what,
                   double seconds = Patience);
    void WaitFor(const std::string& pathOrText);
    /// Until it is the only screen, and set up.
    void WaitForScene(const std::string& name);
    /// A component of that class, such as a window.
    template <class T>
    T& WaitFor() {
        WaitUntil([this] { return static_cast<bool>(Find<T>()); }, Runtime::ShortTypeName<T>());
        return *Find<T>();
    }

    // Looking

    /// Whether it is drawn, be it behind something else; of a text a part will do.
    bool Sees(const std::string& pathOrText) const;
    /// All that are drawn.
    std::vector<std::string> Texts() const;
    /// The name of the scene; empty on the way to another.
    std::string Scene() const;
    /// The first active one; empty when there is none.
    template <class T>
    Engine::Ref<T> Find() const {
        return Engine::World::Get().FindComponent<T>();
    }
    /// The pixel in the object's middle.
    static Engine::Vector2 PlaceOf(Engine::SceneObject& object);
    /// The pixels of a word's letters on the wheel.
    std::vector<Engine::Vector2> WayOf(const std::string& word) const;
    static Rerorod::GameState& State() { return Rerorod::GameState::Instance(); }
    void Shot(const std::string& pngFile);

    /// Lines of the log with this in them are no fault; that none comes is one.
    void ExpectError(const std::string& part);
    /// They may come or not.
    void AllowError(const std::string& part);

    /// Of the game, frame by frame, over all starts. What was let pass or spent away does not count.
    double SecondsPlayed() const { return _frames * FrameSeconds; }

    const TemporaryFolder Folder;

private:
    class Log;
    static constexpr double FrameSeconds = 1.0 / 30;

    void Start(const Progress& progress);
    void Frame(double seconds = FrameSeconds);
    void Click(const std::function<void()>& click);
    std::string Description() const;

    Launch _launch;
    std::unique_ptr<Log> _log;
    std::unique_ptr<Program> _program;
    int _frames = 0;
};
