// A stage whose game is patched by the demo world's content server.
#pragma once

#include <chrono>
#include <filesystem>
#include <functional>
#include <thread>

#include "World.h"
#include "engine/Files.h"
#include "engine/Stage.h"
#include "scene/cPatchManager.h"
#include "server/DemoServer.h"

class PatchStage : public Stage {
protected:
    explicit PatchStage(const std::filesystem::path& world = builtWorld())
        : server{{.world = world,
                  .texts = std::filesystem::current_path() / "texts/EN/UI_Resources_Q/Xml/StringDefineEN.xml"}} {
        engine::files::addSearchPath((std::filesystem::current_path() / "texts").string());
        engine::files::addSearchPath((builtWorld() / "package").string());
    }
    // Steps on until it is so, but not for ever.
    void wait(const std::function<bool()>& done) {
        for (int i = 0; i < 4000 && !done(); ++i) {
            frames(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    void run(ePatch_State until) {
        wait([&] { return patch->state() == until; });
        ASSERT_EQ(patch->state(), until);
    }
    void patchOnce() {
        patch->getClientInfoFileDown();
        patch->preparePatch();
        run(ePatchState_PatchDone);
    }

    DemoServer server;
    cPatchManager* patch = cPatchManager::getInstance();
};
