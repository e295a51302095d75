// A stage whose game is patched by the demo world's content server.
#pragma once

#include <filesystem>
#include <functional>

#include "Patience.h"
#include "World.h"
#include "engine/Files.h"
#include "engine/Stage.h"
#include "scene/cPatchManager.h"
#include "server/DemoServer.h"

// Sets up a content server and the patch manager and moves them on frame by frame until a wanted
// state is reached. A test calls patchOnce() for a whole patch, or changes the state itself and
// then waits with run().
class PatchStage : public Stage {
protected:
    explicit PatchStage(const std::filesystem::path& world = builtWorld())
        : server{{.world = world,
                  .texts = std::filesystem::current_path() / "texts/EN/UI_Resources_Q/Xml/StringDefineEN.xml"}} {
        engine::files::addSearchPath((std::filesystem::current_path() / "texts").string());
        engine::files::addSearchPath((builtWorld() / "package").string());
    }
    bool wait(const std::function<bool()>& done) {
        return waitUntil(done, [this] { frames(1); });
    }
    // States are looked at between frames, so wait for one that lasts; a passing one may be
    // missed.
    void run(ePatch_State until) {
        ASSERT_TRUE(wait([&] { return patch->state() == until; })) << patch->state();
    }
    void patchOnce() {
        patch->getClientInfoFileDown();
        patch->preparePatch();
        run(ePatchState_PatchDone);
    }

    DemoServer server;
    cPatchManager* patch = cPatchManager::getInstance();
};
