/*
 * Checks that TemplateLibrary turns XML texts into trees of scene objects and reports the mistakes
 * in them. Fixture supplies a World, a table of texts by name and a library that reads from this
 * table; a test fills Files first and then calls Build. The DESCRIBE blocks give the library the
 * types and members that the XML can name. Build resolves styles, used templates and paths to
 * other objects, and throws TemplateException when something does not fit or grows too large.
 */
#include <doctest/doctest.h>

#include <map>

#include "engine/math/Color.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"
#include "runtime/Text.h"

using namespace Engine;

namespace {

enum class Mood { Calm, Merry };

// The virtual destructor makes it polymorphic, so that Reward can hold a derived prize and a test
// can find out its type with dynamic_cast.
struct Prize {
    virtual ~Prize() = default;
    int32_t Count = 1;
    // The type is qualified because the member bears the same name.
    Engine::Color Color;
};
struct CoinPrize : Prize {
    std::string Currency;
};

struct Label : Component {
    std::string Value = "default";
    Engine::Color Color;
};
// The members differ in kind, so that a single Panel element tries each way of writing a value: as
// an attribute, as a list of <item> elements or as an element with attributes of its own.
struct Panel : Component {
    float Speed = 1;
    Mood Feeling = Mood::Calm;
    Ref<Label> Title;
    Ref<SceneObject> Row;
    std::vector<Ref<Label>> Labels;
    std::vector<Prize> Prizes;
    std::vector<std::string> Words;
    Runtime::OrderedMap<std::string, std::string> Names;
    std::optional<Prize> Best;
    std::shared_ptr<Prize> Reward;
};

DESCRIBE_ENUM(Mood, "Test.Templates.Mood", Calm, Merry)
DESCRIBE(Prize, "Test.Templates.Prize") {
    type.member("Count", &Prize::Count);
    type.member("Color", &Prize::Color);
}
DESCRIBE(CoinPrize, "Test.Templates.CoinPrize") {
    // Brings in the members of Prize, so that Count can be set on a CoinPrize too.
    type.base<Prize>();
    type.member("Currency", &CoinPrize::Currency);
}
// In XML the last part of this name is enough, as in <Label>.
DESCRIBE(Label, "Test.Templates.Label") {
    type.base<Component>();
    type.member("Value", &Label::Value);
    type.member("Color", &Label::Color);
}
DESCRIBE(Panel, "Test.Templates.Panel") {
    type.base<Component>();
    type.member("Speed", &Panel::Speed);
    type.member("Feeling", &Panel::Feeling);
    type.member("Title", &Panel::Title);
    type.member("Row", &Panel::Row);
    type.member("Labels", &Panel::Labels);
    type.member("Prizes", &Panel::Prizes);
    type.member("Words", &Panel::Words);
    type.member("Names", &Panel::Names);
    type.member("Best", &Panel::Best);
    type.member("Reward", &Panel::Reward);
}

struct Fixture {
    // Declared before Library, so it is created first and destroyed last.
    Engine::World World;
    std::map<std::string, std::string> Files;
    // Counts the calls of the reader, which shows whether a Build had to fetch a text again.
    int Reads = 0;
    TemplateLibrary Library{[this](const std::string& name) -> std::optional<std::string> {
        ++Reads;
        const auto file = Files.find(name);
        // An empty optional tells the library that there is no template of this name.
        return file == Files.end() ? std::nullopt : std::optional(file->second);
    }};
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "a template sets members of every kind, and references within its tree") {
    // "hot" refers to the style before it, so $hot ends as #E4572E too. $gap turns the position
    // below into "12 0".
    Library.Styles.Add(
        "<styles><color name='tomato' value='#E4572E'/><color name='hot' value='$tomato'/>"
        "<size name='gap' value='12'/></styles>",
        "styles.xml");
    Files["Row"] = "<object><Label Value='row'/></object>";
    // Paths start at the object that holds the component: "Head/Title" goes down and "." is the
    // object itself. Title stands further down in the text than the Panel that refers to it, so
    // references can be set only once the tree is there.
    Files["Windows/Shop"] = R"(
        <object layer="UI" position="$gap 0">
            <Panel Speed="2.5" Feeling="Merry" Title="Head/Title" Row="template:Row" Labels="Head/Title, ." Words="a, b"
                   Enabled="false">
                <Prizes><item Count="3"/><item Color="$hot"/></Prizes>
                <Names><item key="ru">Колесо</item><item key="en">Wheel</item></Names>
                <Best Count="9"/>
                <Reward type="CoinPrize" Count="4" Currency="gold"/>
            </Panel>
            <Label><Value> costs $$5, "$hot" </Value></Label>
            <object name="Head" active="false">
                <object name="Title"><Label/></object>
            </object>
        </object>)";

    const Ref<SceneObject> shop = Library.Build("Windows/Shop");
    CHECK(shop->Name == "Shop");
    CHECK(shop->Layer == "UI");
    CHECK(shop->Transform.AnchoredPosition == Vector2{12, 0});
    CHECK_FALSE(shop->Find("Head")->IsActive());
    const Ref<Panel> panel = shop->GetComponent<Panel>();
    const Ref<Label> title = shop->Find("Head/Title")->GetComponent<Label>();
    CHECK_FALSE(panel->IsEnabled());
    CHECK(panel->Speed == 2.5f);
    CHECK(panel->Feeling == Mood::Merry);
    CHECK(panel->Title == title);
    CHECK(title->Value == "default");
    REQUIRE(panel->Labels.size() == 2);
    CHECK(panel->Labels[0] == title);
    CHECK(panel->Labels[1] == shop->GetComponent<Label>());
    // Three things happen to the element's text: the outer spaces go, $$ becomes a single $, and
    // $hot becomes its colour.
    CHECK(panel->Labels[1]->Value == "costs $5, \"#E4572E\"");
    CHECK(panel->Words == std::vector<std::string>{"a", "b"});
    REQUIRE(panel->Prizes.size() == 2);
    CHECK(panel->Prizes[0].Count == 3);
    CHECK(panel->Prizes[1].Color == *Color::Parse("#E4572E"));
    CHECK(panel->Names.At("ru") == "Колесо");
    CHECK(panel->Best->Count == 9);
    CHECK(dynamic_cast<CoinPrize&>(*panel->Reward).Currency == "gold");

    // Row refers to a model that is in no open scene, so it is copied below shop to get an object
    // that is active.
    const Ref<SceneObject> row = panel->Row->Copy(shop);
    CHECK(row->IsActiveInHierarchy());
    CHECK(row->GetComponent<Label>()->Value == "row");
    // Of four labels, the one under the inactive Head and the one in the model are not found. The
    // shop's own and the copied row's remain.
    CHECK(World.FindComponents<Label>().size() == 2);  // models are in no open scene

    const int reads = Reads;
    // The second Build reads no text again but still makes a new tree, with a Title of its own.
    CHECK(Library.Build("Windows/Shop")->GetComponent<Panel>()->Title != title);
    CHECK(Reads == reads);
}

TEST_CASE_FIXTURE(Fixture, "a used template can be changed inside and out") {
    Files["Button"] = R"(
        <object size="100 50">
            <Panel Speed="2" Title="Text"/>
            <object name="Text"><Label Value="inner"/></object>
        </object>)";
    // Changes a use of Button: width replaces only the first number of "100 50", and the Panel
    // element alters the Panel that is there instead of adding a second one.
    Files["Wide"] = R"(<use template="Button" width="200"><Panel Speed="3"/></use>)";
    // "at" points into the used template, so those elements change what exists at Text. The plain
    // Label finds none on the root and is added there.
    Files["Window"] = R"(
        <object>
            <use template="Wide" name="Play">
                <Label at="Text" Value="Play"/>
                <object at="Text" active="false"><object name="Badge"/></object>
                <Label/>
            </use>
            <use template="Wide" name="Stop"/>
        </object>)";

    const Ref<SceneObject> window = Library.Build("Window");
    const Ref<SceneObject> play = window->Find("Play"), stop = window->Find("Stop");
    CHECK(play->Transform.SizeDelta == Vector2{200, 50});
    CHECK(play->GetComponents<Panel>().size() == 1);
    CHECK(play->GetComponent<Panel>()->Speed == 3);
    CHECK(play->GetComponent<Panel>()->Title == play->Find("Text")->GetComponent<Label>());
    CHECK(play->GetComponent<Panel>()->Title->Value == "Play");
    CHECK(play->GetComponent<Label>()->Value == "default");
    CHECK_FALSE(play->Find("Text")->IsActive());
    CHECK(play->Find("Text/Badge"));
    // Stop uses the same template, so the changes made for Play must not show in it.
    CHECK(stop->Find("Text")->GetComponent<Label>()->Value == "inner");
    CHECK(stop->Find("Text")->ChildCount() == 0);
}

TEST_CASE_FIXTURE(Fixture, "whatever is wrong is told with file, line and what was expected") {
    // The Label stands on the third line of its own file. The message has to point there even when
    // Build began with a template that uses this one.
    Files["Inner"] = "<object>\n\n<Label Valu='x'/></object>";
    Files["Circle"] = "<object><use template='Circle'/></object>";
    const struct {
        const char* Text;
        // Part of the message is enough to match, so an entry may leave out the place or the end.
        const char* Message;
    } cases[] = {
        {"<object>\n<a></object>", "Bad.xml:2: Opening and ending tag mismatch"},
        {"<Panel/>", "Bad.xml:1: expected <object>, <use> or a component, not <Panel>"},
        {"<object>\n<Panal/></object>", "Bad.xml:2: There is no Component 'Panal'; did you mean 'Panel'?"},
        {"<object>\n<Label Colour='#FFF'/></object>",
         "Bad.xml:2: Label has no member 'Colour'; did you mean 'Color'?"},
        {"<object><Label Color='red'/></object>", "Bad.xml:1: 'red' is no Color"},
        {"<object><Label Color='$red'/></object>", "Bad.xml:1: There is no style 'red'"},
        {"<object><Panel Feeling='Sad'/></object>", "'Sad' is no Mood: expected Calm, Merry"},
        {"<object><Panel Best='1'/></object>", "Best has members: write it as an element"},
        {"<object><Panel><Speed Value='1'/></Panel></object>", "Speed is a single value"},
        {"<object><Panel><Words><word/></Words></Panel></object>", "Words holds <item>, not 'word'"},
        {"<object><Panel Title='Head'/></object>", "There is no object 'Head', seen from 'Bad'"},
        {"<object><Panel Row='..'/></object>", "There is no object '..'"},
        {"<object><Panel Title='.'/></object>", "The object '.' has no component for a Ref<"},
        {"<object><Panel Speed='Infinity'/></object>", "'Infinity' is not within 100000 of 0"},
        {"<object><Panel><Best Count='2147483647'/></Panel></object>", "is not within"},
        {"<object size='1e30 1'/>", "expected width and height"},
        {"<object width='NaN'/>", "expected a number"},
        {"<object postion='1 2'/>", "<object> has no 'postion'; did you mean 'position'?"},
        {"<object active='no'/>", "active is 'true' or 'false'"},
        {"<object><use template='Nowhere'/></object>", "Bad.xml:1: There is no template 'Nowhere'"},
        {"<object>\n<use template='Inner'/></object>", "Inner.xml:3: Label has no member 'Valu'"},
        {"<object><use template='Circle'/></object>", "Circle.xml:1: The template 'Circle' contains itself"},
    };
    for (const auto& test : cases) {
        CAPTURE(test.Text);
        Files["Bad"] = test.Text;
        // Each case gets a new library, because the text of "Bad" changes and a library keeps what
        // it has read.
        TemplateLibrary library([this](const std::string& name) -> std::optional<std::string> {
            return Files.contains(name) ? std::optional(Files[name]) : std::nullopt;
        });
        // Stays empty if Build does not throw. The search below then finds nothing, so a missing
        // exception fails the case as well.
        std::string message;
        try {
            library.Build("Bad");
        } catch (const TemplateException& e) {
            message = e.Message();
        }
        CHECK_MESSAGE(message.find(test.Message) != std::string::npos, message);
    }
    // Styles are checked when they are added, before a template uses them.
    CHECK_THROWS_WITH_AS(Library.Styles.Add("<styles>\n<color name='a' value='red'/></styles>", "look.xml"),
                         "look.xml:2: 'red' is no colour", TemplateException);
}

TEST_CASE_FIXTURE(Fixture, "placement attributes put the rectangle where they say") {
    const struct {
        // Margins go left, bottom, right, top: '1 2 3 4' at the bottom right gives x = 1000 - 100
        // - 3 = 897 and y = 2. Stretched both ways, '10 20 30 40' leaves 1000 - 10 - 30 = 960 by
        // 500 - 20 - 40 = 440.
        const char* Attributes;
        // The anchor also says which point of the rectangle is tied to it: '0.25 0.5' puts x at
        // 250 - 0.25 * 100 = 225. A pivot of its own does not move the rectangle, as the two plain
        // 'top left' cases show.
        Rect Place;  // in a parent of 1000 x 500, from its lower left corner
    } cases[] = {
        {"size='100 50'", {450, 225, 100, 50}},
        {"size='100 50' anchor='top left'", {0, 450, 100, 50}},
        {"size='100 50' anchor='top left' pivot='1 0'", {0, 450, 100, 50}},
        {"position='5 -10' anchor='top' size='100 50'", {455, 440, 100, 50}},
        {"size='100 50' anchor='bottom right' margin='1 2 3 4'", {897, 2, 100, 50}},
        {"size='100 50' anchor='0.25 0.5'", {225, 225, 100, 50}},
        {"stretch='both'", {0, 0, 1000, 500}},
        {"stretch='both' margin='10 20 30 40' pivot='left'", {10, 20, 960, 440}},
        {"stretch='horizontal' anchor='top' height='50' margin='10'", {10, 440, 980, 50}},
        {"stretch='0 0 0.5 1' position='7 0'", {7, 0, 500, 500}},
    };
    for (const auto& test : cases) {
        CAPTURE(test.Attributes);
        // With the pivot at 0 0 the parent's origin is its lower left corner, from which the
        // expected places are measured.
        Files["Placed"] = "<object size='1000 500' pivot='0 0'><object name='Child' " +
                          std::string(test.Attributes) + "/></object>";
        TemplateLibrary library([this](const std::string&) { return Files["Placed"]; });
        const Transform& child = library.Build("Placed")->Find("Child")->Transform;
        // The local position is that of the pivot, and GetRect lies around it. In the first case
        // (500, 250) plus (-50, -25) gives the corner (450, 225).
        const Vector2 corner = Vector2(child.GetLocalPosition()) + child.GetRect().Min();
        CHECK(corner == test.Place.Min());
        CHECK(child.GetSize() == test.Place.Size());
    }

    // A stretched width follows from the parent and the margin, so one given directly would
    // contradict it.
    Files["Wrong"] = "<object stretch='both' width='5'/>";
    CHECK_THROWS_WITH_AS(Library.Build("Wrong"),
                         "Wrong.xml:1: width=\"5\": A stretched side takes its length from the margin",
                         TemplateException);
}

TEST_CASE_FIXTURE(Fixture, "small templates cannot stand for a tree without bounds") {
    const auto repeat = [](const std::string& text, int times) {
        std::string all;
        while (times-- > 0) all += text;
        return all;
    };
    // Each case grows in another way. Deep adds 31 levels with each file, and Chain needs many
    // separate templates. Wide multiplies by 10 in each of 9 files, up to 10^9 objects. Wordy
    // comes to only about 11000 objects but repeats 45000 characters of text 1 + 10 + 100 + 1000 =
    // 1111 times.
    const struct {
        std::string Name;
        int Count;
        std::string Content;  // of each but the last; NEXT is the next one
        const char* Fault;
    } cases[] = {
        {"Deep", 9, repeat("<object>", 30) + "<use template='NEXT'/>" + repeat("</object>", 30),
         "nested too deeply"},
        {"Chain", 100, "<Panel Row='template:NEXT'/>", "Too many templates"},
        {"Wide", 9, repeat("<use template='NEXT'/>", 10), "too large"},
        {"Wordy", 4, repeat("<use template='NEXT'/>", 10) + "<Label Value='" + repeat("word ", 9000) + "'/>",
         "too large"},
    };
    for (const auto& [name, count, content, fault] : cases) {
        // Numbers the files so that each refers to the next: Deep0 uses Deep1, and so on.
        for (int i = 0; i < count; ++i) {
            Files[name + std::to_string(i)] =
                "<object>" + Runtime::ReplaceAll(content, "NEXT", name + std::to_string(i + 1)) + "</object>";
        }
        // The last file is empty, so the series has an end and no circle; it is a limit on size
        // that has to stop Build.
        Files[name + std::to_string(count)] = "<object/>";
        CHECK_THROWS_WITH_AS(Library.Build(name + "0"), doctest::Contains(fault), TemplateException);
        // The last file with content uses only the empty one and must build, in the same library
        // that has just refused the whole series.
        CHECK(Library.Build(name + std::to_string(count - 1)));
    }
}
