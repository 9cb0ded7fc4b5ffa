#pragma once

#include <string>

#include "game/basics/enums/LevelEnums.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"

namespace Rerorod {

struct WindowShow;

/// Explains a grade of difficulty when the window before the first such level opens. A tap ends it.
/// No flow opens that StartLevelWindow: the grade is seen on the main screen's NextLevelButton.
class BaseLevelDifficultyTutorial : public BaseTutorialHandler {
public:
    std::string Restaurant() const override { return "Common"; }
    void OnTutorialScreenTap() override { TryCompleteTutorial(); }

protected:
    virtual DifficultyGrade Grade() const = 0;
    void Init() override;
    void DeInit() override;

private:
    void OnWindowShow(const WindowShow& event);
};

class HardDifficultyTutorial : public BaseLevelDifficultyTutorial {
public:
    std::string TutorialName() const override { return "HardLevel"; }

protected:
    DifficultyGrade Grade() const override { return DifficultyGrade::Hard; }
};

}  // namespace Rerorod
