#include "engine/object/event.h"
#include "engine/scene/templates.h"
#include "tests/support/temporary_folder.h"
#include "tests/support/world_fixture.h"

#include <thread>

namespace orbrush {
namespace {

struct TestLabel : Component {
    std::string text;
    float size = 10;
    Color color;
    std::vector<int> numbers;
    static void Describe(Members& m) {
        Component::Describe(m);
        m.Add("text", &TestLabel::text);
        m.Add("size", &TestLabel::size);
        m.Add("color", &TestLabel::color);
        m.Add("numbers", &TestLabel::numbers);
    }
};

struct TestPanel : Component {
    Ref<TestLabel> title;
    std::vector<Ref<Object>> tabs;
    int closed = 0, shown = 0;
    void Close() { ++closed; }
    void Show(int tab) { shown = tab; }
    static void Describe(Members& m) {
        Component::Describe(m);
        m.Add("title", &TestPanel::title);
        m.Add("tabs", &TestPanel::tabs);
        m.Operation("Close", &TestPanel::Close);
        m.Operation("Show", &TestPanel::Show);
    }
};

struct TestButton : Component {
    Event<> click;
    Event<int> turned;
    static void Describe(Members& m) {
        Component::Describe(m);
        m.Add("click", &TestButton::click);
        m.Add("turned", &TestButton::turned);
    }
};

struct TestAlarm : Component {
    Ref<Object> bell;
    static void Describe(Members& m) { m.Add("bell", &TestAlarm::bell).Required(); }
};

const ComponentName<TestLabel> LABEL("TestLabel");
const ComponentName<TestPanel> PANEL("TestPanel");
const ComponentName<TestButton> BUTTON("TestButton");
const ComponentName<TestAlarm> ALARM("TestAlarm");

class TemplatesTest : public WorldTest {
protected:
    TemporaryFolder folder;
    Templates templates{world, folder.Path()};

    void SetUp() override {
        folder.Write("styles.xml", R"xml(<styles>
  <TestLabel name="big" size="40" color="#FF0000"/>
  <TestLabel name="title" base="big" text="styled"/>
</styles>)xml");
        folder.Write(
            "templates/kit/label.xml",
            R"xml(<template text="none" look="title"><object><TestLabel style="{look}" text="{text}"/></object></template>)xml");
        folder.Write("templates/kit/panel.xml", R"xml(<template title="">
  <object name="Panel" size="600 400">
    <TestPanel title="Title"/>
    <label name="Title" text="{title}" if="{title}"/>
    <object name="Body" anchor="stretch" inset="10 20 30 40" slot="true"/>
  </object>
</template>)xml");
    }

    std::vector<std::string>
    MistakesOfScreens() { // the panel above misses its title while nobody gives it one
        std::vector<std::string> mistakes = templates.CheckAll();
        std::erase_if(mistakes, [](const std::string& each) { return each.starts_with("templates/kit/"); });
        return mistakes;
    }
};

TEST_F(TemplatesTest, ATemplateBuildsOnOthersAndItsCopiesStandOnTheirOwn) {
    folder.Write("templates/popups/Exit.xml", R"xml(<template question="Leave {0}?">
  <panel name="Exit" title="{question}">
    <at path="Title"><TestLabel size="12"/></at>
    <TestPanel tabs="First|Second"/>
    <object name="First"><TestButton click="Close; Panel2.SetActive(false)" turned="Show"/></object>
    <object name="Second"><TestButton click="Exit.Show(3)"/></object>
    <object name="Panel2"/>
  </panel>
</template>)xml");
    Ref<Object> made = templates.Make("popups/Exit");
    ASSERT_TRUE(made) << testing::PrintToString(log.lines);
    EXPECT_TRUE(log.lines.empty()) << testing::PrintToString(log.lines);
    Ref<Object> other = templates.Make("popups/Exit");

    Ref<TestPanel> panel = made->Get<TestPanel>();
    EXPECT_EQ(made->name, "Exit");
    EXPECT_EQ(panel->title->text, "Leave {0}?");
    EXPECT_EQ(panel->title->size, 12);
    EXPECT_EQ(panel->title->color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(made->Find("Body")->LocalRect().Size(), (Vec2{560, 340}));
    ASSERT_EQ(panel->tabs.size(), 2u);
    EXPECT_EQ(panel->tabs[1]->Path(), "Exit/Body/Second");

    panel->tabs[0]->Get<TestButton>()->click();
    panel->tabs[0]->Get<TestButton>()->turned(5);
    EXPECT_EQ(panel->closed, 1);
    EXPECT_EQ(panel->shown, 5);
    EXPECT_FALSE(made->Find("Body/Panel2")->IsActive());
    panel->tabs[1]->Get<TestButton>()->click();
    EXPECT_EQ(panel->shown, 3);
    EXPECT_EQ(other->Get<TestPanel>()->closed, 0);
    EXPECT_TRUE(other->Find("Body/Panel2")->IsActive());
}

TEST_F(TemplatesTest, EveryMistakeIsToldWithFileAndLine) {
    folder.Write("templates/Wrong.xml", R"xml(<template>
  <object size="1">
    <TestLabel size="big"
               colour="#FFF"/>
    <TestLabel color="#12"/>
    <TestMissing/>
    <panell/>
    <label txet="x"/>
    <object><TestButton click="Fly"/></object>
    <object><TestPanel title="Nowhere"/></object>
    <object><TestLabel text="{unknown} {0}"/></object>
  </object>
</template>)xml");
    folder.Write("templates/Broken.xml", "<template>\n<object>\n</template>");
    folder.Write("templates/Itself.xml", "<template><use template=\"Itself\"/></template>");
    folder.Write("scenes/Menu.xml", "<scene index=\"3\">\n<object what=\"1\"/></scene>");
    const std::string all = testing::PrintToString(templates.CheckAll());
    for (std::string expected :
         {"Wrong.xml:2: \\\"1\\\" should be 2 numbers", "Wrong.xml:3: size: \\\"big\\\" is no number",
          "Wrong.xml:3: TestLabel has no \\\"colour\\\"",
          "Wrong.xml:5: color:", "Wrong.xml:6: there is no component TestMissing",
          "Wrong.xml:7: there is no element <panell>", "Wrong.xml:8: there is no attribute \\\"txet\\\"",
          "Wrong.xml:9: click: nothing here can do \\\"Fly\\\"",
          "Wrong.xml:10: title: there is no TestLabel \\\"Nowhere\\\"",
          "Wrong.xml:11: there is no parameter {unknown}", "Broken.xml:3: ", "Itself uses itself",
          "Menu.xml:2: there is no attribute"})
        EXPECT_NE(all.find(expected), all.npos) << expected << " in\n" << all;
    EXPECT_FALSE(templates.Make("Broken"));
    EXPECT_FALSE(templates.Make("Missing"));
}

TEST_F(TemplatesTest, AMistakeIsListedOnceWhereItsAuthorCanMendIt) {
    folder.Write("templates/Inner.xml", R"xml(<template size="1">
  <object>
    <TestLabel size="{size}" colour="red"/>
  </object>
</template>)xml");
    folder.Write("templates/Outer.xml", R"xml(<template>
  <use template="Inner" size="much"/>
</template>)xml");
    folder.Write("templates/Outermost.xml",
                 "<template><object><use template=\"Outer\"/><use template=\"Broken\"/></object></template>");
    folder.Write("templates/Broken.xml", "<template>\n<object>\n</template>");
    folder.Write("scenes/Menu.xml", "<scene><use template=\"Outer\"/><use template=\"Broken\"/></scene>");
    EXPECT_EQ(MistakesOfScreens(),
              (std::vector<std::string>{
                  "templates/Broken.xml:3: Start-end tags mismatch",
                  "templates/Inner.xml:3: TestLabel has no \"colour\"",
                  "templates/Outer.xml:2: size: \"much\" is no number (in templates/Inner.xml:3)"}));
    templates.Make("Outermost");
    EXPECT_TRUE(log.lines.empty()) << log.lines.front();
}

TEST_F(TemplatesTest, AReferenceThatIsNeededIsMissedWhereItShouldBeSet) {
    folder.Write("templates/Alone.xml", "<template><object>\n<TestAlarm/>\n</object></template>");
    folder.Write("templates/Part.xml",
                 "<template bell=\"\"><object>\n<TestAlarm bell=\"{bell}\"/></object></template>");
    folder.Write("templates/Good.xml", "<template><use template=\"Part\" bell=\"Part\"/></template>");
    folder.Write("templates/Bad.xml", "<template>\n\n<use template=\"Part\"/></template>");
    folder.Write("templates/Misspelt.xml", "<template><use template=\"Part\" bell=\"Bel\"/></template>");
    EXPECT_EQ(MistakesOfScreens(),
              (std::vector<std::string>{
                  "templates/Alone.xml:2: TestAlarm needs \"bell\"",
                  "templates/Bad.xml:3: TestAlarm needs \"bell\" (in templates/Part.xml:2)",
                  "templates/Misspelt.xml:1: bell: there is no Object \"Bel\" (in templates/Part.xml:2)"}));
}

TEST_F(TemplatesTest, ASavedFileIsReadAgain) {
    folder.Write("templates/A.xml", "<template><label text=\"old\"/></template>");
    EXPECT_EQ(templates.Make("A")->Get<TestLabel>()->text, "old");
    EXPECT_FALSE(templates.ForgetChanged());
    folder.Write("templates/A.xml", "<template><label text=\"new\"/></template>");
    folder.Touch("templates/A.xml", 5);
    EXPECT_TRUE(templates.ForgetChanged());
    EXPECT_EQ(templates.Make("A")->Get<TestLabel>()->text, "new");
}

TEST_F(TemplatesTest, AFileThatWasReadAheadIsReadAgainOnceItIsSaved) {
    folder.Write("templates/A.xml", "<template><label text=\"old\"/></template>");
    templates.ReadAhead();
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    folder.Write("templates/A.xml", "<template><label text=\"new\"/></template>");
    folder.Touch("templates/A.xml", 5);
    templates.Make("A"); // whichever is there
    templates.ForgetChanged();
    EXPECT_EQ(templates.Make("A")->Get<TestLabel>()->text, "new");
}

} // namespace
} // namespace orbrush
