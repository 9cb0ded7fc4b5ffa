/*
 * Runs a whole purchase without a real store. Initialize prices the products and registers the
 * listener; InitiatePurchase checks the product and lets Sell ask the player. A confirmed purchase
 * becomes an order in _unfinished, which is mirrored in a file and offered to the newest living
 * listener until ProcessPurchase returns Complete. Orders left by an earlier run are loaded by the
 * constructor and offered again at the next successful Initialize.
 */
#include "services/store/StoreStandIn.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/device/DeviceProfile.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "ql/core/SafeCallWrapper.h"
#include "ql/json/JsonValue.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/Random.h"
#include "services/Sheet.h"

namespace Services {

using QL::JsonValue;

DESCRIBE_ENUM(PurchaseFailureReason, "Services.PurchaseFailureReason", PurchasingUnavailable,
              ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
              DuplicateTransaction, Unknown)
DESCRIBE_ENUM(InitializationFailureReason, "Services.InitializationFailureReason", PurchasingUnavailable,
              NoProductsAvailable, AppNotKnown)

static double NumberOf(const JsonValue& value) {
    // Anything that is not a readable number counts as 0.
    return value.AsNumber() ? Runtime::ParseLenient<double>(value.AsNumber()->Text).value_or(0) : 0;
}

std::shared_ptr<IStore> IStore::MakeStandIn() {
    return std::make_shared<StoreStandIn>();
}

StoreStandIn::StoreStandIn()
    : _ordersPath(Engine::Files::Combine(Engine::Device::Shared().DataFolder(), "TestStore.json")) {
    const auto load = [this] {
        // Without a file, or with one that holds no list, the store starts with no orders.
        if (!Engine::Files::Exists(_ordersPath)) return;
        const JsonValue file = JsonValue::Parse(Engine::Files::ReadText(_ordersPath));
        if (!file.AsList()) return;
        for (const JsonValue& order : *file.AsList())
            _unfinished.push_back(
                {order.GetStr("product").value(), order.GetStr("id").value(), order.GetBool("deferred")});
    };
    QL::SafeCallWrapper::Call(load, "StoreStandIn.LoadOrders");
}

// Writes the whole list anew. The keys must stay those that the constructor reads, or orders from
// an earlier run are lost.
void StoreStandIn::SaveOrders() const {
    JsonValue::List orders;
    for (const Order& order : _unfinished) {
        orders.emplace_back(JsonValue::Object{
            {"product", order.ProductId}, {"id", order.TransactionId}, {"deferred", order.IsDeferred}});
    }
    Engine::Files::Write(_ordersPath, JsonValue(orders).ToString());
}

std::vector<StoreProduct> StoreStandIn::FindProducts(const std::vector<std::string>& productIds) const {
    const std::optional<std::string> file = Engine::Resources::Shared().Text("StandIns/StorePrices.json");
    // No price list means no products, which Initialize reports as NoProductsAvailable.
    if (!file) return {};
    const JsonValue parsed = JsonValue::Parse(*file);
    const JsonValue::Object& prices = *parsed.AsDict();
    const JsonValue::Object& currency = *prices.At("currencies").AsDict()->At(Currency).AsDict();

    std::vector<StoreProduct> products;
    for (const std::string& id : productIds) {
        const JsonValue* dollars = prices.At("dollars").AsDict()->Find(id);
        // Unknown ids are left out, so the result can be shorter than the request but keeps its
        // order.
        if (!dollars) continue;
        // With 1.99 dollars and a per_dollar of 0.9, 1.791 becomes 1.79.
        const double price =
            Runtime::RoundHalfEven(NumberOf(*dollars) * NumberOf(currency.At("per_dollar")), 2);
        products.push_back({id, Runtime::Format(*currency.At("text").AsStr(), price), price, Currency});
    }
    return products;
}

void StoreStandIn::Initialize(std::weak_ptr<IStoreListener> listener, std::vector<std::string> productIds) {
    Record("Initialize");
    // Whether the call fails is settled now, not when the answer runs. The listener is held
    // weakly, so one that is gone by then hears nothing.
    Answer([this, listener, productIds, fails = Fails()] {
        const std::shared_ptr<IStoreListener> caller = listener.lock();
        if (!caller) return;
        if (fails) return caller->OnInitializeFailed(InitializationFailureReason::PurchasingUnavailable);
        const std::vector<StoreProduct> products = FindProducts(productIds);
        if (products.empty())
            return caller->OnInitializeFailed(InitializationFailureReason::NoProductsAvailable);

        const auto isCaller = [&](const auto& known) { return known.lock() == caller; };
        // A listener that initializes again is not added twice and keeps its place, so it does not
        // become the newest by asking anew.
        if (std::ranges::none_of(_listeners, isCaller)) _listeners.push_back(caller);
        // The products come first, so that the listener knows them before an old purchase arrives.
        caller->OnInitialized(products);
        DeliverUnfinished();
    });
}

void StoreStandIn::InitiatePurchase(const std::string& productId) {
    Record("InitiatePurchase " + productId);
    Answer([this, productId, fails = Fails()] {
        const std::vector<StoreProduct> products = FindProducts({productId});
        if (fails) return Refuse(productId, PurchaseFailureReason::PaymentDeclined);
        if (products.empty()) return Refuse(productId, PurchaseFailureReason::ProductUnavailable);
        // Only one unfinished order for each product is allowed, deferred ones included.
        if (std::ranges::count(_unfinished, productId, &Order::ProductId) == 0)
            return Sell(products.front()).Forget();
        Refuse(productId, PurchaseFailureReason::ExistingPurchasePending);
        // Offers the blocking order again, which gives the game a chance to complete it and free
        // the product.
        DeliverUnfinished();
    });
}

// Takes the product by value, because the caller's list is gone while the sheet is open.
Engine::Task<> StoreStandIn::Sell(StoreProduct product) {
    bool buys = Choice.value_or(false);
    if (!Choice) {
        const Sheet sheet{
            "Your purchase",
            "Test store: nothing is charged.\nA real one would ask for " + product.PriceText + ".", "Buy",
            "Cancel"};
        // A count rather than a flag: with two sheets open, closing one still leaves
        // IsWaitingForPlayer true.
        ++_openSheets;
        buys = co_await Sheet::Show(sheet);
        --_openSheets;
    }
    if (!buys) co_return Refuse(product.Id, PurchaseFailureReason::UserCancelled);

    // The order is saved before anyone hears of it, so a purchase survives if the game quits
    // before the answer.
    _unfinished.push_back({product.Id, Runtime::NewGuid(), Defers});
    SaveOrders();
    Answer([this, productId = product.Id, isDeferred = Defers] {
        if (!isDeferred) return DeliverUnfinished();
        if (const auto listener = NewestListener()) listener->OnPurchaseDeferred(productId);
    });
}

void StoreStandIn::Refuse(const std::string& productId, PurchaseFailureReason reason) {
    if (const auto listener = NewestListener()) listener->OnPurchaseFailed({productId, reason});
}

void StoreStandIn::ApproveDeferred() {
    // Approves every waiting order at once, whatever its product.
    for (Order& order : _unfinished) order.IsDeferred = false;
    SaveOrders();
    Answer([this] { DeliverUnfinished(); });
}

void StoreStandIn::DeliverUnfinished() {
    // With the Google store a deferred order is passed to ProcessPurchase too, marked in its
    // receipt; with other stores it is held back until approved.
    const bool showsDeferred = Engine::Device::Shared().Profile.Store == Engine::Store::Google;
    // Loops over a copy, since the listener's code may change the list while it handles a
    // purchase.
    for (const Order& order : std::vector(_unfinished)) {
        const auto listener = NewestListener();
        if (!listener || (order.IsDeferred && !showsDeferred)) continue;
        const auto result =
            listener->ProcessPurchase({order.ProductId, order.TransactionId, ReceiptOf(order)});
        // A Pending result leaves the order in place, so the next delivery offers it again under
        // the same transaction id.
        if (result == PurchaseProcessingResult::Complete)
            Answer([this, id = order.TransactionId] { Finish(id); });
    }
}

void StoreStandIn::Finish(const std::string& transactionId) {
    // Looks the order up by id, as the list may have changed since delivery. If two deliveries
    // both ended in Complete, the second finds nothing to remove.
    std::erase_if(_unfinished, [&](const Order& order) { return order.TransactionId == transactionId; });
    SaveOrders();
}

std::shared_ptr<IStoreListener> StoreStandIn::NewestListener() {
    // With the expired ones gone, the last entry is the newest listener still alive.
    std::erase_if(_listeners, [](const auto& listener) { return listener.expired(); });
    return _listeners.empty() ? nullptr : _listeners.back().lock();
}

std::string StoreStandIn::ReceiptOf(const Order& order) {
    const Engine::Store store = Engine::Device::Shared().Profile.Store;
    const char* name = store == Engine::Store::Google   ? "GooglePlay"
                       : store == Engine::Store::Amazon ? "AmazonApps"
                                                        : "TestStore";
    // The receipt nests JSON as text: a reader parses the receipt, then its Payload, then the
    // "json" inside that, to reach productId. A purchaseState of 4 marks a deferred order, 0 a
    // paid one.
    const JsonValue purchase = JsonValue::Object{{"productId", order.ProductId},
                                                 {"purchaseState", order.IsDeferred ? 4 : 0},
                                                 {"purchaseToken", order.TransactionId}};
    const JsonValue payload = JsonValue::Object{{"json", purchase.ToString()}, {"signature", "unsigned"}};
    return JsonValue(JsonValue::Object{{"Store", name}, {"Payload", payload.ToString()}}).ToString();
}

void StoreStandIn::RestoreTransactions(std::function<void(bool, const std::string&)> done) {
    Record("RestoreTransactions");
    Answer([this, done, fails = Fails()] {
        // Purchases are handed over before done is called, but completed ones leave the list only
        // through a later answer.
        if (!fails) DeliverUnfinished();
        done(!fails, fails ? "The store cannot be reached" : "");
    });
}

std::string StoreStandIn::AmazonUserId() const {
    return Engine::Device::Shared().Profile.Store == Engine::Store::Amazon ? "test-user" : "";
}

void StoreStandIn::RequestCountry(std::function<void(std::optional<std::string>)> done) {
    Record("RequestCountry");
    Answer(std::bind(done, Fails() ? std::nullopt : std::optional(Country)));
}

}  // namespace Services
