#pragma once

#include "engine/bundles/Bundle.h"
#include "engine/templates/TemplateLibrary.h"
#include "game/core/windows/UICanvas.h"
#include "ql/core/EventManager.h"
#include "support/Puzzles.h"

using namespace Rerorod;
using QL::EventManager;

/// A running level, on whose screen a test puts the displays that it wants to try.
struct Hud : Puzzler {
    explicit Hud(const Options& options = Options(), const std::string& level = PhraseLevelXml("HUD", "$$$"))
        : Puzzler(level, options) {}

    template <class T>
    static T& Put(const std::string& widget) {
        return *Engine::Templates()
                    .Build("Widgets/" + widget, &UICanvas::Instance()->Owner())
                    ->GetComponent<T>();
    }
};
