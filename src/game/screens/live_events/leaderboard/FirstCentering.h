#pragma once

namespace Rerorod {

/// Tells a list when to bring the player's row into its middle: in the third frame, when the rows have found
/// their places.
class FirstCentering {
public:
    void Begin() { _framesLeft = 2; }
    /// Asked once a frame; true only once.
    bool IsDue() { return _framesLeft >= 0 && _framesLeft-- == 0; }

private:
    int _framesLeft = -1;
};

}  // namespace Rerorod
