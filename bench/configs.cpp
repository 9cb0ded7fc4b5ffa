#include <benchmark/benchmark.h>
#include <libxml/parser.h>
#include <malloc.h>

#include "Limits.h"
#include "engine/xml/XmlDocument.h"
#include "ql/configs/serializer/CustomXmlParser.h"
#include "ql/configs/serializer/ValueFormats.h"
#include "runtime/Describe.h"

namespace {

/// As configs of levels and rewards are built: short values of every kind, a nested record, a list.
struct Prize {
    std::string Type;
    int32_t Count = 0;
};
struct Level {
    int32_t Difficulty = 0;
    QL::TimeDelta Time;
    float Tips = 0;
    bool IsOpen = false;
    std::string Phrase;
    std::shared_ptr<Prize> Target;
    std::vector<Prize> Prizes;
};
struct Levels {
    std::vector<Level> All;
};

DESCRIBE(Prize, "Bench.Prize") {
    type.member("Type", &Prize::Type).config("type");
    type.member("Count", &Prize::Count).config("count");
}
DESCRIBE(Level, "Bench.ConfigLevel") {
    type.member("Difficulty", &Level::Difficulty).config("difficulty");
    type.member("Time", &Level::Time).config("time", {.format = "cmplx_s"});
    type.member("Tips", &Level::Tips).config("tips");
    type.member("IsOpen", &Level::IsOpen).config("is_open");
    type.member("Phrase", &Level::Phrase).config("phrase");
    type.member("Target", &Level::Target).config("target");
    type.member("Prizes", &Level::Prizes).config("prize", {.parent = "prizes"});
}
DESCRIBE(Levels, "Bench.ConfigLevels") {
    type.member("All", &Levels::All).config("level");
}

const std::string& Document() {
    static const std::string document = [] {
        // Giving memory back to the system after each document would cost more than reading it, by chance.
        mallopt(M_TRIM_THRESHOLD, 1 << 30);
        std::string text = "<root>\n";
        for (int i = 0; i < 5000; ++i) {
            text += Runtime::Format(
                "  <level difficulty=\"{0}\" time=\"{1}s\" tips=\"1.25\" is_open=\"true\" phrase=\"All good "
                "things\">\n"
                "    <target type=\"money\" count=\"{1}\"/>\n"
                "    <prizes>\n"
                "      <prize type=\"Soft\" count=\"100\"/>\n"
                "    </prizes>\n"
                "  </level>\n",
                i, i % 90 + 10);
        }
        return text + "</root>\n";
    }();
    return document;
}

void ReadConfigOf5000Records(benchmark::State& state) {
    const QL::CustomXmlParser parser(std::make_shared<QL::ReflectionCache>());
    for (auto _ : state) {
        Levels levels;
        parser.ParseConfig(levels, Engine::XmlDocument::Parse(Document()).Root());
        if (levels.All.size() != 5000 || levels.All.back().Prizes.size() != 1) state.SkipWithError("misread");
    }
}
BENCHMARK(ReadConfigOf5000Records)->Unit(benchmark::kMillisecond);

void BareXmlParse5000Records(benchmark::State& state) {
    for (auto _ : state) {
        const std::string& text = Document();
        xmlFreeDoc(xmlReadMemory(text.data(), static_cast<int>(text.size()), nullptr, nullptr, 0));
    }
}
BENCHMARK(BareXmlParse5000Records)->Unit(benchmark::kMillisecond);

const Limit read("ReadConfigOf5000Records", 3, "BareXmlParse5000Records");

}  // namespace
