/*
 * Plays text scripts against a small app, headless and without drawing, and checks what the app
 * then shows and what is said of a script that fails. Launch builds the scene whose names the
 * scripts use, and the touch handlers report through one text, the counter. The fixture starts the
 * runner before a test's body, and what one script leaves behind in the app is there for the next
 * script of the same test.
 */
#include "engine/run/Session.h"

#include "engine/run/App.h"
#include "engine/run/Runner.h"
#include "engine/run/Stage.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextField.h"

namespace {

// A counter, a name to type, and a list longer than its view.
class SmallApp : public App {
public:
    bool Launch() override {
        auto scene = Make<Scene>();
        scene->AddChild(counter = MakeText("0 taps", {300, 600}), 0, "Text_count");

        auto button = MakeWidget<Button>({300, 500}, {200, 80});
        button->AddChild(MakeText("Tap me", {100, 40}));
        button->SetTouchHandler([this](Widget*, TouchPhase phase) {
            if (phase == TouchPhase::Ended) counter->SetString(std::to_string(++taps) + " taps");
        });
        scene->AddChild(button, 0, "Button_tap");

        auto field = MakeWidget<TextField>({300, 300}, {300, 60});
        field->SetPlaceholder("Your name", kWhite);
        scene->AddChild(field, 0, "TextField_name");

        auto list = MakeWidget<ListView>({800, 300}, {300, 200});
        scene->AddChild(list, 0, "ListView_dishes");
        // Twelve items of 80 make 960 in a view of 200, so the last ones start out of sight and a
        // script has to scroll to reach them.
        for (int i = 1; i <= 12; ++i) {
            auto item = MakeWidget<Button>({}, {300, 80});
            item->SetName("Item" + std::to_string(i));
            item->SetTouchHandler([this, i](Widget*, TouchPhase phase) {
                if (phase == TouchPhase::Ended) counter->SetString("dish " + std::to_string(i));
            });
            list->Push(item);
        }

        // The lid has the button's centre, is larger and has a higher order, so once shown it
        // covers the button wholly. It starts hidden to leave the other taps alone.
        auto lid = MakeWidget<Panel>({300, 500}, {400, 100});
        lid->Hide();
        scene->AddChild(lid, 1, "Panel_lid");
        Stage::Get().Show(scene);
        return true;
    }
    void EnterBackground() override { ++times_away; }
    void EnterForeground() override {}
    void SizeChanged(int width, int) override { counter->SetString(std::to_string(width) + " wide"); }
    void Close() override {}

    Ref<Text> counter;
    int taps = 0, times_away = 0;

private:
    template <class T>
    static Ref<T> MakeWidget(Vec2 place, Vec2 size) {
        auto widget = Make<T>();
        widget->SetAnchor({0.5f, 0.5f});
        widget->SetPosition(place);
        widget->SetSize(size);
        widget->SetTouchOn(true);
        return widget;
    }
    static Ref<Text> MakeText(const char* words, Vec2 place) {
        auto text = Make<Text>(words, "fonts/font_ui.ttf", 30.f);
        text->SetAnchor({0.5f, 0.5f});
        text->SetPosition(place);
        return text;
    }
};

class SessionTest : public testing::Test {
protected:
    bool Play(const char* script) { return Session(runner_, 0.5).PlayText(script, "test"); }
    // Gives the first line that a failing script writes to stderr, or an empty string if the
    // script passes.
    std::string FaultOf(const char* script) {
        testing::internal::CaptureStderr();
        const bool ok = Play(script);
        const std::string said = testing::internal::GetCapturedStderr();
        return ok ? "" : said.substr(0, said.find('\n'));
    }

    SmallApp app_;
    // Takes app_, so it is declared after it: members are built in order and destroyed in reverse.
    Runner runner_{app_, {.headless = true, .draws = false}};

private:
    void SetUp() override { ASSERT_TRUE(runner_.Start()); }
};

}  // namespace

TEST_F(SessionTest, TapsTypesDragsAndScrollsLikeAPlayer) {
    // Both taps hit the same button, by its name and by the text on it, so taps goes from 0 to 2.
    // Erasing takes a character and not a byte: ë is two bytes in UTF-8, and none of it stays.
    EXPECT_TRUE(Play(R"(
        # by name, by path, by text
        wait for Button_tap
        tap Button_tap
        tap "Tap me"
        expect Text_count "2 taps"

        tap TextField_name
        type "Żoë"
        erase 1
        expect TextField_name "Żo"
        back

        expect no Item12
        scroll ListView_dishes to Item12
        tap ListView_dishes/Item12
        expect "dish 12"
        drag ListView_dishes by 0 -400
        expect no Item12

        background 3
        resize 960 720
        expect "960 wide"
    )"));
    EXPECT_EQ(app_.times_away, 1);
}

TEST_F(SessionTest, SaysWhichLineFailedAndWhy) {
    EXPECT_EQ(FaultOf("tap Button_tap\nexpect Text_count \"2 taps\""),
              "test:2: expect Text_count \"2 taps\": Text_count shows \"1 taps\"");
    EXPECT_EQ(FaultOf("tap Button_gone"), "test:1: tap Button_gone: Button_gone isn't to be seen");
    EXPECT_EQ(FaultOf("jump"), "test:1: jump: there is no such command");

    Stage::Get().Current()->Child("Panel_lid")->Show();
    EXPECT_EQ(FaultOf("tap Button_tap"), "test:1: tap Button_tap: Button_tap lies under Panel_lid");
    EXPECT_EQ(app_.taps, 1) << "what lies on a button keeps the finger off it";
}
