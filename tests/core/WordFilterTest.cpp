/*
 * Loads word and pattern lists from small files written on the spot, then checks rejecting and
 * masking.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "core/WordFilter.h"

namespace {

std::string listFile(const std::string& name, const std::string& entries) {
    std::ofstream(name) << "<plist><array>" << entries << "</array></plist>";
    return name;
}

}  // namespace

TEST(WordFilter, RejectsListedWordsPatternsAndTheAmpersand) {
    auto* filter = WordFilter::WordFilter::getInstance();
    EXPECT_TRUE(filter->isContainsBadWord("salt & bread"));
    // Holds only while no list is loaded.
    EXPECT_FALSE(filter->isContainsBadWord("so bad"));

    filter->loadWordData(listFile("words.plist", "<string>bad</string>"));
    // "(" is no valid pattern; it has to be skipped without losing the one after it.
    filter->loadRegexData(listFile("patterns.plist", "<string>(</string><string>b[0o]{2}</string>"));
    filter->loadWordData("missing.plist");
    EXPECT_TRUE(filter->isContainsBadWord("so bad"));
    // Rejecting by word heeds case, while masking below does not.
    EXPECT_FALSE(filter->isContainsBadWord("so BAD"));
    EXPECT_TRUE(filter->isContainsBadWord("b0o!"));
    EXPECT_EQ(filter->applyFilter("so BAD"), "so ***");
}

TEST(WordFilter, MasksWordsThatOverlap) {
    WordFilter::WordFilter filter;
    // "abc" and "bcd" share letters, so both must be found before either is masked. The Korean
    // syllable takes three bytes in UTF-8, hence three stars.
    filter.initFilterWithWord({"abc", "bcd", "빵"});
    EXPECT_EQ(filter.applyFilter("xabcd 빵e"), "x**** ***e");
}
