#pragma once

#include "ql/configs/loader/IConfig.h"

namespace Rerorod {

/// The base of every class that holds a whole config document. The class describes its members with their
/// names in the document; what derives from them belongs into its own public OnAfterParsing().
class BaseConfig : public QL::IConfig {
public:
    bool Load(const Engine::XmlNode& root) override;
};

}  // namespace Rerorod
