#include "platform/VXRManagerAndroid.h"

#include "engine/JavaHost.h"

namespace {

constexpr const char* kHost = "com/kivokivo/zunaEN/JNIGqtMgr";

}  // namespace

std::string VXRManagerAndroid::getClientVersion() { return engine::host::text(kHost, "getClientVersion"); }

std::string VXRManagerAndroid::getIMEI() { return engine::host::text(kHost, "getIMEI"); }
