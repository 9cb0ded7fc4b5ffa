#pragma once

#include <string>
#include <vector>

#include "game/screens/room/popups/PopupHandler.h"

namespace Rerorod {

/// The windows that the main screen opens by itself. Each handler knows when its window is due and how to
/// open it; order and number are the MetaPopupsManager's matter.

/// The question for a rating, but not during prestige rounds.
class RateDialogPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "rate_dialog"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

/// The prestige leaderboard: now and then while it runs, and when its time is up.
class LeaderboardPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "leaderboard"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

/// Every sale that opens by itself on this occasion. Merely asking forgets how the last level ended.
class SaleAutoOpenPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "sales"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

/// The invitation to another game: when it is new, and again after its pause.
class CrossPromoPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "cross_promo"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

/// Now and then, for a player whose progress is kept on this device alone.
class LoginReminderPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "login_reminder"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

/// A tournament whose time is up.
class TournamentPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "tournament"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

/// An event that the player has not seen yet.
class CascadeEventStartPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "cascade_start"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

}  // namespace Rerorod
