#include "engine/App.h"

#include "engine/Clock.h"
#include "engine/Stage.h"

using namespace engine;

class AppTest : public Stage {
protected:
    std::string diary;
    float passed = 0;
};

namespace {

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
    replaceScene(make<Shop>(diary, "never seen"));
    replaceScene(first);
    EXPECT_EQ(runningScene(), scene);
    frames(1);
    EXPECT_EQ(runningScene()->name(), "A");
    frames(1);
    EXPECT_EQ(runningScene()->name(), "B");
    EXPECT_EQ(diary, "never seen dies. A enters. A leaves (no scene). A dies (no scene). B enters. ");
}

TEST_F(AppTest, StandsStillInTheBackground) {
    const auto note = [&](const char* what) { return Callback<>{scene, [this, what] { diary += what; }}; };
    app().onBackground(note("back "));
    app().onForeground(note("front "));
    scene->every(0, {scene, [&] { diary += "tick "; }});
    setClock(1000);
    frames(1);
    app().pause();
    app().pause();
    frames(5);
    app().resume();
    app().resume();
    frames(1, 2);
    EXPECT_EQ(diary, "tick back front tick ");
    EXPECT_EQ(nowMilliseconds(), 1002016);
    useSystemClock();
}

TEST_F(AppTest, MeasuresOneFrameAfterAPauseOrAChangeOfScene) {
    const auto time = [&](Node* node) { node->every(0, {node, [&](float seconds) { passed = seconds; }}); };
    time(scene);
    app().step();
    EXPECT_FLOAT_EQ(passed, kFrame);
    app().pause();
    app().resume();
    app().step();
    EXPECT_FLOAT_EQ(passed, kFrame);
    app().step();
    EXPECT_LT(passed, kFrame);
    replaceScene(make<Scene>());
    app().step();
    time(runningScene());
    app().step();
    EXPECT_FLOAT_EQ(passed, kFrame);
}
