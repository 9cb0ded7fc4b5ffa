#include <doctest/doctest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/device/Device.h"
#include "engine/files/Resources.h"
#include "engine/files/TemporaryFolder.h"
#include "ql/docs/DiskUtils.h"
#include "ql/docs/DocumentExceptions.h"
#include "ql/docs/DocumentFile.h"
#include "ql/docs/EncodingUtils.h"
#include "ql/docs/FileUtils.h"
#include "ql/docs/IOExceptionFilter.h"
#include "ql/docs/XmlUtils.h"
#include "runtime/Random.h"
#include "support/LogRecorder.h"
#include "support/SmallDisk.h"

using namespace QL;
namespace Files = Engine::Files;
using Engine::XmlDocument;

namespace {

/// A document of many elements that all carry the same version.
XmlDocument MakeDocument(int version) {
    XmlDocument document = XmlDocument::Create();
    Engine::XmlNode root = document.Append("root");
    for (int i = 0; i < 300; ++i) root.Append("entry").SetAttribute("version", std::to_string(version));
    return document;
}

/// The version that all entries agree on; -1 when the document did not load whole.
int VersionOf(const XmlLoadResult& result) {
    if (!result.Success()) return -1;
    int version = -1, count = 0;
    for (const Engine::XmlNode& entry : result.Document.Root().Children()) {
        const int own = std::stoi(std::string(entry.Attribute("version").value()));
        if (count++ > 0 && own != version) return -1;
        version = own;
    }
    return count == 300 ? version : -1;
}

std::string TypeOf(const XmlLoadResult& result) {
    return Runtime::Format("{0} {1}", result.Type, result.Exception ? result.Exception->TypeName() : "");
}

/// A data folder with the document "doc.xml", which knows nothing of this test's player.
struct Folder : TemporaryFolder {
    XmlLoadResult Load(bool tryToDecode = false, uint32_t crc32 = 0) const {
        return XmlUtils::LoadXmlDocumentFromDirectory("doc.xml", tryToDecode, crc32, Path);
    }
    XmlSaveResult Save(int version, bool encrypt = false, bool withBackup = true) const {
        return XmlUtils::SaveXmlDocumentToDirectory(MakeDocument(version), "doc.xml", encrypt, withBackup,
                                                    Path);
    }
    const std::string File = *this / "doc.xml";
    const std::string Backup = File + ".bac";
};

}  // namespace

TEST_CASE("whenever a saving program is killed, the old or the new document loads, whole") {
    const Folder folder;
    REQUIRE(folder.Save(0).Success());
    Runtime::Random random(5);
    for (int round = 0, last = 0; round < 100; ++round) {
        CAPTURE(round);
        const bool isEncoded = round % 2 == 0;
        const pid_t child = fork();
        if (child == 0) {
            for (int version = last + 1;; ++version) folder.Save(version, isEncoded);
        }
        const std::string before = Files::ReadText(folder.File);
        while (Files::ReadText(folder.File) == before) usleep(200);
        usleep(random.Next(0, 10'000));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        const int version = VersionOf(folder.Load(isEncoded));
        REQUIRE(version > last);
        last = version;
    }
}

TEST_CASE("a document that does not load is replaced by its backup") {
    const Folder folder;
    const LogRecorder log;
    CHECK(TypeOf(folder.Load()) == "NotFound ");
    REQUIRE(folder.Save(1).Success());
    CHECK_FALSE(Files::Exists(folder.Backup));
    REQUIRE(folder.Save(2).Success());
    REQUIRE(folder.Save(3, false, false).Success());
    CHECK(VersionOf(folder.Load()) == 3);

    const std::string whole = Files::ReadText(folder.File);
    SUBCASE("cut in half") {
        Files::Write(folder.File, whole.substr(0, whole.size() / 2));
    }
    SUBCASE("empty") {
        Files::Write(folder.File, "");
    }
    SUBCASE("missing") {
        Files::Delete(folder.File);
    }
    CHECK(VersionOf(folder.Load()) == 1);
    CHECK(Files::ReadText(folder.File) == Files::ReadText(folder.Backup));

    // What remains when both are lost is the reason why.
    Files::Write(folder.File, "<root>\n<a/>\n<b oops/></root>");
    Files::Write(folder.Backup, "");
    CHECK(TypeOf(folder.Load()) == "InvalidXml XmlException");
    Files::Delete(folder.Backup);
    const XmlLoadResult result = folder.Load();
    CHECK(TypeOf(result) == "InvalidXml MalformedXmlException");
    CHECK(result.Exception->Message().find("'<b oops/></root>'") != std::string::npos);

    XmlUtils::DeleteSavedXmlDocumentInDirectory("doc.xml", folder.Path);
    CHECK(Files::List(folder.Path).empty());
}

TEST_CASE("a file that cannot be read is not taken for a missing one") {
    const Folder folder;
    REQUIRE(symlink("/proc/self/mem", folder.File.c_str()) ==
            0);  // it is there, but its start is out of reach
    CHECK(TypeOf(folder.Load()) == "Failed FileException");
}

TEST_CASE("checksums belong to the decoded text") {
    const Folder folder;
    LogRecorder log;
    REQUIRE(folder.Save(1, true).Success());
    const uint32_t crc = HashUtils::Crc32String(MakeDocument(1).ToMarkup());
    CHECK(VersionOf(folder.Load(true, crc)) == 1);
    CHECK(log.Take().empty());

    CHECK(TypeOf(folder.Load(true, crc + 1)) == "Failed Crc32MismatchException");
    CHECK(folder.Load(true, crc + 1)
              .Exception->Message()
              .starts_with(Runtime::Format("Crc32 mismatch: expectedCrc32: {0}, actualCrc32: {1}, context: "
                                           "'{2}' content (part of) [0-100]: '<root>",
                                           crc + 1, crc, folder.File)));

    // The backup is held against the same checksum.
    REQUIRE(folder.Save(2, true).Success());
    CHECK(VersionOf(folder.Load(true, crc)) == 1);

    SUBCASE("a plain document loads although Base64 was expected, and the log tells") {
        REQUIRE(folder.Save(3).Success());
        CHECK(VersionOf(folder.Load(true)) == 3);
        const Texts lines = log.Take();
        REQUIRE(lines.size() == 1);
        CHECK(lines[0].starts_with(
            "Exception: MalformedBase64Exception: Invalid base64 string at 0 [0-50]: '<root>"));
    }
    SUBCASE("a text from elsewhere is checked in the same way") {
        const std::string text = MakeDocument(1).ToMarkup();
        CHECK(VersionOf(XmlUtils::LoadXmlDocumentFromText(text, "pack", false, crc)) == 1);
        CHECK(TypeOf(XmlUtils::LoadXmlDocumentFromText(text + " ", "pack", false, crc)) ==
              "Failed Crc32MismatchException");
    }
}

TEST_CASE("a full disk is told apart, and leaves the document as it was") {
    const Folder folder;
    REQUIRE(folder.Save(1).Success());
    IOExceptionFilter::Clear();

    // A link to a device that is always full stands for the disk.
    REQUIRE(symlink("/dev/full", (folder.File + ".tmp").c_str()) == 0);
    const XmlSaveResult full = folder.Save(2);
    const auto* exception = full.Exception.As<NotEnoughDiskSpaceException>();
    REQUIRE(exception);
    CHECK(exception->RequiredSize == static_cast<int64_t>(Files::ReadText(folder.File).size()));
    CHECK(exception->Message() ==
          "Write file at '" + folder.File +
              "' failed: Not enough space to save file (6.75 KB is required). Disk full.");
    CHECK(exception->TargetFileName == "doc.xml");
    CHECK(VersionOf(folder.Load()) == 1);

    const XmlSaveResult tooLarge = [&] {
        const SmallDisk disk(1000);
        return folder.Save(2);
    }();
    CHECK_FALSE(tooLarge.Exception.As<NotEnoughDiskSpaceException>());
    CHECK(tooLarge.Exception.As<WriteFileException>());
    CHECK(VersionOf(folder.Load()) == 1);

    const auto isAny = [](const WriteFileException&) { return true; };
    CHECK(IOExceptionFilter::FilterFirst(isAny) == full.Exception);
    CHECK_FALSE(IOExceptionFilter::FilterFirst(nullptr));
    IOExceptionFilter::Clear();
    CHECK_FALSE(IOExceptionFilter::FilterFirst(isAny));
}

TEST_CASE("documents of the program itself come from its resources") {
    Engine::Resources::Shared().Add("Configs/Good.xml", "<!-- note --><root/>");
    Engine::Resources::Shared().Add("Configs/Broken.xml", "<root>");
    CHECK(XmlUtils::LoadXmlDocumentFromAssets("Configs/Good").ToMarkup() == "<root/>");
    CHECK_FALSE(XmlUtils::LoadXmlDocumentFromAssets("Configs/Broken"));
    CHECK_FALSE(XmlUtils::LoadXmlDocumentFromAssets("Configs/None"));
}

TEST_CASE("a document without root is reported and written") {
    const Folder folder;
    LogRecorder log;
    const XmlDocument document = XmlDocument::Parse("<top><item id='5'/></top>");
    CHECK(XmlUtils::SaveXmlDocumentToDirectory(document, "a.xml", false, false, folder.Path).Success());
    CHECK(log.Take() == Texts{"Exception: MalformedXmlException: No root inside XmlDocument in a.xml"});
    CHECK(Files::ReadText(folder / "a.xml") == "<top>\n  <item id=\"5\"/>\n</top>\n");
    CHECK(XmlUtils::GetXmlPath(document.SelectFirst("top/item/@id")) == "top.item.@id=5");

    CHECK_FALSE(XmlUtils::SaveXmlDocumentToDirectory({}, "a.xml", false, false, folder.Path).Success());
    CHECK(log.Take() == Texts{"Exception: InvalidArgumentException: Argument 'xmlDoc' is null for 'a.xml'."});
    XmlUtils::SaveXmlDocumentToDirectory(XmlDocument::Create(), "a.xml", true, false, folder.Path);
    CHECK(log.Take().size() == 3);  // no root, no text, no Base64
}

TEST_CASE("a document that XML cannot carry is refused in either form, and the old one stays") {
    const Folder folder;
    const LogRecorder log;
    const XmlDocument document = MakeDocument(2);
    document.Root().SetAttribute("name", "\x01");
    for (const bool isEncoded : {false, true}) {
        REQUIRE(folder.Save(1, isEncoded).Success());
        const XmlSaveResult result =
            XmlUtils::SaveXmlDocumentToDirectory(document, "doc.xml", isEncoded, true, folder.Path);
        CHECK(result.Exception.As<MalformedXmlException>());
        CHECK(VersionOf(folder.Load(isEncoded)) == 1);
    }
}

TEST_CASE("a folder is copied with all that is wanted in it, and cleaned") {
    const Folder folder;
    Files::CreateFolder(folder / "from/inner");
    for (const char* name : {"from/.DS_Store", "from/inner/a"}) Files::Write(folder / name, "x");
    IOUtils::CopyDirectory(folder / "from", folder / "to");
    CHECK(Files::List(folder / "to").empty());
    CHECK(Files::ReadText(folder / "to/inner/a") == "x");
    CHECK(IOUtils::SplitPath("/a//b") == Texts{"", "a", "", "b"});
    IOUtils::CleanDirectory(folder / "to");
    CHECK((Files::FolderExists(folder / "to") && !Files::FolderExists(folder / "to/inner")));
}

TEST_CASE("a disk that does not answer counts as endless") {
    const LogRecorder log;
    const auto disk = std::exchange(Engine::Device::Shared().Disk, [] { return Engine::DiskSpace{30, 100}; });
    CHECK(DiskUtils::CheckAvailableSpace() == 30);
    CHECK(DiskUtils::CheckTotalSpace() == 100);
    CHECK(DiskUtils::CheckBusySpace() == 70);
    Engine::Device::Shared().Disk = []() -> Engine::DiskSpace { throw Runtime::IOException("gone"); };
    CHECK(DiskUtils::CheckAvailableSpace() == UINT64_MAX);
    Engine::Device::Shared().Disk = disk;
}
