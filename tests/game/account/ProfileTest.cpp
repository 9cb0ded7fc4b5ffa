#include "engine/bundles/Bundle.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/templates/TemplateLibrary.h"
#include "game/basics/Configs.h"
#include "game/core/account/AvatarsController.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/core/notifications/NotificationsController.h"
#include "game/core/sound/SoundController.h"
#include "game/core/sound/VibrationController.h"
#include "game/screens/account/LanguageOptionView.h"
#include "game/screens/account/LanguageSelectionWindow.h"
#include "game/screens/account/ProfileWindow.h"
#include "game/screens/account/SettingsWindow.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "support/QuietPlayer.h"

using namespace Rerorod;

namespace {

struct Named : QuietPlayer {
    using QuietPlayer::QuietPlayer;

    static PlayerInfoController& Info() { return *State().PlayerInfoController; }
    template <class T>
    T& Open() {
        CommonWindowsHelper::ShowWindow<T>([](T& window) {
            window.Init();
            window.Controller()->Show();
        });
        Wait(0.5);
        return *Find<T>();
    }
    void TypeName(const std::string& name) {
        Tap("Content/Name");
        Type(name);
    }
    void EndTyping() {
        Engine::Input::Get().Press(Engine::Key::Enter);
        Engine::Input::Get().Release(Engine::Key::Enter);
        Wait(0.1);
    }
    void Close() {
        WindowManager::Get().TryToHideAllWindows();
        Wait(0.5);
    }
};

}  // namespace

TEST_CASE("A name is generated when it is first needed; only a true one is shown as words") {
    Named player;
    player.Info().SetPlayerName("");
    const std::string shown = player.Info().PlayerDisplayName();
    CHECK(player.Info().PlayerName().starts_with("stdname_"));
    CHECK(shown.find(' ') != std::string::npos);

    const std::pair<const char*, const char*> cases[] = {
        {"stdname_0_10", "Happy Kettle"}, {"stdname_0_99", "Player"},     {"stdname_0", "Player"},
        {"stdname_0_1_2", "Player"},      {"stdname_a_b", "stdname_a_b"}, {"Ann", "Ann"}};
    for (const auto& [stored, expected] : cases) {
        player.Info().SetPlayerName(stored);
        CHECK(player.Info().PlayerDisplayName() == expected);
    }
    player.ExpectError("PlayerName");
    CHECK(PlayerInfoController::CleanTypedName(" An\x01n ") == "Ann");
}

TEST_CASE("The profile keeps an avatar only with its button, and then also the name just typed") {
    Named player;
    const std::vector<std::string> ids = Player::State().AvatarsController->GetAvailableAvatarIds();
    REQUIRE(ids.size() == 12);
    player.Tap(*player.Open<ProfileWindow>().AvatarContainersParent->Child(2));
    player.Close();
    CHECK(player.Info().PlayerAvatarId() == "avatar_1");

    player.Tap(*player.Open<ProfileWindow>().AvatarContainersParent->Child(2));
    player.TypeName("Ann");
    player.Tap("Save");
    player.Wait(1.5);
    CHECK(!player.Find<ProfileWindow>());
    player.Restart();
    CHECK(player.Info().PlayerAvatarId() == ids[2]);
    CHECK(player.Info().PlayerDisplayName() == "Ann");
}

TEST_CASE("Whoever has an avatar that a release takes out gets the usual one until it is back") {
    bool isThere = true;
    Player player(Progress::AfterWins(3).With(
                      [](GameState& state) { state.PlayerInfoController->SetPlayerAvatarId("avatar_7"); }),
                  {.Prepare = [&] {
                      if (!isThere) EditConfig("Main/DefsConfig", R"(<avatar id="avatar_7"/>)", "");
                  }});
    const auto info = [] { return Player::State().PlayerInfoController; };
    CHECK(info()->PlayerAvatarId() == "avatar_7");
    isThere = false;
    player.Restart();
    CHECK(info()->PlayerAvatarId() == "avatar_1");
    isThere = true;
    player.Restart();
    CHECK(info()->PlayerAvatarId() == "avatar_7");
}

TEST_CASE("A name counts also when the window closes before it is checked") {
    Named player;
    player.Open<ProfileWindow>();
    player.TypeName("Ann");
    player.EndTyping();
    player.Close();
    player.Wait(1);
    CHECK(player.Info().PlayerName() == "Ann");
}

TEST_CASE("A name that is rude, empty or made to look generated is put back") {
    Named player;
    player.Info().SetPlayerName("Ann");
    const ProfileWindow& window = player.Open<ProfileWindow>();
    for (const char* name : {"ofuck", " ", " stdname_1_2"}) {
        player.TypeName(name);
        player.EndTyping();
        player.Wait(1.2);
        CHECK(window.PlayerNameInputField->GetText() == "Ann");
        CHECK(!window.LoadingRoot->IsActive());
    }
    CHECK(player.Info().PlayerName() == "Ann");
}

TEST_CASE("The back key gives the old name back, and only then closes the window") {
    Named player;
    player.Info().SetPlayerName("Ann");
    const ProfileWindow& window = player.Open<ProfileWindow>();
    player.TypeName("Bob");
    player.PressBack();
    player.Wait(0.5);
    REQUIRE(player.Find<ProfileWindow>());
    CHECK(window.PlayerNameInputField->GetText() == "Ann");
    player.PressBack();
    player.Wait(0.5);
    CHECK(!player.Find<ProfileWindow>());
}

TEST_CASE("The answer about one name leaves the next one alone, which is being typed") {
    Named player;
    player.Open<ProfileWindow>();
    for (const char* first : {"Anm", "ofuck"}) {
        CAPTURE(first);
        player.Info().SetPlayerName("");
        player.TypeName(first);
        player.EndTyping();
        player.TypeName("An");
        player.Wait(1.2);
        player.Type("n");
        player.EndTyping();
        player.Wait(1.2);
        CHECK(player.Info().PlayerName() == "Ann");
    }
}

TEST_CASE("The settings switch what they name, and clean the name") {
    Named player;
    const GameState& state = Player::State();
    player.Open<SettingsWindow>();
    for (const char* row : {"Music", "Vibration", "Notifications"}) player.Tap(row);
    CHECK(state.SoundController->SoundsEnabled());
    CHECK(!state.SoundController->MusicEnabled());
    CHECK(!state.VibrationController->Enabled());
    CHECK(!state.NotificationsController->IsNotificationsLocallyEnabled());
    CHECK(!player.Sees("Ad choices"));

    player.TypeName("Ann");
    player.Close();
    CHECK(player.Info().PlayerName() == "Ann");
    player.Open<SettingsWindow>().NameInputField->SetText("stdname_1_2");
    CHECK(player.Sees("Music/Side/Off"));
    player.Close();
    CHECK(player.Info().PlayerName() == "Ann");
}

TEST_CASE("A name typed in the settings counts also when the game ends with them open") {
    Named player;
    player.Open<SettingsWindow>();
    player.TypeName("Ann");
    player.Restart();
    CHECK(player.Info().PlayerName() == "Ann");
}

TEST_CASE("The switch for notifications shows what the player answers the device, also after a reset") {
    Named player({.AsksForNotifications = true});
    player.Open<SettingsWindow>();
    player.Tap("Notifications");
    player.WaitFor("Don't allow");
    CHECK(player.Sees("Notifications/Side/On"));
    SUBCASE("as usual") {}
    SUBCASE("after a reset of the save") {
        Player::State().ResetGame(false);
    }
    player.Tap("Don't allow");
    player.WaitFor("Notifications/Side/Off");
}

TEST_CASE("Rows that a device has no use for are left out; the policy opens where the build says") {
    Named player({.Arguments = {"--platform=desktop", "--flag", "vibration=false"}});
    Configs::Current().PrivacyPolicyUrl = "https://example.org/privacy";
    player.Open<SettingsWindow>();
    CHECK(!player.Sees("Vibration"));
    CHECK(!player.Sees("Notifications"));
    player.Tap("Privacy policy");
    CHECK(Engine::Device::Shared().OpenedUrls.at(0) == "https://example.org/privacy");
}

TEST_CASE("One language is always chosen") {
    Named player;
    const LanguageSelectionWindow& window = player.Open<LanguageSelectionWindow>();
    CHECK(!window.LocaleToggles[1]->Owner().IsActive());
    player.Tap("English");
    CHECK(window.LocaleToggles[0]->IsSelected());
    player.Tap("OK");
    CHECK(!WindowManager::Get().HasWindows());

    Engine::SceneObject& button = *Engine::Templates().Build("Widgets/OkButton");
    const auto option = button.AddComponent<LanguageOptionView>();
    option->Language = Engine::SystemLanguage::Russian;
    option->Validate();
    std::string chosen;
    option->Init([&](Engine::SystemLanguage language) { chosen = Runtime::ToText(language); });
    option->Button->Button()->Click();
    CHECK(chosen == "Russian");
    CHECK(button.Name == "Button_Russian");
}
