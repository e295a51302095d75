/*
 * Hands each question and command straight to the host's ad class and keeps no state on this side.
 */
#include "platform/RewardedVideo.h"

#include "engine/JavaHost.h"

using engine::host::flag;

namespace {

constexpr const char* kService = "com/kivokivo/zunaEN/RewardedVideo";

}  // namespace

// True says only that the service took the call; isLoaded tells when the film is ready.
bool RewardedVideo::load(const std::string& unit) { return engine::host::call(kService, "load", {unit}); }
bool RewardedVideo::isLoaded() { return flag(kService, "isLoaded"); }
void RewardedVideo::show() { engine::host::call(kService, "show"); }
bool RewardedVideo::isOpen() { return flag(kService, "isOpen"); }
bool RewardedVideo::takeReward() { return flag(kService, "takeReward"); }
