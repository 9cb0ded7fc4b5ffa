#include "libs/tournament/BotNamesGenerator.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "runtime/Numbers.h"

namespace QL {

namespace {

constexpr int NameAttempts = 1000;
constexpr int32_t PlayerNumbers = 1000;

/// Nothing when all attempts gave what is used already.
template <class T, class Draw>
std::optional<T> DrawUnused(std::set<T>& used, const Draw& draw) {
    for (int attempt = 0; attempt < NameAttempts; ++attempt) {
        if (const T value = draw(); used.insert(value).second) return value;
    }
    return std::nullopt;
}

int32_t ShareOf(int32_t count, float share) {
    return Runtime::TruncateToInt32(std::ceil(share * static_cast<float>(count)));
}

}  // namespace

void BotNamesGenerator::UpdateConfig(std::shared_ptr<const BotsNamingInfo> naming,
                                     std::shared_ptr<const BotNamesInfo> names) {
    _botsNamingInfo = std::move(naming);
    _botNamesInfo = std::move(names);
}

std::vector<LeaderboardEntityName> BotNamesGenerator::GetNames(int32_t count) {
    std::vector<LeaderboardEntityName> names = GetDefaultNames(count);
    if (!_botsNamingInfo || !_botNamesInfo) {
        _log(LogType::Error, Runtime::Format("BotNamesGenerator.GetNames: {0} is null",
                                             _botsNamingInfo ? "_botNamesInfo" : "_botsNamingInfo"));
        return names;
    }
    std::vector<BotNameInfo> realistic =
        GetRandomNames(ShareOf(count, _botsNamingInfo->RealisticName), _botNamesInfo->Names);
    for (BotNameInfo& nickname :
         GetRandomNames(ShareOf(count, _botsNamingInfo->RealisticNickname), _botNamesInfo->Nicknames))
        realistic.push_back(std::move(nickname));
    _random.Shuffle(realistic);
    for (size_t i = 0; i < std::min(names.size(), realistic.size()); ++i) {
        names[i].BaseFormat = realistic[i].Name;
        names[i].Gender = realistic[i].Gender;
    }
    _random.Shuffle(names);
    return names;
}

std::vector<LeaderboardEntityName> BotNamesGenerator::GetDefaultNames(int32_t count) {
    std::vector<LeaderboardEntityName> names;
    if (!_botsNamingInfo) {
        _log(LogType::Error, "BotNamesGenerator.GetDefaultNames: _botsNamingInfo is null");
        return names;
    }
    const BotsNamingInfo& naming = *_botsNamingInfo;
    const auto drawPair = [&] {
        return std::pair{_random.Next(naming.FirstNamePartsAmount),
                         _random.Next(naming.SecondNamePartsAmount)};
    };
    const auto drawNumber = [&] { return _random.Next(PlayerNumbers); };
    std::set<std::pair<int32_t, int32_t>> usedPairs;
    std::set<int32_t> usedNumbers;
    while (std::ssize(names) < count) {
        LeaderboardEntityName& name = names.emplace_back();
        if (const auto pair = DrawUnused(usedPairs, drawPair)) {
            name.BaseFormat = "{0} {1}";
            name.NameIdPart = {Runtime::Format(naming.FirstNameLocaleIDFormat, pair->first),
                               Runtime::Format(naming.SecondNameLocaleIDFormat, pair->second)};
        } else {
            const std::optional<int32_t> number = DrawUnused(usedNumbers, drawNumber);
            name.BaseFormat = "{0}" + std::to_string(number ? *number : drawNumber());
            name.NameIdPart = {naming.PlayerNameLocaleID};
        }
    }
    _random.Shuffle(names);
    return names;
}

std::vector<BotNameInfo> BotNamesGenerator::GetRandomNames(int32_t count,
                                                           const std::vector<BotNameInfo>& list) {
    std::vector<BotNameInfo> picked;
    const auto pick = [&](std::string_view gender, int32_t wanted) {
        std::vector<BotNameInfo> names = list;
        std::erase_if(names, [&](const BotNameInfo& name) { return name.Gender != gender; });
        _random.Shuffle(names);
        picked.insert(picked.end(), names.begin(),
                      names.begin() + std::clamp<int64_t>(wanted, 0, std::ssize(names)));
    };
    const int32_t males = ShareOf(count, MaleNamesPercent);
    pick(BotNamesInfo::MaleGender, males);
    pick(BotNamesInfo::FemaleGender, count - males);
    _random.Shuffle(picked);
    return picked;
}

}  // namespace QL
