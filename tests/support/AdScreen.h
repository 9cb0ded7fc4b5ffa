/*
 * Sets up a fresh device, preferences, resources and scripted servers, and offers the moves a test
 * needs: wait, tap, press back and look at the ad window. The constructor replaces the shared
 * engine objects, so nothing stored there by an earlier test is left. Time passes just through
 * Wait, which feeds the servers' answers and the world's frames in turn.
 */
#pragma once

#include <algorithm>
#include <cmath>

#include "engine/assets/Look.h"
#include "engine/bundles/Bundle.h"
#include "engine/device/Device.h"
#include "engine/files/Archive.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/input/Input.h"
#include "engine/net/ScriptedHttp.h"
#include "engine/objects/World.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/ClickAt.h"
#include "libs/ad_common/window/AdWindow.h"
#include "support/HostNames.h"

/// A phone with the app's resources and scripted servers, but without the game: where the ad libraries are
/// tried out.
struct AdScreen {
    AdScreen() {
        Engine::Device::Shared() = Engine::Device(Engine::DeviceProfile{.DataFolder = Folder.Path});
        // Reads IsOnline at the moment of asking, so a test can cut the network halfway. It holds
        // `this`, so the screen must stay where it was made.
        Engine::Device::Shared().Reachability = [this] {
            return IsOnline ? Engine::NetworkReachability::LocalNetwork
                            : Engine::NetworkReachability::NotReachable;
        };
        Engine::Preferences::Shared() = Engine::Preferences();
        Engine::Resources::Shared() = Engine::Resources();
        Engine::Resources::Shared().AddArchive(
            Engine::Archive::FromFile(Engine::ContentFolder() + "/app.zip"));
        // Comes after the archive has been added to the new resources.
        Engine::LoadLook();
        Engine::Http::SetShared(Servers);
        Engine::Input::Get();
        AnswerHostNames();
    }

    /// In steps of a tenth of a second, or in a hundred longer ones.
    void Wait(double seconds) {
        // 2 seconds make 20 steps of 0.1, while 60 seconds make 100 steps of 0.6. Less than 0.05
        // seconds rounds to no step at all.
        const double step = std::max(0.1, seconds / 100);
        for (long frames = std::lround(seconds / step); frames > 0; --frames) {
            Servers->Poll();
            World.Step(step);
        }
    }
    void Tap(std::string_view pathOrText) {
        Wait(0.1);
        Engine::ClickAt(pathOrText);
        Wait(0.2);
    }
    void PressBack() {
        Engine::Input::Get().Press(Engine::Key::Back);
        Wait(0.1);
        Engine::Input::Get().Release(Engine::Key::Back);
        Wait(0.2);
    }

    /// Empty while it is hidden.
    Engine::Ref<Quenlor::AdWindow> Window() const { return World.FindComponent<Quenlor::AdWindow>(); }
    bool Shows(std::string_view part) const {
        // False while there is no window; otherwise the part is expected to exist in it.
        return Window() && Window()->Owner().Find(part)->IsActiveInHierarchy();
    }
    bool CanClose() const { return Shows("Controls/Safe/Close"); }
    // Needs a window on the screen and a part that carries a text.
    std::string TextAt(std::string_view part) const {
        return Window()->Owner().Find(part)->GetComponent<Engine::Text>()->Value;
    }
    int Errors() const {
        return Console.Count(Engine::ConsoleLevel::Error) + Console.Count(Engine::ConsoleLevel::Exception);
    }

    // Members are destroyed from the last to the first, so the world ends while the servers, the
    // console recorder and the folder still exist.
    const TemporaryFolder Folder;
    const Engine::ConsoleRecorder Console;
    const std::shared_ptr<Engine::ScriptedHttp> Servers = std::make_shared<Engine::ScriptedHttp>();
    bool IsOnline = true;
    Engine::World World;
};
