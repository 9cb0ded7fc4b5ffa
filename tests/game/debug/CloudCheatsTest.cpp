/*
 * Drives the menu group that reports the cloud login, once with no cloud and once with a shared
 * one. The id copied to the clipboard ties the second case together: it must match the id on the
 * screen, and after the reset the cloud must have a different one.
 */
#include "engine/device/Device.h"
#include "game/debug/Tester.h"
#include "game/debug/cheats/system/BrainCloudCheatsGroup.h"
#include "game/debug/cheats/system/StateCheatsSubMenu.h"
#include "support/CloudPlayer.h"

using namespace Rerorod;

TEST_CASE("the cloud's group tells how the login stands") {
    SUBCASE("without one") {
        Tester tester;
        tester.Show<BrainCloudCheatsGroup>();
        CHECK(Tester::Reads("IsInitialized: False\nIsAuthenticated: False"));
        CHECK(Tester::Reads("ServerTime: none"));
        CHECK(Tester::Reads("Time since last upload: never"));
    }
    SUBCASE("with one, which a reset leaves") {
        const SharedCloud cloud;
        Tester tester(Progress::AfterWins(Tester::Wins), cloud.Start());
        std::string copied;
        Engine::Device::Shared().SetClipboard = [&](const std::string& text) { copied = text; };
        Tester::State().CloudController->SetAnonymousStateUploadOverrideEnabled(true);
        tester.Show<BrainCloudCheatsGroup>();
        tester.Press("Copy ProfileId");
        CHECK(Tester::Reads("IsAuthenticated: True\nProfileId: " + copied + "\n"));
        tester.Press("Save and Upload");
        tester.Wait(1);
        CHECK(cloud.Wins() == Tester::Wins);
        // The first case shows that the group reads "never" before an upload, so the word has to
        // be gone once the save has been sent.
        CHECK_FALSE(Tester::Reads("never"));

        tester.Show<StateCheatsSubMenu>();
        tester.Press("Reset All Progress Game");
        tester.WaitForScene("Level");
        CHECK(Tester::Finished() == 0);
        CHECK(Cloud::ProfileId() != copied);
    }
}
