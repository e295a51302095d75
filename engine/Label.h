// Text on the screen. The size is right at once after any change.
#pragma once

#include <string>
#include <vector>

#include "engine/Node.h"
#include "engine/Texture.h"

namespace engine {

enum class AlignX { left, middle, right };
enum class AlignY { top, middle, bottom };

// Letter spacing and line height are picture pixels, the rest points.
struct TextStyle {
    std::string font = "Binggrae-Bold.ttf";    // a missing font falls back to the default one
    float size = 14;
    Color color = kWhite;
    float outline = 0;
    Color outlineColor = kBlack;
    Point shadow{0, 0};                        // offset; (0, 0): none
    Color shadowColor = kBlack;
    float spacing = 0;                         // between letters; often below 0
    float lineHeight = 0;                      // 0: the font's own
    Size box{0, 0};                            // 0 is unbounded; otherwise the box is the label's size
    AlignX alignX = AlignX::left;
    AlignY alignY = AlignY::top;
    bool fits = false;                         // the text gets smaller until the box holds it
    bool operator==(const TextStyle&) const = default;
};

// Anchor (0.5, 0.5). The text's colour and the node's colour are two things and multiply.
class Label : public Node {
public:
    explicit Label(const std::string& text = {}, const TextStyle& style = {});

    void setText(const std::string& text);     // to itself: costs nothing
    const std::string& text() const { return m_text; }
    void setStyle(const TextStyle& style);
    const TextStyle& style() const { return m_style; }
    void setTextColor(Color color);
    void setFontSize(float size);
    void setBox(Size box);
    void setAlign(AlignX x, AlignY y);
    void setOutline(Color color, float width);
    void setSpacing(float pixels);
    void setLineHeight(float pixels);
    void setMaxWidth(float width);             // drawn narrower while the text is wider; 0: never
    void setSize(Size size) override;          // the same as `setBox`
    Size size() const override;
    int lineCount() const;                     // 0 without a text

    void draw(Renderer& renderer, const Transform& world) override;

private:
    struct Letter {
        char32_t letter;
        Point pen;                             // picture pixels from the upper-left corner
    };
    struct Shown {
        Ptr<Texture> page;
        Rect pixels, box;
    };
    template <class T>
    void change(T& value, const T& to);
    void changed();
    void layOut() const;
    void takeGlyphs(float scale);

    std::string m_text;
    TextStyle m_style;
    float m_maxWidth = 0;
    mutable bool m_laidOut = false;
    mutable int m_lines = 0;
    mutable float m_size = 0;                  // of the font, in points
    mutable Size m_shownSize;
    mutable std::vector<Letter> m_letters;
    mutable float m_scale = 0;                 // that the glyphs were taken for; 0: they have to be taken again
    std::vector<Shown> m_glyphs, m_outlines;
};

// Numbers from a strip of pictures, one for each character from `first` on.
class StripLabel : public Node {
public:
    StripLabel(const std::string& text, const std::string& path, int charWidthPixels, int charHeightPixels,
               char first = '0');
    void setText(const std::string& text);
    const std::string& text() const { return m_text; }
    void draw(Renderer& renderer, const Transform& world) override;

private:
    std::string m_text;
    std::vector<Ptr<Frame>> m_frames;
    Size m_letter;
    char m_first;
};

// Pieces of text and pictures on one line.
class RichText : public Node {
public:
    RichText();
    void addText(const std::string& text, const TextStyle& style);
    void addPicture(const std::string& path);
    void addNode(Node* node);
    void clear();

private:
    void layOut();
};

}  // namespace engine
