// Banned words in texts that other players will see.
//
//     if (WordFilter::WordFilter::getInstance()->isContainsBadWord(name)) …
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/Value.h"

namespace WordFilter {

// A to Z become small letters; every other byte stays as it is.
char toLowercase(char letter);

// One node of the automaton: what has been read of a word so far.
struct State {
    State(State* from, char letter) : character(letter), parent(from) {}

    char character;
    State* parent;
    std::map<char, std::unique_ptr<State>> children;
    State* failure = nullptr;  // where reading goes on when no edge fits
    bool terminal = false;     // a listed word ends here
    std::string word;          // that word, as it was listed
};

class FSM {
public:
    // Adds the words to those that are there.
    void init(const std::vector<std::string>& words);
    State* insertState(State* state, char letter);
    void initFailure(State* state);
    State* nextState(State* state, char letter);
    State* begin() { return &m_root; }

private:
    State m_root{nullptr, 0};
};

class WordFilter {
public:
    static WordFilter* getInstance();

    // Whether the text holds a listed word or a "&", or matches a listed pattern.
    bool isContainsBadWord(const std::string& text) const;

    // The text with an asterisk for every byte of a listed word, in whatever case it is written.
    std::string applyFilter(std::string text);

    // Lists of strings in a property list, by file path. A list that cannot be read changes nothing.
    void loadWordData(const engine::Value& path);
    void loadRegexData(const engine::Value& path);
    void initFilterWithWord(const std::vector<std::string>& words);

private:
    bool loadList(const engine::Value& path, std::vector<std::string>& list);

    FSM m_automaton;
    std::vector<std::string> m_patterns, m_words;
};

}  // namespace WordFilter
