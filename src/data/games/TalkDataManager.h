// The short talks on the shop floor: somebody asks, the player gives one of three answers, and the talk ends with a
// remark that fits it. A table holds the questions, another one the closing remarks.
#pragma once

#include <array>
#include <string>
#include <type_traits>
#include <vector>

#include "core/Order.h"
#include "data/TableStore.h"

// `Answer` is a recipe, or a text.
template <class Answer>
struct TalkSelectData {
    int id = -1;
    int type = -1;  // carried along
    int npc = -1;   // the clerk who asks; -1: nobody special
    std::array<std::string, 3> lines;
    Answer good = none(), soso = none(), bad = none();

    static Answer none() {
        if constexpr (std::is_integral_v<Answer>)
            return -1;
        else
            return {};
    }
    std::string question() const { return lines[0] + '\n' + lines[1] + (lines[2].empty() ? "" : '\n' + lines[2]); }
};

struct TalkResultData {
    int id = -1, selectId = -1;  // the question that it belongs to
    std::array<std::string, 2> good, soso, bad;
};

template <class Select>
class TalkDataManager {
public:
    const std::vector<Select>& getSelectMentList() const { return m_questions.all(); }
    const std::vector<TalkResultData>& getResultMentList() const { return m_results.all(); }
    const Select* getSelectItemById(int id) const { return m_questions.find(&Select::id, id); }
    const TalkResultData* getResultItemById(int id) const { return m_results.find(&TalkResultData::id, id); }
    const TalkResultData* getResultItemBySelectItemId(int id) const {
        return m_results.find(&TalkResultData::selectId, id);
    }
    const Select* getRandomSelectItem() const { return pick(m_questions.all()); }  // null from an empty table

protected:
    TalkDataManager(const char* questions, const char* results)
        : m_questions(questions, {{"ment_num", &Select::id},
                                  {"type", &Select::type},
                                  {"npc", &Select::npc},
                                  {"ment1", &Select::lines, 0},
                                  {"ment2", &Select::lines, 1},
                                  {"ment3", &Select::lines, 2},
                                  {"good1", &Select::good},
                                  {"soso1", &Select::soso},
                                  {"bad1", &Select::bad}}),
          m_results(results, {{"result_num", &TalkResultData::id},
                              {"ment_num", &TalkResultData::selectId},
                              {"good1", &TalkResultData::good, 0},
                              {"good2", &TalkResultData::good, 1},
                              {"soso1", &TalkResultData::soso, 0},
                              {"soso2", &TalkResultData::soso, 1},
                              {"bad1", &TalkResultData::bad, 0},
                              {"bad2", &TalkResultData::bad, 1}}) {}

    TableStore<Select> m_questions;
    TableStore<TalkResultData> m_results;
};
