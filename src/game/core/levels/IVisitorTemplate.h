#pragma once

namespace Rerorod {

/// Marks the component that makes a template a visitor's. The kitchen copies visitors by it; whoever only
/// loads them need not know more.
struct IVisitorTemplate {
    virtual ~IVisitorTemplate() = default;
};

}  // namespace Rerorod
