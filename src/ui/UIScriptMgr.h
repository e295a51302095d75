// Layout files: what a screen shows, and where. Each is read once and kept for the process.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/Engine.h"

struct SpriteResource;
struct LabelResource;

// One element of a layout. Sprites stand with their lower-left corner at the position, counted from the canvas's
// lower-left corner; labels hang with their upper-left corner there, counted from its upper-left corner.
struct UIResource {
    enum Kind { sprite = 0, label = 1 };

    explicit UIResource(Kind k) : kind(k) {}
    virtual ~UIResource() = default;
    SpriteResource* toSpriteResource();  // itself, or null for another kind
    LabelResource* toLabelResource();

    // Numbered elements share a name: "btn_slot3" and "btn_slot_3" are "btn_slot" with the number 3.
    std::string name() const;
    int number() const;  // -1 without one

    Kind kind;
    std::string id;  // empty for an unnamed element
    Point position;
};

struct SpriteResource : UIResource {
    SpriteResource() : UIResource(sprite) {}
    std::string image;  // from the language folder on
};

struct LabelResource : UIResource {
    LabelResource() : UIResource(label) {}
    Point endPosition;
    Color color{0, 0, 0, 0}, strokeColor{0, 0, 0, 0};
    int fontSize = 0, strokeSize = 0;
    std::string text;  // or a key of the text table
    float kerning = 0;
};

// One layout file.
class UIContiner {
public:
    UIResource* find(const std::string& id) const;    // the first element of this name; null without one
    UIResource* wanted(const std::string& id) const;  // the same, and the log names one that is missing
    const std::vector<std::unique_ptr<UIResource>>& elements() const { return m_elements; }  // in the file's order
    Size size() const { return m_size; }

private:
    friend class UIScriptMgr;
    std::vector<std::unique_ptr<UIResource>> m_elements;
    std::unordered_map<std::string, UIResource*> m_named;
    std::string m_path;
    Size m_size;
};

class UIScriptMgr {
public:
    static UIScriptMgr* getInstance();

    // The layout of a path, with its language folder; null when it cannot be read.
    UIContiner* get(const std::string& path);
    // The same for a file whose elements are labels, whatever their type.
    UIContiner* getFont(const std::string& path);

private:
    UIScriptMgr() = default;
    std::unique_ptr<UIContiner> read(const std::string& path, bool labelsOnly) const;
    std::map<std::string, std::unique_ptr<UIContiner>> m_layouts;
};

// "#RRGGBB"; the alpha is always 255.
Color getColorFromHex(std::string_view text);
unsigned convertFromHex(std::string_view text);
