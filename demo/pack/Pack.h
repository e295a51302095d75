// The demo world's pack: every file that the game would get from its makers and servers, made from scratch.
// README.md beside this file tells how to add a picture, a table row, a text or a layout.
#pragma once

#include <algorithm>
#include <filesystem>
#include <functional>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

namespace pack {

class Canvas;

// The files made so far. A path that starts with "/" is downloaded ("/Furniture/Furniture1201.png"); any other lies in
// the application package under "EN/" ("Intro/phone/intro_ci-hd.png"). Of two files with one path the first stays.
class Pack {
public:
    void add(const std::string& path, std::string bytes);
    void add(const std::string& path, const Canvas& picture);

    // Writes the folder that the game and the demo server read: package/, package.zip and cdn/. Files that are already
    // there with the same bytes are left alone, and what is no longer made is removed.
    void write(const std::filesystem::path& folder) const;

private:
    std::map<std::string, std::string> m_files;
};

// Something that adds files to the pack. Each is a static object in a source file of its feature, so no list names
// them:
//   static const Part bells([](Pack& pack) { pack.add("Sound/bell.mp3", ring(880)); });
class Part {
public:
    using Make = void (*)(Pack&);
    explicit Part(Make make) { all().push_back(make); }
    static std::vector<Make>& all();
};

// A picture drawn by code, by far the most common part. The path has no ".png".
//   static const Picture oven("/Furniture/Furniture12003", 88, 120, [](Canvas& c) { … });
class Picture {
public:
    using Draw = void (*)(Canvas&);
    Picture(std::string path, int width, int height, Draw draw);

    struct Record {
        std::string path;
        int width, height;
        Draw draw;
    };
    static std::vector<Record>& all();
};

// What stands behind a design's name. A word that the design never looks at, or doesn't know, is a fault.
class Words {
public:
    using List = std::vector<std::string>;

    Words(std::initializer_list<std::string> words = {}) : m_words(words) {}
    Words(List::const_iterator from, List::const_iterator to) : m_words(from, to) {}

    size_t size() const { return m_words.size(); }
    bool empty() const { return m_words.empty(); }
    const std::string& at(size_t index) const {
        m_seen = std::max(m_seen, index + 1);
        return m_words.at(index);
    }
    const std::string& operator[](size_t index) const { return at(index); }
    Words from(size_t index) const;  // those that another design takes
    // Whether it says so; false without the word, and with the other one.
    bool says(size_t index, const std::string& word, const std::string& other = "") const;
    void expectAllSeen() const;

private:
    List m_words;
    mutable size_t m_seen = 0;
};

// A kind of picture that *.pictures files ask for by name, with words of their own: "button yellow", "coin".
//   static const Design tag("tag", [](Canvas& c, const Words& words) { … });
class Design {
public:
    using Draw = void (*)(Canvas&, const Words&);
    Design(const std::string& name, Draw draw) { all()[name] = draw; }
    static std::map<std::string, Draw>& all();
};

// What the readable files of the pack's folders hold: *.table, *.texts, *.pictures, and files that are copied.
void addTables(Pack& pack);
void addTexts(Pack& pack);
void addListedPictures(Pack& pack);
void addCopies(Pack& pack);
std::filesystem::path& sources();  // the folder that holds them all

// Calls with each line, trimmed and without notes ("# …"), of all the pack's readable files with this ending. A fault
// that it throws is told with the file and the line.
void eachLineOf(const std::string& ending, const std::function<void(const std::string&)>& use);
void eachLine(const std::filesystem::path& file, const std::function<void(const std::string&)>& use);

// The game's one font: round and friendly, with Latin and Hangul. It comes with Debian's package fonts-nanum.
const std::filesystem::path& fontFile();

// Files of the folder and all below it with this ending, sorted by path.
std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder, const std::string& ending);
std::string readFile(const std::filesystem::path& file);
std::string escapeXml(const std::string& text);

}  // namespace pack
