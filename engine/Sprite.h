// A node with a picture, and the nodes that draw shapes.
#pragma once

#include <string>
#include <vector>

#include "engine/Node.h"
#include "engine/Renderer.h"
#include "engine/Texture.h"

namespace engine {

// Anchor (0.5, 0.5). Its size is that of its picture. A sprite without a picture is legal.
class Sprite : public Node {
public:
    Sprite();
    explicit Sprite(const std::string& path);
    explicit Sprite(Texture* texture);
    Sprite(Texture* texture, Rect points);       // a part of it, from its upper-left corner
    explicit Sprite(Frame* frame);

    // Another picture: all of it shows at its own size; children and position stay. False when it is missing, and then
    // the old one stays.
    bool setPicture(const std::string& path);
    void setPicture(Texture* texture);
    void setPicture(Frame* frame);
    bool setPictureWithin(const std::string& path, Size size);   // drawn at just this size, for photos
    void setPictureWithin(Texture* texture, Size size);
    Texture* texture() const { return m_texture; }

    // Crops to a part, in points from the upper-left corner of the sprite's own frame; this changes the size. A width
    // of 0 is legal.
    void setCrop(Rect points);
    Rect crop() const { return m_crop; }

    void setFlipX(bool on) { m_flipX = on; }
    void setFlipY(bool on) { m_flipY = on; }
    bool isFlipX() const { return m_flipX; }
    bool isFlipY() const { return m_flipY; }
    void setBlend(Blend blend) { m_blend = blend; }
    Blend blend() const { return m_blend; }

    // The alpha of the picture at a point of the node's box; 0 outside.
    int alphaAt(Point point) const;

    void draw(Renderer& renderer, const Transform& world) override;

private:
    friend class ProgressTimer;
    struct Shown {
        Rect pixels, box;                        // of the texture, and where the node has them
    };
    Shown shown() const;
    void show(Texture* texture, Rect pixels, Point offset, Size untrimmed);

    Ptr<Texture> m_texture;
    Rect m_pixels;                               // its frame
    Rect m_place;                                // of the frame in the untrimmed box, y up
    Size m_untrimmed;
    Rect m_crop;
    Point m_stretch{1, 1};
    bool m_flipX = false, m_flipY = false;
    Blend m_blend = Blend::normal;
};

// A plain node that knows the texture its children share.
class SpriteBatch : public Node {
public:
    explicit SpriteBatch(const std::string& path);
    explicit SpriteBatch(Texture* texture);
    Texture* texture() const { return m_texture; }

private:
    Ptr<Texture> m_texture;
};

// A picture whose corners keep their size while its middle stretches. Anchor (0.5, 0.5).
class NinePatch : public Node {
public:
    // The middle, in points from the picture's upper-left corner; an empty one takes the middle third.
    explicit NinePatch(const std::string& path, Rect middle = {});
    explicit NinePatch(Frame* frame, Rect middle = {});
    void setMiddle(Rect middle);
    void draw(Renderer& renderer, const Transform& world) override;

private:
    Ptr<Frame> m_frame;
    Rect m_middle;
};

// Shows a part of a sprite: a bar or a pie. Any percentage is clamped to 0 to 100.
class ProgressTimer : public Node {
public:
    enum class Kind { bar, radial };
    explicit ProgressTimer(Sprite* sprite, Kind kind = Kind::bar);  // a null sprite is legal

    void setPercentage(float percent);
    float percentage() const { return m_percent; }
    void setKind(Kind kind) { m_kind = kind; }
    void setReversed(bool on) { m_reversed = on; }
    void setMidpoint(Point part) { m_midpoint = part; }   // where a bar starts, or the pie's middle
    void setRate(Point rate) { m_rate = rate; }           // a bar grows along x alone at first, (1, 0)
    void setSprite(Sprite* sprite);
    Sprite* sprite() const { return m_sprite; }
    void draw(Renderer& renderer, const Transform& world) override;

private:
    Ptr<Sprite> m_sprite;
    Kind m_kind;
    float m_percent = 0;
    bool m_reversed = false;
    Point m_midpoint{0.5f, 0.5f}, m_rate{1, 0};
};

// Shows its children only where the stencil has a picture or shape: without a stencil, nowhere.
class ClippingNode : public Node {
public:
    explicit ClippingNode(Node* stencil = nullptr);
    ~ClippingNode() override;
    void setStencil(Node* stencil);
    Node* stencil() const { return m_stencil; }
    void setAlphaThreshold(float threshold) { m_threshold = threshold; }  // 0 to 1; 1 takes the whole shape
    void setInverted(bool on) { m_inverted = on; }
    void onEnter() override;
    void onExit() override;
    void visit(Renderer& renderer, const Transform& parent) override;

private:
    Ptr<Node> m_stencil;
    float m_threshold = 1;
    bool m_inverted = false;
};

// Shows its children only within its own box.
class ClipBox : public Node {
public:
    explicit ClipBox(Size size);
    void visit(Renderer& renderer, const Transform& parent) override;
};

// Lines and filled shapes, in the node's own points.
class Drawing : public Node {
public:
    void line(Point from, Point to, Color color, float width = 1);
    void dot(Point at, float radius, Color color);
    void box(const Rect& box, Color fill, float border = 0, Color borderColor = kBlack);
    void shape(const std::vector<Point>& corners, Color fill, float border = 0, Color borderColor = kBlack);
    void clear();
    void draw(Renderer& renderer, const Transform& world) override;

private:
    std::vector<Vertex> m_corners;
};

// A picture that nodes are drawn into. Its own sprite shows it.
class RenderTexture : public Node {
public:
    RenderTexture(int widthPoints, int heightPoints);
    void clear(Color color = {0, 0, 0, 0});
    void drawNode(Node* node);                   // one that may be no child, where its position puts it
    bool save(const std::string& path);          // PNG or JPEG, in the writable folder or by an absolute path
    Sprite* sprite() const { return m_sprite; }
    Texture* texture() const { return m_texture; }

private:
    Ptr<Texture> m_texture;
    Ptr<Sprite> m_sprite;
};

// Particles from a property list; every value may be missing. Lengths are points; angles are degrees against the
// clock, 0 to the right; a spread is added or taken away by chance.
//   picture                                     without one, little squares
//   count, seconds                              how many at a time; how long new ones come, 0: all at once, -1: for ever
//   life, lifeSpread, x, y                      seconds; where they start, as spreads around the node's position
//   angle, angleSpread, speed, speedSpread, gravityX, gravityY, spin
//   startSize, endSize, startColor, endColor    widths; colours as "#RRGGBBAA"
//   additive
class Particles : public Node {
public:
    explicit Particles(const std::string& plist);
    ~Particles() override;
    void restart();
    void stop();                                 // no new ones
    void setBlend(Blend blend);
    void setRemovesItself(bool on);              // when the last one is gone
    bool isActive() const;
    void update(float seconds) override;
    void draw(Renderer& renderer, const Transform& world) override;

private:
    struct State;
    State* m_state;
};

}  // namespace engine
