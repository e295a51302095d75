// A running scene without a window or sound, for tests that need nodes on stage.
#pragma once

#include <gtest/gtest.h>

#include "engine/App.h"
#include "engine/Log.h"
#include "engine/Scene.h"
#include "engine/Touch.h"

class Stage : public testing::Test {
protected:
    Stage() {
        engine::printLog(false);
        engine::app().start({.window = false, .sound = false});
        engine::replaceScene(engine::make<engine::Scene>());
        frames(1);
        scene = engine::runningScene();
    }
    void TearDown() override {
        engine::app().end();
        frames(1);
    }

    void frames(int count, float seconds = engine::kFrame) {
        for (int i = 0; i < count; ++i) engine::app().step(seconds);
    }

    engine::Scene* scene;
};
