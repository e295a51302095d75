// When the player would be asked to rate the game, and whether he has done so.
#pragma once

class ReviewPopupManager {
public:
    enum State { kUnknown = 0, kNotReviewed = 1, kReviewed = 2 };  // as the server has it

    static ReviewPopupManager* getInstance() {
        static auto* const manager = new ReviewPopupManager;
        return manager;
    }

    // Moments at which a player is in a good mood.
    static bool isOpenLevel(int level);
    static bool isOpenNormalCrewGrade(int grade) { return grade > 2; }
    static bool isOpenHighCrewGrade(int level, int grade) { return grade >= (level >= 13 && level <= 19 ? 4 : 5); }
    static bool isOpenEquipmentGrade(int level, int grade) { return isOpenHighCrewGrade(level, grade); }
    static bool isOpenGetRealTicket(int level) { return level > 12; }
    void openReviewPopup() {}                                      // this edition does not ask

    void saveServerInfo(int state);
    void saveReview();                                             // he has rated it
};
