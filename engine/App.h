// The application: window, loop and the events of its life.
//
// A step runs the input, closures handed over by other threads, timers, actions, drawing, the autorelease pool and a
// pending change of scene. It can be driven by hand with a chosen time: so go tests and a run without a window.
#pragma once

#include <string>
#include <vector>

#include "engine/Callback.h"
#include "engine/Types.h"

union SDL_Event;

namespace engine {

inline constexpr Size kDesignSize{640, 360};       // points
inline constexpr float kPixelsPerPoint = 2;        // of pictures
inline constexpr float kFrame = 1.0f / 60;         // seconds

struct AppSettings {
    std::string title{}, icon{};                   // of the window; the icon is a picture's path
    std::string writablePath{};                    // made if it is missing; empty: the working directory
    std::vector<std::string> searchPaths{};        // looked through in this order
    int width = 1280, height = 720;                // pixels of the window
    bool window = true;                            // else it draws only the frames that are saved
    bool sound = true;
};

class Renderer;
class Scene;

class App {
public:
    // False, with a line in the log, when no window can be opened.
    bool start(const AppSettings& settings);
    bool started() const;

    // One frame. Without a time it measures the time since the last one. A single long frame counts as a tenth of a
    // second, the first one after a pause or a change of scene as one sixtieth.
    void step();
    void step(float seconds);

    // Steps at the set rate until the application ends.
    void loop();
    void end();                                    // when this frame is done; between two, at the next step
    bool ending() const;

    void setFrameInterval(float seconds);
    void showFrameRate(bool on);
    float frameRate() const;                       // frames in the last second

    Size windowSize() const { return kDesignSize; }

    // A window of another shape shows the game between black borders; else, as at first, the game is stretched to it.
    void keepShape(bool on);
    bool keepsShape() const;

    // Draws the scene as it stands and writes a PNG; false when the file cannot be written.
    bool savePicture(const std::string& path);

    // What draws: the window's own, or without a window an off-screen one, made when it is first asked for. Null when
    // the application has not started or has ended.
    Renderer* renderer();

    // Input by hand, in points of the window. Touches reach the nodes with the next step.
    void touchDown(Point at, int finger = 0);
    void touchMove(Point to, int finger = 0);
    void touchUp(int finger = 0);
    void touchCancel();                            // all fingers
    void tap(Point at);                            // down, one frame, up, one frame
    void pinch(Point around, float factor);        // two fingers drawn apart, or together below 1
    void wheel(Point at, float notches);           // scrolls a list, and else pinches; above 0 away from the player
    void type(const std::string& text);            // into the edit box that has the keyboard
    void pressBack();                              // the phone's back key

    // Background and foreground; twice is harmless.
    void pause();
    void resume();
    bool paused() const;

    // Whoever wants to hear of it; each call adds a listener. The back key asks the latest first, until one answers
    // true.
    void onStart(Callback<> listener);
    void onBackground(Callback<> listener);
    void onForeground(Callback<> listener);
    void onBackKey(CallbackTo<bool> listener);
    void onEnd(Callback<> listener);

private:
    friend Scene* runningScene();
    friend void replaceScene(Scene* scene);

    struct State;
    State& state() const;
    void readWindow();
    void hear(const SDL_Event& event);
    void bringTouches();
    void drawFrame();
    void drawScene(Renderer& renderer);
    void changeScene();
    void leaveScene();
    void finish();
    void close();
};

App& app();

}  // namespace engine
