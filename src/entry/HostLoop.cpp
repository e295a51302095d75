// The exports for a host that owns the loop, as the desktop host does; see desktop.Core there.
#include <jni.h>

#include <cstdio>
#include <cstdlib>
#include <limits>
#include <optional>

#include "engine/App.h"
#include "engine/JavaHost.h"
#include "engine/Log.h"
#include "engine/Scene.h"
#include "entry/GameApplication.h"
#include "entry/HostPanel.h"
#include "scene/Tour.h"
#include "ui/dialogs/Notices.h"

using engine::app;
using engine::host::fromJava;

namespace {

// Allocated once and never deleted, so no destructor of this Ptr runs when the process exits. The
// panel exports below share the one holder; while it is empty, no panel is open.
Ptr<HostPanel>& panel() {
    static auto* panel = new Ptr<HostPanel>;
    return *panel;
}

}  // namespace

extern "C" {

// The virtual machine calls this as it loads the library, before a native method can run, so the
// machine is known by the time the exports need Java.
JNIEXPORT jint JNI_OnLoad(JavaVM* machine, void*) {
    engine::host::setJavaMachine(machine);
    return JNI_VERSION_1_6;
}

JNIEXPORT jboolean Java_desktop_Core_logInto(JNIEnv* java, jclass, jstring path) {
    return engine::logInto(fromJava(java, path));
}

JNIEXPORT jboolean Java_desktop_Core_start(JNIEnv* java, jclass, jstring writablePath, jobjectArray searchPaths,
                                           jint width, jint height, jboolean window) {
    engine::AppSettings settings;
    settings.title = "Sunny Corner";
    settings.icon = "EN/UI_Resources_Q/Image_Main/icon.png";
    settings.writablePath = fromJava(java, writablePath);
    for (jsize i = 0; i < java->GetArrayLength(searchPaths); ++i)
        settings.searchPaths.push_back(
            fromJava(java, static_cast<jstring>(java->GetObjectArrayElement(searchPaths, i))));
    settings.width = width;
    settings.height = height;
    // One flag decides both: a run without a window is also silent.
    settings.window = settings.sound = window;
    // A failed start returns before the back key is bound and the game is started.
    if (!app().start(settings)) return false;
    app().keepShape(true);  // a phone's screen is filled
    app().onBackKey([] { return engine::host::call("com/kivokivo/zunaEN/zuna", "onBackPressed"); });
    GameApplication::getInstance()->start();
    return true;
}

// A positive time is the length of the step, so 0.5 advances by half a second; 0 or less takes the
// step without an argument. The result tells the host whether to go on with its loop.
JNIEXPORT jboolean Java_desktop_Core_frame(JNIEnv*, jclass, jfloat seconds) {
    seconds > 0 ? app().step(seconds) : app().step();
    return app().started();
}

JNIEXPORT void Java_desktop_Core_end(JNIEnv*, jclass) { app().end(); }

JNIEXPORT void Java_desktop_Core_leave(JNIEnv*, jclass, jint exitCode) {
    // _Exit runs no exit handlers and no static destructors, and need not write out buffered
    // output, so the streams are flushed first.
    std::fflush(nullptr);
    std::_Exit(exitCode);
}

JNIEXPORT jboolean Java_desktop_Core_savePicture(JNIEnv* java, jclass, jstring path) {
    return app().savePicture(fromJava(java, path));
}

JNIEXPORT void Java_desktop_Core_startTour(JNIEnv* java, jclass, jstring pictures, jstring names) {
    tour::start({.pictures = fromJava(java, pictures), .names = fromJava(java, names), .screens = names != nullptr});
}

JNIEXPORT jint Java_desktop_Core_failedStops(JNIEnv*, jclass) { return tour::failures(); }

JNIEXPORT void Java_desktop_Core_tell(JNIEnv* java, jclass, jstring text) { tell(fromJava(java, text)); }

JNIEXPORT void Java_desktop_Core_openPanel(JNIEnv* java, jclass, jstring question, jstring text, jint most) {
    Scene* scene = engine::runningScene();
    // Without a scene the holder stays as it was.
    if (!scene) return;
    // A null text asks for yes or no; any other, even an empty one, gives a line to type in.
    panel() =
        make<HostPanel>(fromJava(java, question), text ? std::optional(fromJava(java, text)) : std::nullopt, most);
    scene->add(panel(), std::numeric_limits<int>::max());
}

// Without a scene there was no panel to open: that is a no.
JNIEXPORT jint Java_desktop_Core_panelAnswer(JNIEnv*, jclass) {
    // The host receives the enum's number: 0 while nobody has answered, 1 for yes, 2 for no.
    // Reordering Answer would change what the host reads.
    return static_cast<jint>(panel() ? panel()->answer() : HostPanel::Answer::no);
}

JNIEXPORT jstring Java_desktop_Core_panelText(JNIEnv* java, jclass) {
    return engine::host::toJava(java, panel() ? panel()->text() : std::string());
}

JNIEXPORT void Java_desktop_Core_closePanel(JNIEnv*, jclass) {
    // The holder keeps the panel alive while it leaves its parent. Once it is emptied, panelAnswer
    // says no and panelText is empty, so both have to be read before closing.
    if (panel()) panel()->removeFromParent();
    panel() = nullptr;
}

}  // extern "C"
