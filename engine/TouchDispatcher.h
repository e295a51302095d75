// Brings touches from the application to the nodes. Screens set a TouchHandler and need none of this; scroll views take
// a touch over.
#pragma once

#include <memory>
#include <vector>

#include "engine/Node.h"
#include "engine/Touch.h"

namespace engine {

class TouchDispatcher {
public:
    struct Finger {
        int id;
        Point at;
    };

    // Each takes the fingers of one event. A finger that is not down is passed over by all but `began`.
    void began(const std::vector<Finger>& fingers);
    void moved(const std::vector<Finger>& fingers);
    void ended(const std::vector<Finger>& fingers);
    void cancelled(const std::vector<Finger>& fingers);
    void cancelAll();

    // The fingers that the wheel stands for: they press nothing. Whoever claimed them hears `cancelled`, the shop floor
    // `ended`.
    void endedPinch(const std::vector<Finger>& fingers);

    // A scroll view drags from now on: buttons and cells within it that had claimed the touch hear `cancelled`, and so
    // do scroll views around it.
    void takeOver(Touch& touch, Node& scrollView);

private:
    struct Held;  // a touch with those who claimed it
    std::vector<std::unique_ptr<Held>> m_held;
};

TouchDispatcher& touches();

}  // namespace engine
