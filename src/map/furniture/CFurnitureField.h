// A field of the farm.
#pragma once

#include "map/furniture/FurnitureFunc.h"

class CFurnitureField : public FurnitureFunc {
public:
    void setTaskData(int task) NOT_BUILT();   // 0 clears it
    void changeState(int state) NOT_BUILT();  // 0 is an empty field
    int workerIndex() const { return m_workerIndex; }  // the character that works on it, or -1
    void setWorkerIndex(int index) { m_workerIndex = index; }

private:
    int m_workerIndex = -1;
};
