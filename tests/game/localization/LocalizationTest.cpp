#include <doctest/doctest.h>

#include "engine/device/Device.h"
#include "engine/ui/Text.h"
#include "game/core/localization/LocaleText.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/localization/LocaleTextWithArguments.h"
#include "game/core/localization/LocaleUtils.h"
#include "game/core/localization/LocalizationSystem.h"
#include "game/core/localization/LocalizedTimeDeltaText.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "ql/core/EventManager.h"
#include "support/LogRecorder.h"

using namespace Rerorod;
using enum Engine::SystemLanguage;

namespace {

/// The system with texts of its own; it collects what the system reports.
struct Locale {
    explicit Locale(LocalizationSystem::Translations translations) {
        System.Initialize({
            .LogCallback =
                [this](QL::LogType level, std::string_view text) {
                    Reports.push_back(Runtime::Format("{0}: {1}", level, text));
                },
            .LogExceptionCallback =
                [this](const auto& exception) {
                    Reports.push_back(exception->TypeName() + ": " + exception->Message());
                },
            .AbTestOverrideLocaleIdFunc =
                [](const std::string& id) {
                    return id == "Old" ? std::optional<std::string>("New") : std::nullopt;
                },
        });
        System.UpdateLocaleTranslations(std::move(translations));
        Reports.clear();
    }

    const LogRecorder Log;
    Engine::World World;
    LocalizationSystem& System = LocalizationSystem::Instance();
    Texts Reports;
};

}  // namespace

TEST_CASE("texts are found by their ids, and what is missing is reported") {
    Locale locale({{"A", "Hello {0}"}, {"Wrong", "{1}"}, {"Empty", ""}, {"New", "test"}});
    const LocalizationSystem& system = locale.System;
    CHECK(system.Translate("A") == "Hello {0}");
    CHECK(system.TranslateFormat("A", 5) == "Hello 5");
    CHECK(system.Translate("Old") == "test");
    CHECK_FALSE(system.CanTranslate("Old"));
    CHECK(system.TranslateWithFallback({"X", "A", "New"}) == "Hello {0}");
    CHECK(locale.Reports.empty());

    const struct {
        std::string Id;
        const char* Report;
    } cases[] = {
        {"X", "Warning: Can't translate X"},
        {"Empty", "Warning: Can't translate Empty"},
        {"", "Warning: LocalizationSystem.Translate: stringId is null or empty"},
        {"Wrong", "Error: LocalizationSystem.TranslateFormat(Wrong) Format error: "},
    };
    for (const auto& [id, report] : cases) {
        CAPTURE(id);
        CHECK(system.TranslateFormat(id, 5) == "---");
        REQUIRE(locale.Reports.size() == 1);
        CHECK(std::exchange(locale.Reports, {})[0].starts_with(report));
    }

    locale.System.UpdateLocaleTranslations({});
    CHECK(locale.Reports.back() ==
          "LocalizationTranslationsUpdateException: LocalizationSystem.UpdateTranslation failed");
    CHECK(system.Translate("A") == "---");
}

TEST_CASE("a language that the game does not speak becomes English") {
    Locale locale({});
    Engine::Device::Shared().Profile.Language = German;
    for (const auto language : {Unknown, German, ChineseSimplified, English}) {
        locale.System.SetCurrentLocale(language);
        CHECK(locale.System.CurrentLocaleString() == "English");
    }
    Engine::Device::Shared() = Engine::Device();
    CHECK(LocaleUtils::SystemLanguageToLocaleCode(English) == "en");
    CHECK(LocaleUtils::SystemLanguageToLocaleCode(German) == "en");
    CHECK(LocaleUtils::IsAsianLanguage(ChineseSimplified));
}

TEST_CASE("times show their largest units") {
    Locale locale({{"UI.Time.Months", "{0}mo"},
                   {"UI.Time.Weeks", "{0}w"},
                   {"UI.Time.Days", "{0}d"},
                   {"UI.Time.Hours", "{0}h"},
                   {"UI.Time.Minutes", "{0}m"},
                   {"UI.Time.Seconds", "{0}s"}});
    using enum TimePrecision;
    const struct {
        const char* Time;
        const char *Default, *ToMinutes, *DaysAtMost, *Offer;
    } cases[] = {
        {"3d 4h 5m", "3d 4h", "3d 4h", "3d 4h", "3d 4h"},
        {"1h 30s", "1h", "1h", "1h", "1h 30s"},
        {"45s", "45s", "45s", "45s", "45s"},
        {"2m 30s", "2m 30s", "2m", "2m 30s", "2m 30s"},
        {"40d 2h", "1mo 1w", "1mo 1w", "40d 2h", "40d 2h"},
        {"2d 5m", "2d", "2d", "2d", "2d 5m"},
        {"2d", "2d", "2d", "2d", "2d 0s"},
        {"0.5s", "0s", "0s", "0s", "0s"},
        {"0s", "0s", "0s", "0s", "0s"},
    };
    for (const auto& [text, byDefault, toMinutes, daysAtMost, offer] : cases) {
        CAPTURE(text);
        QL::TimeDelta time;
        REQUIRE(QL::TimeDelta::TryParse(text, time));
        CHECK(TimeDeltaExtensions::GetTimeString(time) == byDefault);
        CHECK(TimeDeltaExtensions::GetTimeString(time, 2, Minutes) == toMinutes);
        CHECK(TimeDeltaExtensions::GetTimeString(time, 2, Seconds, Days) == daysAtMost);
        CHECK(TimeDeltaExtensions::GetOfferTimeString(time) == offer);
    }
    const auto past = QL::TimeDelta::FromSec(-90);
    CHECK(TimeDeltaExtensions::GetTimeString(past) == "0s");
    CHECK(TimeDeltaExtensions::GetOfferTimeString(past) == "-30s");
    CHECK(TimeDeltaExtensions::GetTimeString(QL::TimeDelta::FromSec(90), 1) == "1m");
    const std::vector<std::string> allSeconds(6, "UI.Time.Seconds");
    CHECK(TimeDeltaExtensions::GetTimeString(QL::TimeDelta::FromSec(90), 2, Seconds, Month, allSeconds) ==
          "1s 30s");
    const std::vector<std::string> downToMinutes(5, "UI.Time.Minutes");
    CHECK(TimeDeltaExtensions::GetTimeString({}, 2, Minutes, Month, downToMinutes) == "0m");
}

TEST_CASE("texts on screens follow the language") {
    Locale locale({{"A", "Hello"}, {"B", "{0} of {1}"}, {"UI.Time.Hours", "{0}h"}});
    const auto add = [](auto component) {
        const auto object = Engine::SceneObject::Create("Text");
        object->AddComponent<Engine::Text>()->Value = "as drawn";
        return object->AddComponent<decltype(component)>();
    };
    struct Fixed : LocaleText {
        Fixed() { Id = "A"; }
    };
    const auto fixed = add(Fixed());
    const auto dynamic = add(LocaleTextDynamic());
    const auto filled = add(LocaleTextWithArguments());
    const auto time = add(LocalizedTimeDeltaText());
    filled->Id = "B";
    const auto shown = [](const auto& text) {
        return text->Owner().template GetComponent<Engine::Text>()->Value;
    };

    locale.World.Step();
    CHECK(shown(fixed) == "Hello");
    CHECK(fixed->Owner().GetComponent<Engine::Text>()->LineSpacing == -48);
    CHECK(shown(dynamic) == "///");
    CHECK(shown(filled) == "///");
    CHECK(shown(time) == "as drawn");

    dynamic->SetTextFormat("B", 3, "5");
    filled->SetLocalizationArguments(1, 2);
    time->SetTimeDelta(QL::TimeDelta::FromHours(2));
    CHECK(shown(dynamic) == "3 of 5");
    CHECK(shown(filled) == "1 of 2");
    CHECK(shown(time) == "2h");
    CHECK(time->Owner().GetComponent<Engine::Text>()->LineSpacing == 0);

    locale.System.UpdateLocaleTranslations({{"A", "Hi"}, {"B", "{0}/{1}"}});
    QL::EventManager::Fire(SettingsLanguageChanged{});
    CHECK(shown(fixed) == "Hi");
    CHECK(shown(dynamic) == "3/5");
    dynamic->SetText("A");
    CHECK(shown(dynamic) == "Hi");
    dynamic->SetTextColor({1, 0, 0, 1});
    CHECK(dynamic->Owner().GetComponent<Engine::Text>()->Color == Engine::Color{1, 0, 0, 1});
    dynamic->SetTextRaw("{0}");
    CHECK(shown(dynamic) == "{0}");
    dynamic->Deinit();
    dynamic->UpdateText();
    CHECK(shown(dynamic) == "///");
}
