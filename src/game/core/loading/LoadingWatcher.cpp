#include "game/core/loading/LoadingWatcher.h"

#include <algorithm>
#include <chrono>

namespace Rerorod {

static double WallSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

void LoadingWatcher::Stopwatch::Start() {
    _start = WallSeconds();
    _isRunning = true;
}

void LoadingWatcher::Stopwatch::Stop() {
    if (std::exchange(_isRunning, false)) _end = WallSeconds();
}

double LoadingWatcher::Stopwatch::Elapsed() const {
    return (_isRunning ? WallSeconds() : _end) - _start;
}

void LoadingWatcher::StartStep(std::string name) {
    EndCurrentStep();
    _step.Start();
    _currentStep = std::move(name);
}

void LoadingWatcher::EndCurrentStep() {
    if (_currentStep.empty()) return;
    _step.Stop();
    _recordedSteps.Set(_currentStep, _step.Elapsed());
}

std::string LoadingWatcher::ReportLoadingTimes() const {
    std::vector<std::pair<double, std::string>> steps;
    for (const auto& [name, seconds] : _recordedSteps) steps.emplace_back(seconds, name);
    std::sort(steps.rbegin(), steps.rend());

    std::string report = Runtime::Format("Loading time report\nTotal time {0} sec\n", TotalTime());
    double tracked = 0;
    for (const auto& [seconds, name] : steps) {
        report += Runtime::Format("step [{0}] took {1} sec\n", name, seconds);
        tracked += seconds;
    }
    if (!steps.empty()) report += Runtime::Format("Combined tracked time is {0} sec\n", tracked);
    return report + "Anything else is not tracked loading time";
}

}  // namespace Rerorod
