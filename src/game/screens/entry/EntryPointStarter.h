#pragma once

#include "engine/tasks/Task.h"
#include "game/screens/scene/CommonStarter.h"

namespace QL {
class AppsflyerWrapper;
}

namespace Rerorod {

/// Brings the game up: it asks for newer configs, has the player asked for consent, starts attribution and
/// ads, and leads a new player straight into the first level and all others to the main screen. The entry
/// scene may be visited again; what belongs to the program's start is then left out. After a failure the
/// player sees an error, and stays here.
class EntryPointStarter : public CommonStarter<EntryPointStarter> {
public:
    Engine::Ref<QL::AppsflyerWrapper> AppsFlyerWrapper;

protected:
    void Init() override { AsyncInit().Result().Catch(&OnLoadFailed); }

private:
    Engine::Task<> AsyncInit();
    Engine::Task<> DownloadCommonWindows();
    Engine::Task<> StartServices();
    static Engine::Task<> LogIn();
    void PrepareAppsflyer();

    static void LoadGameScene();
    static void OnLoadFailed(const Runtime::ExceptionPtr& exception);
};

}  // namespace Rerorod
