#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/screens/room/BaseMetaComponent.h"

namespace Rerorod {

class MetaNoAdsIcon;
class SaleIcon;
class StartStarter;
struct SaleEnded;
struct SaleShown;
struct SaleStarted;

/// The offers at the edge of the main screen: the end of ads, then the running sales in the order of their
/// slots. It has a fixed number of icons, which it hands out as sales come and go.
class SaleIconGroup : public BaseMetaComponent {
public:
    std::vector<Engine::Ref<SaleIcon>> SaleIcons;
    Engine::Ref<MetaNoAdsIcon> NoAdsIcon;

    void Init(StartStarter&) override;

private:
    void InitNewSaleIcon(const std::string& saleName);
    void ReorderActiveIcons();
    static int32_t GetSlot(const Engine::Ref<SaleIcon>& icon);

    void OnSaleStarted(const SaleStarted& event);
    void OnSaleShown(const SaleShown& event);
    void OnSaleEnded(const SaleEnded& event);
};

}  // namespace Rerorod
