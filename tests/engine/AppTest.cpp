/*
 * Checks the life of the application: when scenes change, how frames are measured, what pausing
 * stops, who hears the back key and touches, and what is drawn. Most tests use the scene of the
 * Stage fixture and push frames by hand; where the length of a frame matters, they call step()
 * without one, so that real time is measured. Tests that need a window start the application
 * themselves on an offscreen driver, and skip where there is none.
 */
#include <SDL.h>

#include <chrono>
#include <clocale>
#include <cstdlib>
#include <thread>

#include "engine/App.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Pictures.h"
#include "engine/Stage.h"
#include "engine/Texture.h"

using namespace engine;

class AppTest : public Stage {
protected:
    // Kept in the fixture, because scenes and callbacks write to it by reference.
    std::string diary;
    float passed = 0;
};

namespace {

// Writes down its own entering, leaving and dying, and whether a scene was running at that moment.
// With a next scene set, it asks for the change while it is still entering.
struct Shop : Scene {
    explicit Shop(std::string& diary, std::string name) : m_diary(diary) { setName(name); }
    ~Shop() override { note("dies"); }
    void onEnter() override {
        Scene::onEnter();
        note("enters");
        if (next) replaceScene(next);
    }
    void onExit() override {
        Scene::onExit();
        note("leaves");
    }
    Ptr<Scene> next;

private:
    void note(const char* what) { m_diary += name() + " " + what + (runningScene() ? ". " : " (no scene). "); }
    std::string& m_diary;
};

}  // namespace

TEST_F(AppTest, ReplacesTheSceneWhenTheFrameEnds) {
    auto* first = make<Shop>(diary, "A");
    first->next = make<Shop>(diary, "B");
    // Requests wait for the end of the frame and the later one wins, so this scene dies without
    // having entered.
    replaceScene(make<Shop>(diary, "never seen"));
    replaceScene(first);
    EXPECT_EQ(runningScene(), scene);
    frames(1);
    EXPECT_EQ(runningScene()->name(), "A");
    frames(1);
    EXPECT_EQ(runningScene()->name(), "B");
    // The old scene has left and died before the new one enters, and in between no scene is
    // running. Code in onExit or a destructor must cope with that.
    EXPECT_EQ(diary, "never seen dies. A enters. A leaves (no scene). A dies (no scene). B enters. ");
}

TEST_F(AppTest, StandsStillInTheBackground) {
    const auto note = [&](const char* what) { return Callback<>{scene, [this, what] { diary += what; }}; };
    app().onBackground(note("back "));
    app().onForeground(note("front "));
    scene->every(0, {scene, [&] { diary += "tick "; }});
    // The clock is set in seconds. One usual frame adds 16 milliseconds and the last one 2
    // seconds, giving 1002016; the five frames during the pause add nothing.
    setClock(1000);
    frames(1);
    app().pause();
    // Said twice on purpose, like the resuming: each listener is told once.
    app().pause();
    frames(5);
    app().resume();
    app().resume();
    frames(1, 2);
    EXPECT_EQ(diary, "tick back front tick ");
    EXPECT_EQ(nowMilliseconds(), 1002016);
    // The clock is shared by the whole process, so it must not stay set for later tests.
    useSystemClock();
}

TEST_F(AppTest, MeasuresOneFrameAfterAPauseOrAChangeOfScene) {
    const auto time = [&](Node* node) { node->every(0, {node, [&](float seconds) { passed = seconds; }}); };
    time(scene);
    app().step();
    // With no frame before it to measure from, a step counts as one regular frame.
    EXPECT_FLOAT_EQ(passed, kFrame);
    app().pause();
    app().resume();
    app().step();
    EXPECT_FLOAT_EQ(passed, kFrame);
    app().step();
    // Now real time counts again, and two steps in a row take far less than a frame.
    EXPECT_LT(passed, kFrame);
    replaceScene(make<Scene>());
    app().step();
    // The new scene is running only after the step before, so the timer can't be set earlier.
    time(runningScene());
    app().step();
    EXPECT_FLOAT_EQ(passed, kFrame);
}

// A frame that loads something swallows no animation; a machine that is always slow plays no slower.
TEST_F(AppTest, CutsASingleLongFrameShort) {
    scene->every(0, {scene, [&](float seconds) { passed = seconds; }});
    const auto frameOf = [](int milliseconds) {
        std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
        app().step();
    };
    app().step();
    // The next long frame must follow a short one, or it would count as the second in a row and
    // not be cut.
    do frameOf(10);
    while (passed >= 0.1f);  // a busy machine has held it up
    frameOf(250);
    EXPECT_FLOAT_EQ(passed, 0.1f);
    // The second long frame in a row is passed on in full, as the machine seems to be slow.
    frameOf(200);
    EXPECT_GE(passed, 0.2f);
}

TEST_F(AppTest, SavesWhatIsOnStageWithoutAWindow) {
    auto* blue = make<ColorLayer>(Color{0, 0, 255}, Size{300, 300});
    blue->setPosition(100, 0);
    scene->add(blue);
    // Reaches from 100 to 500 behind its blue parent, which ends at 400, so it shows only to the
    // right of it.
    blue->add(make<ColorLayer>(Color{0, 255, 0}, Size{400, 100}), -1);
    blue->add(make<ColorLayer>(Color{255, 0, 0}, Size{50, 50}), 1);
    auto* hidden = make<ColorLayer>(kWhite);
    hidden->add(make<ColorLayer>(kWhite));
    // Hides its child as well; otherwise white would cover all the points looked at below.
    hidden->setVisible(false);
    scene->add(hidden, 9);
    ASSERT_TRUE(app().savePicture("stage.png"));
    const Pixels picture = readPicture("stage.png");
    ASSERT_EQ(picture.width, 1280);
    // The picture has two pixels to each unit of the stage and counts its rows from the top, while
    // the stage counts from the bottom.
    const auto at = [&](int x, int y) { return picture.at(x * 2, picture.height - 1 - y * 2); };
    EXPECT_EQ(at(120, 20), (Color{255, 0, 0}));
    EXPECT_EQ(at(320, 20), (Color{0, 0, 255}));
    EXPECT_EQ(at(450, 20), (Color{0, 255, 0}));
    EXPECT_EQ(at(50, 20), kBlack);
    // A path that leads through a file can't be written, and that is reported by the result.
    EXPECT_FALSE(app().savePicture("stage.png/inside.png"));
}

TEST_F(AppTest, AsksTheLatestForTheBackKeyFirst) {
    std::string asked;
    const auto ask = [&](Node* node, const char* name, bool takes) {
        // Notes that it was asked, then answers whether it takes the key; the first to take it
        // ends the asking.
        app().onBackKey({node, [&asked, name, takes] { return asked += name, takes; }});
    };
    Ptr<Node> popup = make<Node>();
    ask(scene, "a", false);
    ask(scene, "b", true);
    ask(scene, "c", false);
    ask(popup, "d", true);
    app().pressBack();
    // With the node its handler goes, too. The second press therefore asks c, which declines, and
    // b, which takes it, so a is never asked.
    popup = nullptr;
    frames(1);
    app().pressBack();
    EXPECT_EQ(asked, "dcb");
}

TEST(App, OpensNoWindowWhereNoDisplayAnswers) {
    setenv("DISPLAY", ":54321", 1);
    unsetenv("WAYLAND_DISPLAY");
    // In a process of its own, for the system's libraries leave memory behind.
    EXPECT_EXIT(std::_Exit(app().start({.sound = false}) || app().started()), testing::ExitedWithCode(0),
                "no window can be opened: no display answers");
}

// A window of another shape has a border, where nothing of the game is seen.
TEST_F(AppTest, ATouchBeginsWithinThePictureAndMayLeaveIt) {
    // The fixture's windowless application must end first, before one with a window can start.
    app().end();
    frames(1);
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_InitSubSystem(SDL_INIT_VIDEO);  // for good: the system's libraries leave memory behind when they go
    SDL_GL_LoadLibrary(nullptr);
    // A square window around a wide picture leaves borders above and below.
    if (!app().start({.width = 1280, .height = 1280, .sound = false})) GTEST_SKIP() << "no window";
    app().keepShape(true);
    replaceScene(make<Scene>());
    frames(1);
    Scene* shop = runningScene();
    std::string heard;
    shop->setTouchHandler({.began = {shop, [&] { return heard += "down ", true; }},
                           .moved = {shop, [&] { heard += "move "; }},
                           .ended = {shop, [&] { heard += "up "; }}});
    const auto mouse = [](uint32_t type, int y) {
        SDL_Event event{};
        // Dragging needs the button in the motion's state; a bare motion would be no touch.
        event.type = type;
        if (type == SDL_MOUSEMOTION) {
            event.motion.state = SDL_BUTTON_LMASK;
            event.motion.x = 640;
            event.motion.y = y;
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = 640;
            event.button.y = y;
        }
        SDL_PushEvent(&event);
    };
    constexpr int kBorder = 100, kMiddle = 640;
    // The first touch begins in the border and is ignored up to its end, even over the picture.
    // The second begins in the middle and is followed into the border, so only one set of calls is
    // heard.
    for (const auto& [from, to] : {std::pair{kBorder, kMiddle}, {kMiddle, kBorder}}) {
        mouse(SDL_MOUSEBUTTONDOWN, from);
        frames(1);
        mouse(SDL_MOUSEMOTION, to);
        frames(1);
        mouse(SDL_MOUSEBUTTONUP, to);
        frames(1);
    }
    EXPECT_EQ(heard, "down move up ");
}

// A Java host takes over its computer's customs, and with them a comma.
TEST(App, WritesFractionsWithAPointInEveryCountry) {
    files::write("comma", "LC_NUMERIC\ndecimal_point \",\"\nthousands_sep \".\"\ngrouping 3;3\nEND LC_NUMERIC\n");
    // The result is not looked at here; whether the locale is usable is what the following checks
    // tell.
    std::system("localedef --no-archive -ci comma ./commas 2>/dev/null");  // which misses all else of a country
    setenv("LOCPATH", files::writablePath().c_str(), 1);
    ASSERT_TRUE(std::setlocale(LC_NUMERIC, "commas"));
    // Makes sure that the comma is really in force, as otherwise the last check would prove
    // nothing.
    ASSERT_EQ(std::to_string(1.5), "1,500000");
    ASSERT_TRUE(app().start({.window = false, .sound = false}));
    EXPECT_EQ(std::to_string(1.5), "1.500000");
}

// A phone may take the card's memory while the game lies in the background.
TEST(App, ShowsAllAgainWhenTheCardHasLostItsPictures) {
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_SetHintWithPriority(SDL_HINT_RENDER_DRIVER, "opengl", SDL_HINT_OVERRIDE);
    ASSERT_TRUE(app().start({.width = 1280, .height = 900, .sound = false}));
    if (!SDL_GL_GetCurrentContext()) GTEST_SKIP() << "no OpenGL here";
    app().keepShape(true);
    auto* scene = make<Scene>();
    replaceScene(scene);
    const auto put = [](Node* parent, Node* node, float x, float y) {
        node->setPosition(x, y);
        parent->add(node);
    };
    ASSERT_TRUE(writePicture("file.png", fourColors(80, 80)));
    // Covers the ways in which a picture gets onto the card: from a file, from pixels in memory,
    // as drawn text and through a mask.
    put(scene, make<Sprite>("file.png"), 100, 100);
    const Ptr<Texture> written = make<Texture>(plain(90, 90, kGreen));
    put(scene, make<Sprite>(written), 200, 100);
    put(scene, make<Label>("Bread and cakes"), 320, 200);
    auto* masked = make<ClippingNode>(make<Sprite>(make<Texture>(fourColors(60, 60))));
    put(scene, masked, 400, 100);
    put(masked, make<ColorLayer>(kBlue, Size{20, 50}), 0, 0);
    const auto shown = [] {
        for (int i = 0; i < 12; ++i) app().step(kFrame);  // what stays the same is kept on the card, too
        EXPECT_TRUE(app().savePicture("shown.png"));
        return readPicture("shown.png").bytes;
    };
    // Brings the texture onto the card first, so that the change after it is a partial update.
    // After a loss the red square must return along with the green.
    shown();
    written->put(10, 10, plain(30, 30, kRed));
    const std::vector<uint8_t> before = shown();

    const auto tell = [](Uint32 type, Uint8 ofWindow = 0) {
        SDL_Event event{};
        event.type = type;
        event.window.event = ofWindow;
        SDL_PushEvent(&event);
    };
    // Twice, because what was restored must survive another loss.
    for (int i = 0; i < 2; ++i) {
        scene->setVisible(false);  // so that nothing old can be seen
        app().step(kFrame);
        tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MINIMIZED);
        app().step(kFrame);
        EXPECT_TRUE(app().paused());
        // Fetched before the context is deleted, since afterwards none is current to ask about.
        SDL_Window* const window = SDL_GL_GetCurrentWindow();
        SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
        SDL_GL_MakeCurrent(window, SDL_GL_CreateContext(window));
        tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);
        // Tells that textures are gone; the new context knows none of the old ones.
        tell(SDL_RENDER_DEVICE_RESET);
        scene->setVisible(true);
        // Compared as a plain truth, so that a failure does not print the bytes of two pictures.
        EXPECT_TRUE(shown() == before) << "time " << i;
    }
}
