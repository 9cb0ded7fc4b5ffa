/*
 * Sets up a canvas with the game's look, content and a few English texts, on which a test builds
 * one widget from its template and reads what it says. Build must come before Shown, which walks
 * the canvas.
 */
#pragma once

#include <doctest/doctest.h>

#include "../../engine/input/TestScreen.h"
#include "engine/assets/Look.h"
#include "engine/bundles/Bundle.h"
#include "engine/files/Resources.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Text.h"
#include "game/core/localization/LocalizationSystem.h"
#include "support/LogRecorder.h"

using namespace Rerorod;
using Engine::Ref;
using Engine::SceneObject;

/// A phone on which the game's widgets are tried out as players get them.
struct TestViews : TestScreen {
    TestViews() {
        // The static runs its initializer once per process, so later fixtures do not add the
        // folder to the shared resources again.
        [[maybe_unused]] static const bool isRead = [] {
            Engine::Resources::Shared().AddFolder("content/app");
            return true;
        }();
        Engine::LoadLook();
        LocalizationSystem::Instance().UpdateLocaleTranslations(
            {{"Windows.LoadingWindow.Kilobytes", "KB"},
             {"Windows.LoadingWindow.Megabytes", "MB"},
             {"Windows.LoadingWindow.Downloading", "Downloading"},
             {"Windows.LoadingWindow.Cancel", "Cancel"}});
    }

    template <class T>
    Ref<T> Build(const std::string& widget) {
        const Ref<SceneObject> object = Engine::Templates().Build("Widgets/" + widget, Canvas);
        // One step passes before the component is handed out.
        World.Step();
        return object->GetComponent<T>();
    }
    /// The texts that are to be seen, in the order of the tree.
    std::string Shown() const {
        // Each text is closed by a bar, so an empty one still shows up as "|".
        std::string texts;
        for (const auto& text : Canvas->GetComponentsInChildren<Engine::Text>()) texts += text->Value + "|";
        return texts;
    }

    LogRecorder Log;
};
