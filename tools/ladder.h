#pragma once

#include <string>

#include "engine/xml/XmlDocument.h"

/// A level's place on the ladder of difficulty, which rises in waves for both kinds of level: once the rules
/// are known, every fifth level is a challenge and every tenth a great one, and a breather follows each.
struct Rung {
    explicit Rung(int number) : Number(number), Grade(GradeOf(number)), IsBreather(GradeOf(number - 1) > 0) {}

    void WriteGradeAndReward(Engine::XmlNode level) const {
        if (Grade > 0) level.SetAttribute("difficulty_grade", Grade == 1 ? "Hard" : "SuperHard");
        Engine::XmlNode reward = level.Append("rewards").Append("reward");
        reward.SetAttribute("name", "Soft");
        reward.SetAttribute("type", "Currency");
        // The first three pay for a revive by the time that mistakes begin to count.
        reward.SetAttribute("value", std::to_string(Number <= 3 ? 15 : 5 << Grade));
    }

    int Number;  // from 1
    int Grade;   // 0 to 2
    bool IsBreather;

private:
    static int GradeOf(int number) { return number <= 10 || number % 5 != 0 ? 0 : number % 10 != 0 ? 1 : 2; }
};
