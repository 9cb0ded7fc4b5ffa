#pragma once

#include <optional>
#include <tuple>

namespace Engine {

/// The values from which something was made the last time, so that it is made anew only when one has changed.
template <class... Values>
class Remembered {
public:
    /// Takes the present ones; false when they are the same as before.
    bool Update(const Values&... values) {
        if (_values && *_values == std::tie(values...)) return false;
        _values.emplace(values...);
        return true;
    }
    void Forget() { _values.reset(); }

private:
    std::optional<std::tuple<Values...>> _values;
};

}  // namespace Engine
