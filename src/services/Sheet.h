#pragma once

#include <string>

#include "engine/tasks/Task.h"

namespace Services {

/// What a player sees where a phone would show a page of its own: one sheet over the whole game that says
/// what it stands for. The back key does what its last button does.
struct Sheet {
    std::string Title;
    std::string Text;
    /// The labels of its buttons; one without a label is left out.
    std::string Confirm = "OK";
    std::string Cancel = {};

    /// Ends when the sheet is gone: true when the player confirmed.
    static Engine::Task<bool> Show(Sheet sheet);
    /// The game leaves the back key alone meanwhile.
    static bool IsShown();
    /// For a page with a look of its own, which the task shows.
    static Engine::Task<> CountAsShown(Engine::Task<> page);
};

}  // namespace Services
