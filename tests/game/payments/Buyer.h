#pragma once

#include <thread>

#include "PaymentServer.h"
#include "game/basics/Configs.h"
#include "support/Shopper.h"

/// A player without coins who buys whatever is offered.
class Buyer : public Player {
public:
    explicit Buyer(PaymentServer* server = nullptr, const std::string& currency = "RUB",
                   const std::function<void()>& prepare = {})
        : Player(WithCoins(0),
                 {.Arguments = {"--flag", server ? "yoo_money=true" : "yoo_money=false"}, .Prepare = [=] {
                      TestStore().Choice = true;
                      if (server) {
                          TestStore().Currency = currency;
                          ConfigSettings& settings = Configs::Current();
                          settings.YooMoneyApiUrl = server->Url();
                          settings.YooMoneyShopId = "7";
                          settings.YooMoneyApiKey = "secret";
                          settings.YooMoneyCallbackUrl = "https://game.example/back";
                      }
                      if (prepare) prepare();
                  }}) {
        Wait(0.2);
    }

    /// Gives a server the real time that it needs.
    void Linger(double seconds, const std::function<bool()>& isOver = {}) {
        for (double waited = 0; waited < seconds && !(isOver && isOver()); waited += 0.5) {
            std::this_thread::sleep_for(std::chrono::milliseconds(3));
            LetPass(Runtime::TimeSpan::FromSeconds(0.5));
        }
    }
    void Await(const std::function<bool()>& condition) {
        Linger(600, condition);
        REQUIRE(condition());
    }
    void OpenPaymentPage() {
        const size_t before = Pages().size();
        Await([] { return Shop().IsYooMoneyActive() && !Shop().GetIsoCurrencyCode().empty(); });
        REQUIRE(Shop().TryStartPurchase("coins_1"));
        Await([&] { return Pages().size() > before; });
    }
    static const std::vector<std::string>& Pages() { return Engine::Device::Shared().OpenedUrls; }
};

inline PurchasesControllerState& Saved() {
    return dynamic_cast<PurchasesControllerState&>(*Shop().Save());
}
