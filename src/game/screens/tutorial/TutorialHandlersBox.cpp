/*
 * Owns the tutorial handlers and finds them by name or by whether they run. The constructor puts
 * the built-in ones in, and others can be added. Lookups return raw pointers, which hold only
 * while the box keeps the handler, so none should be used after DeInit.
 */
#include "game/screens/tutorial/TutorialHandlersBox.h"

#include <algorithm>

#include "game/screens/tutorial/BaseLevelDifficultyTutorial.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"
#include "game/screens/tutorial/SponsorRewardTutorialHandler.h"

namespace Rerorod {

TutorialHandlersBox::TutorialHandlersBox()
    : _handlers{std::make_shared<SponsorRewardTutorialHandler>(),
                std::make_shared<HardDifficultyTutorial>()} {}

void TutorialHandlersBox::AddTutorialHandler(const std::shared_ptr<BaseTutorialHandler>& handler) {
    // Compares pointers, not names. Of two objects with the same name and restaurant, FindHandler
    // returns the one added first.
    if (std::ranges::count(_handlers, handler) == 0) _handlers.push_back(handler);
}

BaseTutorialHandler* TutorialHandlersBox::FindHandler(const std::string& name,
                                                      const std::string& restaurant) const {
    for (const auto& handler : _handlers) {
        if (handler->TutorialName() == name && handler->Restaurant() == restaurant) return handler.get();
    }
    return nullptr;
}

BaseTutorialHandler* TutorialHandlersBox::ActiveHandler() const {
    const auto found = std::ranges::find_if(_handlers, &BaseTutorialHandler::IsTutorialActive);
    return found != _handlers.end() ? found->get() : nullptr;
}

void TutorialHandlersBox::DeInitTutorials() {
    for (const auto& handler : _handlers) handler->DeInitHandler();
}

void TutorialHandlersBox::DeInit() {
    // Handlers end their subscriptions and watches before the box lets go of them.
    DeInitTutorials();
    _handlers.clear();
}

}  // namespace Rerorod
