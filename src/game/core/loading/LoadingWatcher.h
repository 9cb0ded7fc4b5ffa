#pragma once

#include <string>

#include "runtime/OrderedMap.h"

namespace Rerorod {

/// Times the steps of a flow that a player waits for, by the wall clock, and tells which took longest. Of two
/// steps with the same name the later one counts.
class LoadingWatcher {
public:
    void StartTotalWatch() { _total.Start(); }
    void EndTotalWatch() { _total.Stop(); }
    /// Seconds.
    double TotalTime() const { return _total.Elapsed(); }

    /// Ends the step before.
    void StartStep(std::string name);
    void EndCurrentStep();

    std::string ReportLoadingTimes() const;

private:
    class Stopwatch {
    public:
        /// Begins again from zero.
        void Start();
        void Stop();
        double Elapsed() const;

    private:
        double _start = 0;
        double _end = 0;
        bool _isRunning = false;
    };

    Stopwatch _total;
    Stopwatch _step;
    std::string _currentStep;
    Runtime::OrderedMap<std::string, double> _recordedSteps;
};

}  // namespace Rerorod
