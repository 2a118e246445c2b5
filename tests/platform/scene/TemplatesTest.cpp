/*
 * Builds node trees from XML templates and checks the result: fields filled, references resolved,
 * clicks connected and nested templates overridden. The small components at the top describe their
 * fields and operations, which is how the templates get at them by name. Two texts, "counter" and
 * "shop", feed most tests, and "shop" uses "counter" inside itself. The table of mistakes edits
 * "shop" one place at a time and reads the error message.
 */
#include "platform/scene/Templates.h"

#include <gtest/gtest.h>

#include "platform/scene/Trace.h"

namespace tumbro {
namespace {

struct Plate : Component {
  std::string text;
  int size = 24;
  static Type Describe() {
    return Described<Plate>("Plate", {Field("text", &Plate::text), Field("size", &Plate::size)});
  }
};

struct Knob : Component {
  std::vector<Action> clicked;
  static Type Describe() { return Described<Knob>("Knob", {Field("clicked", &Knob::clicked)}); }
  void Click() const {
    // Goes through a copy, so an action may change clicked without upsetting the loop.
    for (auto& action : std::vector(clicked)) action();
  }
};

struct Window : Component {
  std::string log;
  void Close() { log += "close "; }
  void Open(std::string page) { log += "open:" + page + ' '; }
  static Type Describe() {
    return Described<Window>("Window", {}, {Operation("Close", &Window::Close), Operation("Open", &Window::Open)});
  }
};

struct Prize {
  int gems = 0;
  Ref<Plate> label;
  static Type Describe() {
    return Described<Prize>("Prize", {Field("gems", &Prize::gems), Field("label", &Prize::label)});
  }
};

struct ShopWindow : Window {
  Ref<Plate> title;
  Ref<Node> panel;
  std::vector<Ref<Plate>> stars;
  // Starts with one price so that the test can tell replacing from appending: prices="10 25" must
  // give {10, 25}, not {1, 10, 25}.
  std::vector<int> prices{1};
  std::vector<Prize> prizes;
  bool ready = false;
  // Is true only if Created comes after the whole tree is built and the references are set, since
  // the title's text belongs to a child node written further down in the template. Both stars must
  // count, although one is on a hidden node.
  void Created() override { ready = title && title->text == "shop.title" && stars.size() == 2; }
  // Naming Window as the base lets a template call Window's operations on a ShopWindow, as
  // btnClose does with ShopWindow.Open.
  static Type Describe() {
    return Described<ShopWindow>(
        "ShopWindow",
        {Field("title", &ShopWindow::title), Field("panel", &ShopWindow::panel), Field("stars", &ShopWindow::stars),
         Field("prices", &ShopWindow::prices), Field("prizes", &ShopWindow::prizes)},
        {}, TypeOf<Window>());
  }
};

// The part before the colon in clicked names a child node, so this click goes to the Window on
// "icon".
const char* counter = R"xml(<Node name="counter" size="120 40">
  <Plate text="0"/>
  <Knob clicked="icon:Window.Open(counter)"/>
  <Node name="icon"><Window/><Plate text="gem" size="9"/></Node>
</Node>)xml";

const std::string shop = R"xml(<Node name="shop" size="600 400" anchorMax="1 1">
  <ShopWindow title="Panel/txtTitle" panel="Panel" stars="Panel/a Panel/b" prices="10 25">
    <prizes gems="5" label="Panel/a"/>
    <prizes gems="7" label="Panel/b"/>
  </ShopWindow>
  <Node name="Panel">
    <Node name="txtTitle"><Plate text="shop.title"/></Node>
    <Node name="a"><Plate/></Node>
    <Node name="b" active="false"><Plate enabled="false"/></Node>
    <Node name="btnClose"><Knob clicked="Window.Close ShopWindow.Open(a page)"/></Node>
    <Use template="counter" name="gems" position="0 -150">
      <Knob clicked="Window.Open(gems)"/>
      <At path="icon"><Plate text="ruby"/></At>
    </Use>
  </Node>
</Node>)xml";

struct TemplatesTest : testing::Test {
  World world;
  Templates templates;

  TemplatesTest() {
    templates.Know<Plate, Knob, Window, ShopWindow, Tracer>();
    templates.Put("counter", counter);
    templates.Put("shop", shop);
  }
};

TEST_F(TemplatesTest, BuildsFillsAndConnects) {
  Node& made = templates.Make("shop", world.Scene());
  auto& window = *made.Get<ShopWindow>();
  EXPECT_TRUE(window.ready);
  EXPECT_EQ(window.panel->name, "Panel");
  EXPECT_EQ(window.prices, (std::vector{10, 25}));
  ASSERT_EQ(window.prizes.size(), 2u);
  EXPECT_EQ(window.prizes[0].label.Get(), made.Child("Panel/a")->Get<Plate>());
  EXPECT_EQ(window.prizes[1].gems, 7);
  EXPECT_FALSE(made.Child("Panel/b")->Active());
  EXPECT_FALSE(made.Child("Panel/b")->Get<Plate>()->Enabled());

  // One attribute holds two actions, parted by a space, while the space inside the brackets
  // belongs to the argument "a page". Neither names a node, so the window is found further up the
  // tree, on the shop node.
  made.Child("Panel/btnClose")->Get<Knob>()->Click();
  EXPECT_EQ(window.log, "close open:a page ");
}

TEST_F(TemplatesTest, OverridesChangeWhatTheInnerTemplateMade) {
  Node& made = templates.Make("shop", world.Scene());
  Node& gems = *made.Child("Panel/gems");
  // The position comes from the Use element, and the size, which it leaves out, from the inner
  // template.
  EXPECT_EQ(gems.place.position, (Vec2{0, -150}));
  EXPECT_EQ(gems.place.size, (Vec2{120, 40}));
  auto& icon = *gems.Child("icon")->Get<Plate>();
  EXPECT_EQ(icon.text, "ruby");
  // The At element changes only the text; the size of 9 from the inner template stays.
  EXPECT_EQ(icon.size, 9);
  // The Knob inside the Use replaces the inner list of actions rather than adding to it. The new
  // action names no node, so it reaches the shop's window above and not the one on the child
  // "icon", whose log stays empty.
  gems.Get<Knob>()->Click();
  EXPECT_EQ(made.Get<Window>()->log, "open:gems ");
  EXPECT_EQ(gems.Child("icon")->Get<Window>()->log, "");
}

TEST_F(TemplatesTest, ATemplateMayStartFromAnother) {
  // Here the Use is the root itself, so its name, active flag and Plate apply to the top node of
  // "counter".
  templates.Put("red", R"(<Use template="counter" name="red" active="false"><Plate text="1"/></Use>)");
  Node& made = templates.Make("red", world.Scene());
  EXPECT_FALSE(made.Active());
  EXPECT_EQ(made.Get<Plate>()->text, "1");
  EXPECT_NE(made.Child("icon"), nullptr);
}

TEST_F(TemplatesTest, InitialisesBeforeAnyCallback) {
  Tracer::trace.clear();
  templates.Put("t", R"(<Node><Tracer id="a"/></Node>)");
  // The function given to Make runs once the fields are filled but before Created, so the first
  // entry already carries "b" instead of the template's "a".
  templates.Make("t", world.Scene(), [](Node& top) { top.Get<Tracer>()->id = "b"; });
  EXPECT_EQ(TakeTrace(), "b:created b:on ");
}

TEST_F(TemplatesTest, MistakesSayWhereAndWhatWouldBeRight) {
  // Each case swaps the first occurrence of from in the shop text for to. The message must then
  // contain both place, which holds the line, and says. The case with template="bad" makes a
  // template use itself, because the edited text is stored under that very name.
  struct Case {
    const char *from, *to, *place, *says;
  } cases[] = {
      {"prices=", "prises=", ":2:", "it has title, panel, stars, prices, prizes"},
      {"gems=\"5\"", "gems=\"five\"", ":3:", "takes a whole number, not \"five\""},
      {"size=\"600 400\"", "size=\"600\"", ":1:", "takes two numbers"},
      {"title=\"Panel/txtTitle\"", "title=\"Panel/txtTitel\"", ":2:", "no child \"Panel/txtTitel\""},
      {"label=\"Panel/b\"", "label=\"Panel/btnClose\"", ":4:", "no component of that type"},
      {"Window.Close", "Window.Klose", ":10:", "it has Close, Open"},
      {"Window.Close", "Panel:Window.Close", ":10:", "\"Panel\" has no component \"Window\""},
      {"<Plate/>", "<Plaid/>", ":8:", "no component is called \"Plaid\" (there are Knob"},
      {"path=\"icon\"", "path=\"icn\"", ":13:", "no child \"icn\""},
      {"template=\"counter\"", "template=\"contour\"", ":11:", "templates/contour.xml"},
      {"template=\"counter\"", "template=\"bad\"", ":11:", "uses itself"},
      {"</Node>\n</Node>", "</Node>", "bad.xml:1", "end"},
  };
  for (auto& c : cases) {
    std::string text = shop;
    text.replace(text.find(c.from), std::string_view(c.from).size(), c.to);
    try {
      templates.Put("bad", text);
      templates.Make("bad", world.Scene());
      // Reached only if neither Put nor Make threw, which means the mistake went unnoticed.
      ADD_FAILURE() << c.to;
    } catch (const BadTemplate& error) {
      EXPECT_NE(std::string(error.what()).find(c.place), std::string::npos) << error.what();
      EXPECT_NE(std::string(error.what()).find(c.says), std::string::npos) << error.what();
    }
  }
  // Every failed Make has to take away what it had built so far, or nodes would be left in the
  // scene here.
  EXPECT_TRUE(world.Scene().Children().empty());
}

}  // namespace
}  // namespace tumbro
