// pack CONTENT OUT VERSION: makes what the game reads of what people edit. CONTENT/app becomes OUT/app.zip,
// and each folder below CONTENT/bundles the archive OUT/bundles/<name>. OUT/cdn holds the same, laid out so
// that any static web server can serve it as the game's CDN. The same files always give the same archives.

#include <zip.h>

#include <cstdio>
#include <filesystem>
#include <map>
#include <set>

#include "engine/bundles/BundleCache.h"
#include "engine/files/Files.h"
#include "engine/graphics/Texture.h"
#include "engine/xml/XmlDocument.h"
#include "game/basics/IosClientVersion.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace {

namespace fs = std::filesystem;
namespace Files = Engine::Files;
using Runtime::Format;

using Contents = std::map<std::string, std::string>;  // bytes by path
using Bundles = std::map<std::string, Contents>;

/// Throws for a file that the game could not read.
void CheckXml(const fs::path& folder) {
    // Parsing is the whole test: the document it gives is dropped, and only a throw matters. The
    // first bad file ends the run.
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".xml") continue;
        try {
            Engine::XmlDocument::Parse(Files::ReadText(entry.path()));
        } catch (const Engine::XmlException& fault) {
            throw Runtime::FormatException(entry.path().string() + ": " + fault.Message());
        }
    }
}

// Keys are paths relative to the folder, with forward slashes. As the map sorts them, the order in
// which the disk lists files leaves no trace in an archive.
Contents ReadFolder(const fs::path& folder) {
    Contents contents;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        const std::string name = entry.path().lexically_relative(folder).generic_string();
        if (entry.is_regular_file() && name[0] != '.') contents[name] = Files::ReadBytes(entry.path());
    }
    return contents;
}

void Pack(const Contents& contents, const fs::path& target) {
    fs::create_directories(target.parent_path());
    int error = 0;
    // ZIP_TRUNCATE drops what an earlier archive of this name held; otherwise entries whose files
    // are gone would live on.
    zip_t* archive = zip_open(target.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &error);
    if (!archive) throw Runtime::IOException(Format("Cannot write {0}: error {1}", target.string(), error));
    for (const auto& [name, bytes] : contents) {
        // The final 0 leaves the bytes with the caller, and libzip reads them only in zip_close.
        // So contents must outlive that call, and the loop must bind by reference, not to a copy.
        zip_source_t* source = zip_source_buffer(archive, bytes.data(), bytes.size(), 0);
        const zip_int64_t index = zip_file_add(archive, name.c_str(), source, ZIP_FL_ENC_UTF_8);
        if (index < 0) throw Runtime::IOException(Format("Cannot add {0}: {1}", name, zip_strerror(archive)));
        const auto entry = static_cast<zip_uint64_t>(index);
        constexpr zip_uint16_t firstDay = 0x21;  // of 1980, when time begins in archives
        // Without a fixed time the entry would get the current one, and the hash that PackBundles
        // takes of the archive would change from run to run.
        zip_file_set_dostime(archive, entry, 0, firstDay, 0);
        // Pictures, sounds and videos are packed already.
        const std::set<fs::path> packed = {".png", ".jpg", ".ogg", ".mp4"};
        zip_set_file_compression(
            archive, entry, packed.contains(fs::path(name).extension()) ? ZIP_CM_STORE : ZIP_CM_DEFLATE, 9);
    }
    // The archive is written here, not in the loop, so a full disk shows only now.
    if (zip_close(archive) != 0)
        throw Runtime::IOException(Format("Cannot write {0}: {1}", target.string(), zip_strerror(archive)));
}

/// What the attributes of its templates say, each item of a list by itself.
std::set<std::string> NamesUsedBy(const Contents& bundle) {
    std::set<std::string> names;
    for (const auto& [path, text] : bundle) {
        if (!path.ends_with(".xml")) continue;
        // Scans the text instead of parsing it, so a value must stand in double quotes right after
        // the equals sign. From a="template:Widgets/Panel, Icons/Star" come "Widgets/Panel" and
        // "Icons/Star".
        for (size_t from = text.find("=\""); from != text.npos; from = text.find("=\"", from)) {
            from += 2;
            for (const auto& item : Runtime::Split(text.substr(from, text.find('"', from) - from), ",")) {
                const std::string name(Runtime::Trim(item));
                // Without a colon find gives npos, and npos + 1 wraps to 0, which keeps the whole
                // name.
                names.insert(name.substr(name.find(':') + 1));  // without "template:"
            }
        }
    }
    return names;
}

/// A bundle needs those whose files it names, and all that they need.
std::string DescribeDependencies(const Bundles& bundles) {
    // The holders are keyed by path without extension, the form in which attributes name a file.
    // Several bundles may hold the same name, and then all of them count as needed.
    std::map<std::string, std::set<std::string>> holders, needs;
    for (const auto& [bundle, contents] : bundles) {
        for (const auto& [path, bytes] : contents) holders[path.substr(0, path.rfind('.'))].insert(bundle);
    }
    for (const auto& [bundle, contents] : bundles) {
        for (const std::string& name : NamesUsedBy(contents)) {
            // A bundle's own file comes first: a name it holds itself adds no need, even if others
            // hold it too.
            if (!holders[name].contains(bundle))
                needs[bundle].insert(holders[name].begin(), holders[name].end());
        }
    }
    // The bundle in between must be the outer loop for one pass to follow whole chains. Say A
    // needs C, C needs B and B needs D: the turn of B gives D to C, then the turn of C gives B and
    // D to A. With the loops swapped, A would miss D.
    for (const auto& [between, further] : needs) {
        for (auto& [bundle, needed] : needs) {
            if (bundle != between && needed.contains(between)) needed.insert(further.begin(), further.end());
        }
    }
    std::string text = "<root>\n";
    for (auto& [bundle, needed] : needs) {
        // Bundles that need each other end up needing themselves: if A needs B and B needs A, the
        // turn of A puts B into B's own set.
        needed.erase(bundle);
        text += Format("  <bundle name=\"{0}\">", bundle);
        for (const std::string& other : needed) text += Format("<needs name=\"{0}\"/>", other);
        text += "</bundle>\n";
    }
    return text + "</root>\n";
}

// WriteIosFolders searches for exactly this text to put another version in its place, so both must
// get it from here.
std::string ListOpening(const std::string& version) {
    return Format("<root version=\"{0}\">\n", Runtime::EscapeMarkup(version));
}

void PackBundles(const fs::path& source, const fs::path& target, const std::string& version) {
    Bundles bundles;
    for (const fs::path folder : Files::ListFolders(source)) bundles[folder.filename()] = ReadFolder(folder);
    // The right side is worked out before the entry "HD" is made, so the manifest describes only
    // the bundles read from folders.
    bundles["HD"] = {{"AssetBundleManifest.xml", DescribeDependencies(bundles)}};

    std::string list = ListOpening(version);
    for (const auto& [name, contents] : bundles) {
        Pack(contents, target / name);
        // Size and hash are those of the finished archive, so it is read back from disk.
        const std::string bytes = Files::ReadBytes(target / name);
        list += Format("  <bundle name=\"{0}\" size=\"{1}\" hash=\"{2}\"/>\n", Runtime::EscapeMarkup(name),
                       bytes.size(), Engine::BundleHash(bytes));
    }
    Files::Write(target / "bundles.xml", list + "</root>\n");
}

void WritePicturePacks(const fs::path& app, const fs::path& target) {
    const std::map<std::string, std::string> packs = {{"Sales", "sales"},
                                                      {"Events/CascadeEvent", "events/cascade_event"},
                                                      {"Events/Tournament", "events/tournament"}};
    for (const auto& [shipped, remote] : packs) {
        fs::create_directories(target / remote);
        for (const fs::path picture : Files::List(app / shipped)) {
            Files::Append(target / remote / picture.filename().replace_extension(".png"),
                          Engine::Texture::Decode(Files::ReadBytes(picture))->EncodePng());
        }
    }
}

// Cuts the last part: "1.2.3" becomes "1.2". A version without a dot stays whole.
std::string ShortVersion(const std::string& version) {
    return version.substr(0, version.rfind('.'));
}

/// Apple's phones ask under a version of their own, and take only a list of bundles that names it.
void WriteIosFolders(const fs::path& out, const std::string& version) {
    const std::string claimed = Rerorod::IosClientVersion;
    const fs::path configs = out / "cdn/configs" / ShortVersion(claimed);
    fs::create_directories(configs);
    // A relative link is resolved from the folder that holds it, here configs, so OUT can be moved
    // as a whole.
    fs::create_directory_symlink(fs::path("..") / ShortVersion(version) / "ANDROID", configs / "IOS");

    const fs::path bundles = out / "cdn/bundles" / claimed / "IOS/HD";
    fs::create_directories(bundles);
    // A copy and not a link, because bundles.xml must differ from the one for the other platforms.
    fs::copy(out / "bundles", bundles);
    // Only the opening changes; the archives are the same, so their sizes and hashes still hold.
    Files::Write(bundles / "bundles.xml", Runtime::ReplaceAll(Files::ReadText(bundles / "bundles.xml"),
                                                              ListOpening(version), ListOpening(claimed)));
}

void WriteCdn(const fs::path& app, const fs::path& out, const std::string& version) {
    const fs::path configs = out / "cdn/configs" / ShortVersion(version);
    const fs::path bundles = out / "cdn/bundles" / version;
    for (const fs::path pack : Files::ListFolders(app / "Configs"))
        Pack(ReadFolder(pack), configs / "ANDROID" / (Runtime::ToLower(pack.filename().string()) + ".zip"));
    WritePicturePacks(app, configs / "ANDROID");
    fs::create_directories(bundles / "ANDROID");
    // Needs the finished OUT/bundles, so PackBundles must have run. The copy makes the folder HD
    // itself, but not its parent, hence the line before.
    fs::copy(out / "bundles", bundles / "ANDROID/HD");
    for (const char* platform : {"AMAZON", "WIN", "WSAPLAYER", "STANDALONEOSX", "UNK"}) {
        for (const fs::path& folder : {configs, bundles})
            fs::create_directory_symlink("ANDROID", folder / platform);
    }
    WriteIosFolders(out, version);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 4) {
        std::fprintf(stderr, "Usage: pack CONTENT OUT VERSION\n");
        return 2;
    }
    try {
        const fs::path content = argv[1], out = argv[2];
        // Both checks come before anything is removed, so a broken XML file leaves the last output
        // as it was.
        CheckXml(content / "app");
        CheckXml(content / "bundles");
        // A second run depends on this too: making a link or copying a file throws when the target
        // is already there.
        for (const char* made : {"bundles", "cdn"})
            fs::remove_all(out / made);  // some may be gone from the content
        Pack(ReadFolder(content / "app"), out / "app.zip");
        PackBundles(content / "bundles", out / "bundles", argv[3]);
        WriteCdn(content / "app", out, argv[3]);
        return 0;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
