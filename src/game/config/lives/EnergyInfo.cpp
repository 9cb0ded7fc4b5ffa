#include "game/config/lives/EnergyInfo.h"

#include "runtime/Describe.h"
#include "runtime/Exception.h"

namespace Rerorod {

DESCRIBE(EnergyInfo, "Rerorod.Core.Config.EnergyInfo") {
    type.config("energy");
    type.member("AllLivesPrice", &EnergyInfo::AllLivesPrice).config("restore_all_lives_price");
    type.member("MaxEnergy", &EnergyInfo::MaxEnergy).config("max_energy");
    type.member("EnergyRestoreTime", &EnergyInfo::EnergyRestoreTime)
        .config("add_energy_time", {.format = "cmplx"});
    type.member("AddEnergyAmount", &EnergyInfo::AddEnergyAmount).config("add_energy_amount");
}

DESCRIBE(EnergyPackageInfo, "Rerorod.Core.Config.EnergyPackageInfo") {
    type.config("energy_package");
    type.member("EnergyAmount", &EnergyPackageInfo::EnergyAmount).config("energy_amount");
    type.member("Price", &EnergyPackageInfo::Price)
        .config("price", {.mode = Runtime::SerializationMode::AlwaysUseDefaultValue});
    type.member("Ads", &EnergyPackageInfo::Ads).config("ads");
}

void EnergyInfo::OnAfterParsing() {
    if (EnergyRestoreTime <= QL::TimeDelta::Zero())
        throw Runtime::ArgumentException("energy: add_energy_time must be more than 0");
    if (AddEnergyAmount <= 0)
        throw Runtime::ArgumentException("energy: add_energy_amount must be more than 0");
    if (MaxEnergy <= 0) throw Runtime::ArgumentException("energy: max_energy must be more than 0");
}

}  // namespace Rerorod
