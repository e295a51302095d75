/*
 * Works out a cell's formulas while reading them, without building a tree first. calculated()
 * finds the formulas in a cell and gives each to a fresh Formula, whose reading methods share the
 * position m_at and move it on. They call one another from the loosest binding to the tightest,
 * comparison, sum, product and factor, and a bracket leads back to comparison. Other cells are
 * asked for through cellOf as their names are read, and faults found here leave as
 * std::runtime_error.
 */
#include "pack/Formula.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <stdexcept>
#include <string_view>
#include <vector>

namespace pack {

namespace {

// Holds only references to the text and to cellOf, so both must outlive it. m_at never goes back,
// so an object gives its value once.
class Formula {
public:
    Formula(const std::string& text, const CellOf& cellOf) : m_text(text), m_cellOf(cellOf) {}

    double value() {
        const double result = comparison();
        if (next()) fail("'" + m_text.substr(m_at) + "' is too much");
        return result;
    }

private:
    [[noreturn]] void fail(const std::string& fault) const {
        throw std::runtime_error("formula '" + m_text + "': " + fault);
    }

    char next() {
        while (m_at < m_text.size() && m_text[m_at] == ' ') ++m_at;
        return m_at < m_text.size() ? m_text[m_at] : 0;
    }
    bool take(std::string_view sign) {
        next();
        if (m_text.compare(m_at, sign.size(), sign) != 0) return false;
        m_at += sign.size();
        return true;
    }

    // Takes one comparison at most: of 1<2<3 the rest, <3, stays unread, and value() refuses it.
    double comparison() {
        const double left = sum();
        // The longer signs go first, or "<" would take the start of "<=" and leave "=" for sum()
        // to stumble over.
        if (take("<=")) return left <= sum();
        if (take(">=")) return left >= sum();
        if (take("==")) return left == sum();
        if (take("!=")) return left != sum();
        if (take("<")) return left < sum();
        if (take(">")) return left > sum();
        return left;
    }
    // The loop groups from the left: 10-3-2 is 5, not 9.
    double sum() {
        double result = product();
        for (;;) {
            if (take("+"))
                result += product();
            else if (take("-"))
                result -= product();
            else
                return result;
        }
    }
    double product() {
        double result = factor();
        for (;;) {
            const char sign = next();
            if (sign != '*' && sign != '/' && sign != '%') return result;
            ++m_at;
            const double by = factor();
            // Covers % as well as /. The remainder keeps the sign of its left side: -7%3 is -1.
            if (sign != '*' && by == 0) fail("divides by zero");
            result = sign == '*' ? result * by : sign == '/' ? result / by : std::fmod(result, by);
        }
    }
    double factor() {
        if (take("-")) return -factor();
        if (take("(")) return bracketed().front();
        const char first = next();
        if (std::isdigit(first) || first == '.') {
            char* end = nullptr;
            const double number = std::strtod(m_text.c_str() + m_at, &end);
            m_at = end - m_text.c_str();
            return number;
        }
        const size_t start = m_at;
        while (std::isalnum(m_text[m_at]) || m_text[m_at] == '_') ++m_at;
        if (m_at == start) fail(first ? std::string("did not expect '") + first + "'" : "ends too early");
        const std::string name = m_text.substr(start, m_at - start);
        // Only a bracket behind it makes a name a function; without one, even min is a column.
        return take("(") ? call(name, bracketed()) : m_cellOf(name);
    }

    // What stands between brackets, the first of which has been read.
    std::vector<double> bracketed() {
        std::vector<double> values;
        do values.push_back(comparison());
        while (take(","));
        if (!take(")")) fail("a bracket is missing");
        return values;
    }
    double call(const std::string& name, const std::vector<double>& values) const {
        if (name == "min") return *std::ranges::min_element(values);
        if (name == "max") return *std::ranges::max_element(values);
        // The second factor stays 1 up to level 13 and grows from there: earned(25) is 26 * 3 =
        // 78.
        if (name == "earned") return (values[0] + 1) * std::max(1., (values[0] - 7) / 6);
        if (name == "gems") return values[0] / 250;
        if (name != "pick") fail("no function is called " + name);
        const double place = values[0];
        // values[0] is the number itself, so place serves directly as the index: pick(2,10,20,30)
        // gives 20, and 1 to 3 are allowed. Written with "!" so that NaN fails too; a fraction is
        // cut off, 2.9 to 2.
        if (!(place >= 1 && place < double(values.size()))) fail("picks a value that is not there");
        return values[size_t(place)];
    }

    const std::string& m_text;
    const CellOf& m_cellOf;
    size_t m_at = 0;
};

std::string resultOf(const std::string& formula, const CellOf& cellOf) {
    // llround takes halves away from zero: 2.5 becomes 3 and -2.5 becomes -3.
    return std::to_string(std::llround(Formula(formula, cellOf).value()));
}

}  // namespace

std::string calculated(const std::string& cell, const CellOf& cellOf) {
    if (cell[0] == '=') return resultOf(cell.substr(1), cellOf);
    std::string text = cell;
    // With level 3, "2,{=60*(level+1)}" becomes "2,240": the braces go too, and the search resumes
    // behind the result. A cell without "{=" comes back unchanged, an empty one too.
    for (size_t at = 0; (at = text.find("{=", at)) != std::string::npos;) {
        const size_t end = text.find('}', at);
        if (end == std::string::npos) throw std::runtime_error("'}' is missing after '" + text.substr(at) + "'");
        const std::string result = resultOf(text.substr(at + 2, end - at - 2), cellOf);
        text.replace(at, end + 1 - at, result);
        at += result.size();
    }
    return text;
}

}  // namespace pack
