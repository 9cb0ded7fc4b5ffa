/*
 * Binds the members of two metadata classes to the attribute and element names they have in XML,
 * so that the serializer and the parser work from one description. The names given here are the
 * document format: changing one makes existing documents lose that value when read.
 */
#include "ql/configs/serializer/Metadata.h"

#include "ql/core/VersionInfo.h"
#include "runtime/Describe.h"

namespace QL {

DESCRIBE(ConfigMetadata, "QL.Core.Utils.ConfigMetadata") {
    type.config("config");
    type.member("Name", &ConfigMetadata::Name).config("name");
    type.member("PackName", &ConfigMetadata::PackName).config("pack_name");
}

DESCRIBE(GameMetadata, "QL.Core.Utils.GameMetadata") {
    type.config("root");
    type.member("ClientVerMajor", &GameMetadata::ClientVerMajor).config("client_ver_major");
    type.member("ClientVerMinor", &GameMetadata::ClientVerMinor).config("client_ver_minor");
    type.member("ClientVerRevision", &GameMetadata::ClientVerRevision).config("client_ver_revision");
    type.member("BranchName", &GameMetadata::BranchName).config("branch_name");
    type.member("SerializerContext", &GameMetadata::SerializerContext).config("serializer_context");
    type.member("BaseConfigSchemaName", &GameMetadata::BaseConfigSchemaName).config("base_schema_name");
    // Each of the three lists has its items in an enclosing element of its own, so their names
    // cannot mix with those of other members.
    type.member("EncodedSchemas", &GameMetadata::EncodedSchemas).config("schema", {.parent = "schemas"});
    type.member("Configs", &GameMetadata::Configs).config("config", {.parent = "configs"});
    type.member("EmbeddedConfigs", &GameMetadata::EmbeddedConfigs)
        .config("embedded_config", {.parent = "embedded_configs"});
}

std::string GameMetadata::ClientShortVerString() const {
    // The metadata holds three version numbers, so the fourth is passed as 0.
    return VersionInfo(ClientVerMajor, ClientVerMinor, ClientVerRevision, 0).ClientShortVerString();
}

}  // namespace QL
