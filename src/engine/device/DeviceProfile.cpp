/*
 * Turns the command line into a DeviceProfile. FindOptions collects the values of one option,
 * FindOption keeps the last, and FromCommandLine applies them in an order that matters: the
 * platform sets a store and a screen, which --store and --screen may then replace. Names are
 * looked up in two tables by Choose, and a value that does not fit ends in Refuse, which throws.
 * Unknown arguments are ignored here but stay in Arguments.
 */
#include "engine/device/DeviceProfile.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <optional>

#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Engine {

DESCRIBE_ENUM(Platform, "Engine.Platform", Android, Ios, Windows, WindowsStore, MacOs, Linux, Web)
DESCRIBE_ENUM(Store, "Engine.Store", None, Google, Amazon, Apple, RuStore)

namespace {

struct PlatformChoice {
    std::string_view Name;
    // The member bears the name of its type, so the type has to be qualified.
    Engine::Platform Platform;
    /// Where such devices usually get their games.
    Engine::Store Store;
};

// Several names may lead to one platform: "android" and "amazon" differ only in their store,
// "desktop" and "windows" not at all.
constexpr PlatformChoice Platforms[] = {
    {"android", Platform::Android, Store::Google}, {"amazon", Platform::Android, Store::Amazon},
    {"ios", Platform::Ios, Store::Apple},          {"desktop", Platform::Windows, Store::None},
    {"windows", Platform::Windows, Store::None},   {"windowsstore", Platform::WindowsStore, Store::None},
    {"macos", Platform::MacOs, Store::None},       {"linux", Platform::Linux, Store::None},
    {"web", Platform::Web, Store::None},
};

struct StoreChoice {
    std::string_view Name;
    Engine::Store Store;
};

// No platform brings RuStore with it, so --store is the only option that selects it.
constexpr StoreChoice Stores[] = {{"google", Store::Google},
                                  {"amazon", Store::Amazon},
                                  {"apple", Store::Apple},
                                  {"rustore", Store::RuStore},
                                  {"none", Store::None}};

// Builds messages such as "--screen: 'big' is not a size such as 1080x2340". Being noreturn, it
// lets Choose end without a return value.
[[noreturn]] void Refuse(std::string_view option, const std::string& value, const std::string& expected) {
    throw Runtime::ArgumentException(Runtime::Format("{0}: '{1}' is not {2}", option, value, expected));
}

// Ignores case and returns a reference into the table, which must therefore outlive the result;
// both tables here are constants of the file. The names passed over are gathered for the message.
template <class Choice, size_t Count>
const Choice& Choose(std::string_view option, const std::string& value, const Choice (&choices)[Count]) {
    std::vector<std::string> names;
    for (const Choice& choice : choices) {
        if (Runtime::EqualsIgnoreCase(choice.Name, value)) return choice;
        names.emplace_back(choice.Name);
    }
    Refuse(option, value, "one of " + Runtime::Join(", ", names));
}

SystemLanguage UserLanguage() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* locale = std::getenv(variable);
        // The first variable that is not empty decides, even if its language is unknown: LC_ALL=C
        // gives English although LANG may say de_DE.
        if (locale && *locale) {
            const SystemLanguage language = ParseLanguage(locale);
            return language == SystemLanguage::Unknown ? SystemLanguage::English : language;
        }
    }
    return SystemLanguage::English;
}

}  // namespace

std::optional<std::string> FindOption(const std::vector<std::string>& arguments, std::string_view name) {
    const std::vector<std::string> values = FindOptions(arguments, name);
    return values.empty() ? std::nullopt : std::optional(values.back());
}

std::vector<std::string> FindOptions(const std::vector<std::string>& arguments, std::string_view name) {
    std::vector<std::string> values;
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string& argument = arguments[i];
        if (!argument.starts_with(name)) continue;
        // "--store=apple" yields "apple". A longer argument without the equals sign, such as
        // "--storefront", is another option and is skipped below.
        if (argument.size() > name.size() && argument[name.size()] == '=')
            values.push_back(argument.substr(name.size() + 1));
        if (argument.size() > name.size()) continue;
        // The name stands last, so no value can follow it.
        if (i + 1 == arguments.size()) Refuse(name, "", "a value");
        // Moving the index past the value keeps it from being read as an option itself.
        values.push_back(arguments[++i]);
    }
    return values;
}

void Screen::Resize(int width, int height) {
    Width = width;
    Height = height;
    // Whatever was set aside for notches is lost here, so a smaller area has to be set after
    // resizing.
    SafeArea = {0, 0, static_cast<float>(width), static_cast<float>(height)};
}

DeviceProfile DeviceProfile::FromCommandLine(const std::vector<std::string>& arguments) {
    DeviceProfile profile;
    profile.Arguments = arguments;
    if (const auto name = FindOption(arguments, "--platform")) {
        const PlatformChoice& choice = Choose("--platform", *name, Platforms);
        profile.Platform = choice.Platform;
        profile.Store = choice.Store;
    }
    // Comes after the platform, so "--platform=amazon --store=google" ends with Google.
    if (const auto name = FindOption(arguments, "--store"))
        profile.Store = Choose("--store", *name, Stores).Store;
    // A bare switch that must match exactly; "--qa=1" does not count.
    profile.IsProduction = std::find(arguments.begin(), arguments.end(), "--qa") == arguments.end();

    const auto language = FindOption(arguments, "--language");
    profile.Language = language ? ParseLanguage(*language) : UserLanguage();
    // Only a language that was asked for can be refused; UserLanguage never returns Unknown.
    if (language && profile.Language == SystemLanguage::Unknown) {
        Refuse("--language", *language, "a language such as ru or Russian");
    }

    // Needs the platform chosen above. A later --screen replaces the size but leaves these 96 dots
    // per inch.
    if (!profile.IsMobile()) {
        profile.Screen.Resize(1920, 1080);
        profile.Screen.Dpi = 96;
    }
    if (const auto size = FindOption(arguments, "--screen")) {
        int width = 0;
        int height = 0;
        char rest = 0;
        // Five characters at most keep each number within an int. The extra %c catches a tail:
        // "1080x2340" fills two fields and passes, "1080x2340p" fills three and is refused.
        if (std::sscanf(size->c_str(), "%5dx%5d%c", &width, &height, &rest) != 2 || width <= 0 ||
            height <= 0) {
            Refuse("--screen", *size, "a size such as 1080x2340");
        }
        profile.Screen.Resize(width, height);
    }
    // An empty text makes the Device's constructor choose the user's folder.
    profile.DataFolder = FindOption(arguments, "--data").value_or("");
    return profile;
}

bool DeviceProfile::IsMobile() const {
    // Before "::" only types and namespaces are looked up, so Platform is the enumeration there
    // and the member elsewhere.
    return Platform == Platform::Android || Platform == Platform::Ios;
}

// Linux and Web are neither mobile nor desktop, so this is not the opposite of IsMobile.
bool DeviceProfile::IsDesktop() const {
    return Platform == Platform::Windows || Platform == Platform::WindowsStore || Platform == Platform::MacOs;
}

}  // namespace Engine
