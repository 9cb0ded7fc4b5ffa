#pragma once

#include <cstdint>

namespace Runtime {
class DateTime;
class TimeSpan;
}  // namespace Runtime

namespace Rerorod {

/// The base of every record that a state controller keeps in a save file. As itself it stands for "nothing to
/// save". A record tells the version of its form; old files are migrated by it before they are read.
class BaseState {
public:
    virtual ~BaseState() = default;

    virtual bool ShouldSerialize() const;

    /// The version that the file had. Records whose form has changed override it with their present one.
    virtual int32_t CfgVer() const { return _cfgVer; }
    void SetCfgVer(int32_t version) { _cfgVer = version; }

    /// Just before the record is written: the moment to bring derived members up to date.
    virtual void PreSave() {}
    /// After all controllers have their records.
    virtual void PostLoad() {}

    /// Puts all moments that the record holds, however deep, so much earlier.
    void MoveTimesBack(Runtime::TimeSpan by);
    /// One that is not set stays so.
    static void MoveBack(Runtime::DateTime& time, Runtime::TimeSpan by);

private:
    int32_t _cfgVer = 0;
};

}  // namespace Rerorod
