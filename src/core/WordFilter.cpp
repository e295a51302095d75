/*
 * Looks for listed words in two separate ways. isContainsBadWord searches the plain lists and the
 * patterns and minds the case; applyFilter runs the text once through an automaton that ignores
 * the case of A to Z. The automaton is a tree of letters in which words with the same beginning
 * share states, and each state has a fallback for when the next letter doesn't fit. init must set
 * these fallbacks after adding words, before the next text is read.
 */
#include "core/WordFilter.h"

#include <algorithm>
#include <pugixml.hpp>
#include <regex>

#include "core/Format.h"

namespace WordFilter {

char toLowercase(char letter) {
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + 32) : letter;
}

void FSM::init(const std::vector<std::string>& words) {
    for (const std::string& word : words) {
        State* state = begin();
        for (char letter : word) state = insertState(state, toLowercase(letter));
        state->terminal = true;
        state->word = word;
    }
    // Goes through the tree level by level, because initFailure needs the fallback of the parent.
    // The list grows during the loop, so it is read by index: push_back may move its elements.
    // Older states are visited again, since new words can give them new fallbacks.
    std::vector<State*> all{begin()};
    for (size_t i = 0; i < all.size(); ++i) {
        initFailure(all[i]);
        for (const auto& [letter, child] : all[i]->children) all.push_back(child.get());
    }
}

State* FSM::insertState(State* state, char letter) {
    auto& child = state->children[letter];
    if (!child) child = std::make_unique<State>(state, letter);
    return child.get();
}

void FSM::initFailure(State* state) {
    state->failure = begin();
    // The root and the states of one letter fall back to the root.
    if (!state->parent || !state->parent->parent) return;
    // With the words "ab" and "bc", the state after "ab" falls back to "b", so reading "abc" still
    // arrives at "bc".
    const auto& beside = state->parent->failure->children;
    if (const auto found = beside.find(state->character); found != beside.end()) state->failure = found->second.get();
}

State* FSM::nextState(State* state, char letter) {
    for (;; state = state->failure) {
        if (const auto found = state->children.find(letter); found != state->children.end()) return found->second.get();
        // The root falls back to itself, so the loop has to end here; the letter is then passed
        // over.
        if (state == begin()) return state;
    }
}

WordFilter* WordFilter::getInstance() {
    static auto* instance = new WordFilter;
    return instance;
}

bool WordFilter::isContainsBadWord(const std::string& text) const {
    auto holds = [&](const std::string& word) { return text.find(word) != std::string::npos; };
    auto matches = [&](const std::string& pattern) {
        try {
            return std::regex_search(text, std::regex(pattern));
        } catch (const std::regex_error&) {
            return false;  // a broken pattern, or one too greedy for this text, bans nothing
        }
    };
    // The patterns are compiled anew for each call, so they come after the cheaper word search and
    // are skipped when that finds something.
    return std::any_of(m_words.begin(), m_words.end(), holds) ||
           std::any_of(m_patterns.begin(), m_patterns.end(), matches) || holds("&");
}

std::string WordFilter::applyFilter(std::string text) {
    State* state = m_automaton.begin();
    for (size_t i = 0; i < text.size(); ++i) {
        state = m_automaton.nextState(state, toLowercase(text[i]));
        if (!state->terminal) continue;
        const size_t length = state->word.size();
        // In "x BaD" the word "bad" ends at i = 4 with length 3, so bytes 2 to 4 are covered. The
        // state isn't reset, so a word that overlaps this one can still be found.
        std::fill_n(text.begin() + static_cast<ptrdiff_t>(i + 1 - length), length, '*');
    }
    return text;
}

void WordFilter::loadWordData(const engine::Value& path) {
    if (loadList(path, m_words)) m_automaton.init(m_words);
}

void WordFilter::loadRegexData(const engine::Value& path) {
    if (loadList(path, m_patterns)) m_automaton.init(m_patterns);
}

void WordFilter::initFilterWithWord(const std::vector<std::string>& words) {
    // These words reach the automaton only; m_words, which isContainsBadWord reads, stays as it
    // is.
    m_automaton.init(words);
}

bool WordFilter::loadList(const engine::Value& path, std::vector<std::string>& list) {
    const std::string file = path.text();
    KIVOLOG(">> strFullPath = %s", file);
    pugi::xml_document document;
    if (!document.load_file(file.c_str())) {
        KIVOLOG(">> WordFilter failed to load");
        return false;
    }
    KIVOLOG(">> WordFilter succeed to load");
    // Cleared only after the file has loaded, so a failure keeps the old list. A file that loads
    // but has no array leaves it empty.
    list.clear();
    for (pugi::xml_node entry : document.child("plist").child("array").children()) list.push_back(entry.child_value());
    return true;
}

}  // namespace WordFilter
