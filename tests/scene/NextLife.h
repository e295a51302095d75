// A process that goes on as another one that was killed.
#pragma once

#include <string>

#include "engine/Files.h"
#include "engine/Settings.h"

// Each life begins with what the one before has left on the disk, not with what this process knows.
inline void readSettingsAnew() {
    const std::string folder = engine::files::writablePath();
    engine::files::setWritablePath(folder + "elsewhere/");
    engine::settings::has("");
    engine::files::setWritablePath(folder);
}
