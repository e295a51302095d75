// What tables and stores ask of the player and his shop, which live higher up. `state` answers, `map` for what stands
// on the floor, and the lessons for themselves.
#pragma once

namespace player {

int level();
int levelInView();             // of the friend whose shop is shown, else his own
int fame();
int shopRank();                // the stars of his shop's class
int shopSize(int floor);       // how often it was enlarged
int farmSize();
int today();                   // the server's, YYMMDD; 0 before it has told the time
int floorInView();             // 0 is the ground floor, -1 the basement
int standing(int type);        // how many pieces of this type stand in his shop
bool isFull(int kind);         // no more furniture of this kind may stand on the floor in view
int onStands(int recipe);      // goods that are being put on stands
bool isTraining(int hero);     // by his local index
bool isInLesson();
bool hasLearnedFirst();        // the lessons until his shop is complete; quests follow them

}  // namespace player
