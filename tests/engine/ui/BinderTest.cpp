/*
 * Checks how a layout written as XML becomes scene objects, and how a view gets hold of its parts
 * by id. The component attribute picks a registered view, whose Bind asks the Binder for each part
 * before OnCreated runs. Mistakes in a layout must end in a LayoutError that names file and line.
 * The last test follows texts given by key through a change of language.
 */
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Texts.h"
#include "engine/ui/View.h"
#include "tests/support/UiTest.h"

using namespace Engine;

namespace {

class CellView : public View {
public:
    void Bind(Binder& find) override { find("name", name); }
    Ref<Label> name;
};

class ShopView : public View {
public:
    void Bind(Binder& find) override {
        find("stage", stage);
        find("buy", buy);
        // A slash steps into another part: "value" comes from the template used for "buy", and
        // "card/name" reaches the label that the card's own view binds as well.
        find("buy/value", price);
        // Brackets allow an id to appear several times, and the matches are collected in layout
        // order. Without them a repeated id is an error.
        find("tabs[]", tabs);
        find("cell", cell);
        find("card/name", cardName);
        // The value comes from the set-slots attribute of the element, here 10 in place of the
        // default 3.
        find.Setting("slots", slots);
    }
    // Records whether binding came first; in the opposite order stage would still be null here.
    void OnCreated() override { wasBound = stage != nullptr; }

    Label* stage = nullptr;
    Ref<SceneObject> buy;
    Ref<Label> price;
    std::vector<Label*> tabs;
    std::shared_ptr<const Template> cell;
    Label* cardName = nullptr;
    int slots = 3;
    bool wasBound = false;
};

// Registration is what lets a layout name the class in its component attribute; an unknown name is
// an error.
REGISTER_COMPONENT(CellView);
REGISTER_COMPONENT(ShopView);

class BinderTest : public UiTest {};

TEST_F(BinderTest, FindsTheParts) {
    SceneObject& screen = Open(R"(<screen name="ShopView" component="ShopView" set-slots="10">
        <label id="stage" text="Stage 4" style="title"/>
        <use template="fact_row" id="buy" name="Buy" value="12"/>
        <label id="tabs[]" text="One"/><label id="tabs[]" text="Two"/>
        <card id="card" component="CellView"><label id="name" text="Inner"/></card>
        <template id="cell"><row component="CellView"><label id="name" text="Cell"/></row></template>
    </screen>)");
    const ShopView& view = *screen.Get<ShopView>();
    EXPECT_TRUE(view.wasBound);
    EXPECT_EQ(view.stage->Text(), "Stage 4");
    EXPECT_EQ(view.price->Text(), "12");
    ASSERT_EQ(view.tabs.size(), 2u);
    EXPECT_EQ(view.tabs[1]->Text(), "Two");
    EXPECT_EQ(view.cardName->Text(), "Inner");
    EXPECT_EQ(view.slots, 10);

    SceneObject& first = view.cell->Copy(screen);
    SceneObject& second = view.cell->Copy(screen);
    // Each copy has a view bound to its own label, so a change to the first must not show in the
    // second.
    first.Get<CellView>()->name->SetText("Changed");
    EXPECT_EQ(second.Get<CellView>()->name->Text(), "Cell");
}

// The view on a `use` once found nothing of what stood inside that `use`.
TEST_F(BinderTest, ChildrenOfAUseBelongToItsViewToo) {
    Open(
        R"(<screen><use template="top_row" id="row" component="CellView"><label id="name" text="Inside"/></use></screen>)");
    EXPECT_EQ(Find("row").Get<CellView>()->name->Text(), "Inside");
}

struct Fault {
    const char* xml;
    const char* message;
};

class LayoutErrorTest : public UiTest, public testing::WithParamInterface<Fault> {};

TEST_P(LayoutErrorTest, NamesFileAndLine) {
    try {
        Layouts::OpenText(GetParam().xml, Root(), "Shop.xml");
        // Reaching this line means that the faulty layout was accepted, which has to fail the test
        // as well.
        ADD_FAILURE() << "no error";
    } catch (const LayoutError& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr(GetParam().message));
    }
}

// The \n characters place the fault on a known line. A missing id is reported at the element with
// the view, a wrong or repeated one at the part itself, and a missing parameter inside the
// template file that needs it. For the unclosed row only the position is checked.
INSTANTIATE_TEST_SUITE_P(
    Layout, LayoutErrorTest,
    testing::Values(
        Fault{"<screen component=\"CellView\">\n</screen>", "Shop.xml:1: there is no id \"name\""},
        Fault{"<screen component=\"CellView\">\n\n<button id=\"name\"/></screen>", "Shop.xml:3: \"name\" is no Label"},
        Fault{"<screen component=\"CellView\">\n<label id=\"name\"/>\n<label id=\"name\"/></screen>",
              "Shop.xml:3: the id \"name\" is there twice"},
        Fault{"<screen>\n<label text=\"a\" style=\"titel\"/></screen>", "Shop.xml:2: there is no style \"titel\""},
        Fault{"<screen>\n<label colour=\"gren\"/></screen>", "Shop.xml:2: colour: the theme has no colour \"gren\""},
        Fault{"<screen>\n<label txt=\"a\"/></screen>", "Shop.xml:2: nothing here has an attribute \"txt\""},
        Fault{"<screen>\n<label lines=\"two\"/></screen>", "Shop.xml:2: lines is \"two\""},
        Fault{"<screen>\n<lable/></screen>", "Shop.xml:2: there is no element <lable>"},
        Fault{"<screen>\n<use template=\"tile\"/></screen>", "templates/tile.xml:3: the parameter \"icon\" is missing"},
        Fault{"<screen>\n<use template=\"tilt\"/></screen>", "Shop.xml:2: there is no template \"tilt\""},
        Fault{"<screen component=\"Nobody\"/>", "Shop.xml:1: there is no component \"Nobody\""},
        Fault{"<screen opener=\"slode\"/>", "Shop.xml:1: there is no opener \"slode\""},
        Fault{"<screen>\n<row></screen>", "Shop.xml:2: "}));

TEST_F(BinderTest, KeysFollowTheLanguage) {
    std::string language = "en";
    // The lambda holds language by reference, so assigning "de" later changes its answers without
    // setting it again.
    Texts::SetLocaliser([&](std::string_view key, const std::vector<std::string>& arguments) {
        return language + ":" + std::string(key) + (arguments.empty() ? "" : "=" + arguments[0]);
    });
    // The @ marks a key to be translated; without it "buy" is plain text and stays the same in
    // every language.
    Open(R"(<screen><label id="a" text="@buy"/><label id="b" text="buy"/></screen>)");
    Label& a = *Find("a").Get<Label>();
    EXPECT_EQ(a.Text(), "en:buy");
    a.SetKey("cost", {"5"});
    // An inactive label must follow the language too, or it would show the old text when it is
    // switched on again.
    Find("a").SetActive(false);
    language = "de";
    Texts::LanguageChanged();
    EXPECT_EQ(a.Text(), "de:cost=5");
    EXPECT_EQ(Find("b").Get<Label>()->Text(), "buy");
    // Setting a text drops the key, so the next language change leaves it alone.
    a.SetText("plain");
    Texts::LanguageChanged();
    EXPECT_EQ(a.Text(), "plain");
    // The localiser refers to a local variable of this test and must be gone before that variable
    // is.
    Texts::SetLocaliser(nullptr);
}

}  // namespace
