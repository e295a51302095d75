// Pictures: textures, their cache, frames cut from them, and animations made of frames.
//
// Sizes come in points and in picture pixels (two a point). Sheets and strips are cut in pixels, top row first.
#pragma once

#include <functional>
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/Callback.h"
#include "engine/Ref.h"
#include "engine/Types.h"

namespace engine {

// Decoded pixels, top row first, 4 bytes each: red, green, blue, alpha.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint8_t> bytes;

    Color at(int x, int y) const;              // clear outside
    void set(int x, int y, Color color);       // nothing outside
    bool empty() const { return bytes.empty(); }
};

Pixels readPicture(const std::string& path);             // PNG or JPEG; empty when missing or broken. From any thread.
Pixels decodePicture(const std::string& bytes);
struct Prepared;                                         // a picture as its card wants it (Card.h)
bool writePicture(const std::string& path, const Pixels& pixels);  // PNG, or JPEG by its ending

class Texture : public Ref {
public:
    explicit Texture(Pixels pixels);           // of its own, outside the cache
    static Texture* drawnInto(int width, int height);  // pixels; clear at first. For Renderer::beginTexture.
    ~Texture() override;

    Size size() const;                         // points
    int pixelWidth() const { return m_width; }
    int pixelHeight() const { return m_height; }
    const std::string& path() const { return m_path; }   // empty for one made of pixels

    const Pixels& pixels();                    // decoded when first asked for, then kept
    void put(int x, int y, const Pixels& part);  // writes over a part

private:
    friend class Renderer;
    friend class Textures;
    Texture() = default;
    std::shared_ptr<Prepared> takePrepared(bool forPainter);  // for the card

    std::string m_path;
    int m_width = 0, m_height = 0;
    bool m_drawnInto = false;
    bool m_keepsPixels = true;                 // else they go when the card has them
    Pixels m_pixels;
    std::future<std::shared_ptr<Prepared>> m_coming;  // for the card, while it is decoded
    Rect m_changed;                            // pixels that the card does not have yet
    void* m_card = nullptr;                    // the renderer's own handle
};

// The cache, by path: "x" and "EN/x" are one, with and without ".png".
class Textures {
public:
    // Null, with a line in the log, when the picture is missing or broken.
    Texture* load(const std::string& path);
    // Reads and decodes on another thread; then calls with the texture, or with null.
    void loadInBackground(const std::string& path, Callback<Texture*> done);
    Texture* cached(const std::string& path) const;      // null when it is not in the cache

    // Dropping an entry leaves the sprites that use it whole; while one does, the next load finds it without reading
    // the file, unless the file has changed.
    void drop(const std::string& path);
    void drop(Texture* texture);                          // null is harmless
    void dropUnused();
    void dropAll();

private:
    struct State;
    State& state() const;
};

Textures& textures();

// A rectangle of a texture, with what was trimmed around it.
class Frame : public Ref {
public:
    Frame(Texture* texture, Rect pixels);                              // from the picture's upper-left corner
    Frame(Texture* texture, Rect pixels, Point offset, Size untrimmed);  // both in pixels; offset of the middle, y up

    Texture* texture() const { return m_texture; }
    Rect pixels() const { return m_pixels; }
    Point offset() const { return m_offset; }            // points
    Size size() const { return m_size; }                 // points, untrimmed

private:
    Ptr<Texture> m_texture;
    Rect m_pixels;
    Point m_offset;
    Size m_size;
};

// Cuts a texture into equal frames, row by row from the top. Empty for a null texture or a count below 1.
std::vector<Ptr<Frame>> cut(Texture* texture, int columns, int rows);

// Frames by name, loaded with their sheet: a property list "frames" of name → x, y, w, h in pixels, beside a picture of
// the same name.
class Sheets {
public:
    bool load(const std::string& plist);                 // loading twice is harmless
    bool load(const std::string& plist, Texture* texture);
    Frame* frame(const std::string& name) const;         // null when there is none
    void add(const std::string& name, Frame* frame);
    void drop(const std::string& plist);
    void dropAll();
    std::vector<std::string> names(const std::string& plist) const;

private:
    struct State;
    State& state() const;
};

Sheets& sheets();

class Animation : public Ref {
public:
    explicit Animation(float secondsPerFrame = 0.1f, int loops = 1) : m_seconds(secondsPerFrame), m_loops(loops) {}
    Animation(const std::vector<Ptr<Frame>>& frames, float secondsPerFrame, int loops = 1);

    void add(Frame* frame);                              // null is skipped
    const std::vector<Ptr<Frame>>& frames() const { return m_frames; }
    float secondsPerFrame() const { return m_seconds; }
    int loops() const { return m_loops; }

private:
    std::vector<Ptr<Frame>> m_frames;
    float m_seconds;
    int m_loops;
};

}  // namespace engine
