/*
 * Checks the test doubles for services and the sheet dialog inside a small running world. The
 * first case scripts how the reviews service behaves, makes one request and lets the world run
 * before looking at the answers. The second shows a sheet, closes the scenes beneath it and
 * presses the back key.
 */
#include <thread>

#include "engine/assets/Look.h"
#include "engine/bundles/Bundle.h"
#include "engine/input/Input.h"
#include "services/Services.h"
#include "services/Sheet.h"
#include "services/reviews/ReviewsStandIn.h"

using namespace Services;

TEST_CASE("A stand-in answers once and later, in the manner that a test chose") {
    using Answers = std::vector<ReviewErrorCode>;
    // A hanging service gives no answer at all, which differs from answering with an error.
    const struct {
        Services::Manner Manner;
        Answers Expected;
    } cases[] = {{Manner::Answers, {ReviewErrorCode::NoError}},
                 {Manner::Fails, {ReviewErrorCode::ErrorRequestingFlow}},
                 {Manner::Hangs, {}},
                 {Manner::AnswersFromAnotherThread, {ReviewErrorCode::NoError}}};
    for (const auto& test : cases) {
        Engine::World world;
        Script<ReviewsStandIn>().Manner = test.Manner;
        Answers answers;
        bool isFromAnotherThread = false;
        // The main thread's id is stored when the lambda is made; inside the body, the same call
        // names the thread that answers.
        Get<IReviews>().RequestReviewFlow([&, mainThread = std::this_thread::get_id()](ReviewErrorCode code) {
            answers.push_back(code);
            isFromAnotherThread = std::this_thread::get_id() != mainThread;
        });
        // The answer must not arrive within the request itself.
        CHECK(answers.empty());
        world.Run(1);
        CHECK(answers == test.Expected);
        CHECK(isFromAnotherThread == (test.Manner == Manner::AnswersFromAnotherThread));
        CHECK(Script<ReviewsStandIn>().CountCalls("RequestReviewFlow") == 1);
    }
}

TEST_CASE("A sheet outlasts scenes, and the back key does what its last button does") {
    Engine::World world;
    Engine::Resources::Shared().AddArchive(Engine::Archive::FromFile(Engine::ContentFolder() + "/app.zip"));
    Engine::LoadLook();
    for (const std::string cancel : {"Cancel", ""}) {
        const Engine::Task<bool> sheet = Sheet::Show({"Title", "Text", "Buy", cancel});
        world.CloseAllScenes();
        world.Run(1);
        CHECK(Sheet::IsShown());
        Engine::Input::Get().Press(Engine::Key::Back);
        Engine::Input::Get().Release(Engine::Key::Back);
        world.Run(0.1);
        // Back counts as the last button. With a cancel label that is the refusal, so the result
        // is false; without one, "Buy" is last and the result is true.
        CHECK(sheet.Result().Value() == cancel.empty());
        CHECK_FALSE(Sheet::IsShown());
    }
}
