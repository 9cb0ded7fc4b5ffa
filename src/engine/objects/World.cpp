/*
 * Runs the game frame by frame: Step moves the clock, then runs phases, start hooks, component
 * hooks and tasks in a fixed order, and lets go of destroyed objects last. Components come in
 * through StartRunning, which queues them for their start hook and lists them for the frame
 * passes. Hooks may open scenes, add components or destroy objects at any point, so the loops here
 * work on copies, indices or lists taken out beforehand.
 */
#include "engine/objects/World.h"

#include <algorithm>
#include <chrono>
#include <cmath>

#include "engine/objects/Console.h"
#include "engine/tasks/Task.h"

namespace Engine {

Clock& Clock::Get() {
    return World::Get().Clock;
}

Runtime::DateTime Clock::SystemUtcNow() {
    using namespace std::chrono;
    // Counts in units of 100 nanoseconds, the ticks of DateTime, so the count can be added to the
    // ticks of the Unix epoch.
    const auto sinceEpoch =
        duration_cast<duration<int64_t, std::ratio<1, 10'000'000>>>(system_clock::now().time_since_epoch());
    return Runtime::DateTime(Runtime::DateTime::FromUnixSeconds(0).Ticks + sinceEpoch.count(),
                             Runtime::DateTimeKind::Utc);
}

// At a TimeScale of 0.5, a step of 0.02 seconds adds 0.01 to GameTime but 0.02 to RealTime. UtcNow
// moves by the unscaled step and is not read from the system again, so it follows hand-made steps
// too.
void Clock::Advance(double seconds) {
    RealFrameTime = static_cast<float>(seconds);
    FrameTime = static_cast<float>(seconds * TimeScale);
    RealTime += seconds;
    GameTime += seconds * TimeScale;
    UtcNow +=
        Runtime::TimeSpan(static_cast<int64_t>(std::llround(seconds * Runtime::TimeSpan::TicksPerSecond)));
    ++FrameCount;
}

Scene::Scene(std::string name)
    : Name(std::move(name)), _root(std::make_shared<SceneObject>(SceneObject::Key(), Name)) {
    _root->_scene = this;
}

Scene::~Scene() {
    _root->Destroy();
}

World::World() {
    _current = this;
}

// The order matters. Quit comes while components still exist to hear it; the parts go after the
// objects, which may still ask for them; and _current is cleared last, because hooks on the way
// may call Get. Destroyed objects are drained in a loop, as letting go of one may bury another.
World::~World() {
    Quit();
    CloseAllScenes();
    _persistentScene.Root().Destroy();
    RunningCoroutine::DestroyAll();
    CloseAllScenes();  // what the last hooks and flows made
    while (!_destroyed.empty()) RemoveDestroyed();
    while (!_parts.empty()) _parts.pop_back();
    _current = nullptr;
}

World& World::Missing() {
    throw Runtime::InvalidOperationException("No game is running");
}

void World::Step(double seconds) {
    Clock.Advance(seconds);
    Scheduler.RunPosted();
    RunPhase(FramePhase::Input);
    RunStartHooks();
    RunPhase(FramePhase::Frame);
    RunFrames([](Component& c) {
        if (c._hasFrame) c.OnFrame();
    });
    Scheduler.ResumeTasks();
    RunPhase(FramePhase::Motion);
    RunFrames([](Component& c) {
        if (c._hasLateFrame) c.OnLateFrame();
    });
    RunPhase(FramePhase::Layout);
    RunPhase(FramePhase::Draw);
    RunPhase(FramePhase::Gui);
    Scheduler.ResumeFrameEnd();
    RemoveDestroyed();
}

void World::Run(double seconds, double frameTime) {
    // Rounds to the nearest count: 0.11 seconds at 0.04 a frame is 2.75, so three frames run.
    const auto frames = static_cast<int64_t>(std::round(seconds / frameTime));
    for (int64_t i = 0; i < frames; ++i) Step(frameTime);
}

void World::DropPart(const std::type_info& type) {
    const auto found = std::ranges::find_if(_parts, [&](const auto& part) { return *part.first == type; });
    if (found == _parts.end()) return;
    const std::shared_ptr<void> dropped = found->second;  // its end may ask for other parts
    // The entry leaves the list before the part ends, so a destructor that calls Part does not
    // meet a list in the middle of an erase.
    _parts.erase(found);
}

void World::OnPhase(FramePhase phase, Runtime::Action action) {
    _phases.at(static_cast<size_t>(phase)).push_back(std::move(action));
}

void World::RemoveFromPhase(FramePhase phase, const Runtime::Action& action) {
    std::erase(_phases.at(static_cast<size_t>(phase)), action);
}

void World::RunPhase(FramePhase phase) {
    // A copy, so that actions may change the list: one added now waits for the next run, one
    // removed now still runs in this one.
    const std::vector<Runtime::Action> actions = _phases.at(static_cast<size_t>(phase));
    for (const Runtime::Action& action : actions) Guard([&] { action(); });
}

void World::StartRunning(Component& component) {
    if (!component._isStarted)
        _toStart.push_back(std::static_pointer_cast<Component>(component.shared_from_this()));
    // A component that stops and runs again within a frame is still in the list; a second entry
    // would give it two hooks a frame.
    if (!std::exchange(component._isListed, true)) _running.push_back(&component);
}

void World::RunStartHooks() {
    // A start hook may bring new components, which start in the same frame.
    while (!_toStart.empty()) {
        const std::vector<std::shared_ptr<Component>> starting = std::move(_toStart);
        _toStart.clear();
        for (const auto& component : starting) {
            // A component that has stopped is passed over without being marked, so StartRunning
            // queues it again later. The mark is set before OnStart, which also makes a second
            // entry in the queue harmless.
            if (!component->_isRunning || std::exchange(component->_isStarted, true)) continue;
            Guard([&] { component->OnStart(); });
        }
    }
}

template <class Hook>
void World::RunFrames(const Hook& hook) {
    // The index moves on before the hook runs, so a throw costs only the component that threw: if
    // the third of five fails, i is already 3 and the fourth is next. Indices also survive the
    // list growing during a hook.
    const size_t count = _running.size();  // those that come during the pass begin with the next one
    for (size_t i = 0; i < count;) {
        try {
            while (i < count) {
                Component& component = *_running[i++];
                if (component._isRunning && component._isStarted) hook(component);
            }
        } catch (...) {
            Console::Exception(Runtime::ExceptionPtr::Current());
        }
    }
}

void World::RemoveDestroyed() {
    // Stopped components must leave this list of plain pointers before LetGo below, which may free
    // them. Clearing _isListed lets StartRunning list them again.
    std::erase_if(_running, [](Component* component) {
        if (component->_isRunning) return false;
        component->_isListed = false;
        return true;
    });
    // What ends here may destroy others: they go with the next frame.
    const std::vector<std::shared_ptr<Object>> destroyed = std::exchange(_destroyed, {});
    for (const auto& object : destroyed) object->LetGo();
}

std::shared_ptr<Scene> World::OpenScene(std::string name) {
    _scenes.push_back(std::make_shared<Scene>(std::move(name)));
    if (!_activeScene) _activeScene = _scenes.back().get();
    return _scenes.back();
}

void World::CloseScene(const Scene& scene) {
    const auto found =
        std::find_if(_scenes.begin(), _scenes.end(), [&](const auto& s) { return s.get() == &scene; });
    if (found == _scenes.end()) return;
    // Keeps the scene alive past the erase, since the caller's reference may point into the list's
    // own entry.
    const std::shared_ptr<Scene> closing = *found;
    closing->Root().Destroy();
    // Searches again instead of using `found`, which is invalid if a hook opened or closed a scene
    // during Destroy.
    std::erase(_scenes, closing);
    if (_activeScene == closing.get()) _activeScene = _scenes.empty() ? nullptr : _scenes.front().get();
}

void World::CloseAllScenes() {
    while (!_scenes.empty()) CloseScene(*_scenes.front());
}

Scene* World::FindScene(std::string_view name) const {
    for (const auto& scene : _scenes) {
        if (scene->Name == name) return scene.get();
    }
    return nullptr;
}

Scene& World::ActiveScene() {
    if (!_activeScene) OpenScene("");
    return *_activeScene;
}

std::vector<const Scene*> World::AllScenes() const {
    std::vector<const Scene*> all;
    for (const auto& scene : _scenes) all.push_back(scene.get());
    all.push_back(&_persistentScene);
    return all;
}

void World::ForEachComponent(const std::function<void(Component&)>& action) {
    // The components are collected first, and each is checked again before its turn because an
    // earlier action may have destroyed it.
    for (const Ref<Component>& component : FindComponents<Component>()) {
        if (component) Guard([&] { action(*component); });
    }
}

void World::SetPaused(bool paused) {
    if (std::exchange(_isPaused, paused) != paused)
        ForEachComponent([&](Component& c) { c.OnPause(paused); });
}

void World::SetFocus(bool focus) {
    if (std::exchange(_hasFocus, focus) != focus) ForEachComponent([&](Component& c) { c.OnFocus(focus); });
}

void World::WarnLowMemory() {
    ForEachComponent([](Component& c) { c.OnLowMemory(); });
}

void World::Quit() {
    // The flag lets OnQuit go out once, even when the destructor calls Quit again.
    if (std::exchange(_isPlaying, false)) ForEachComponent([](Component& c) { c.OnQuit(); });
}

}  // namespace Engine
