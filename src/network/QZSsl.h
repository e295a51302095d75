// Answers of the game server on their way from the transport's thread to the main thread.
#pragma once

#include <deque>
#include <mutex>
#include <string>

class Reply;

// One answer as it came.
struct QZSSLMSG {
    int procedure;
    int request;  // its number
    std::string data;
    bool wasSent = true;
};

// `commands` knows what becomes of an answer, and of one that can't be read and ends the session.
struct Answers {
    static void take(int request, Reply& reply);
    static void giveUp();
};

class QZSsl {
public:
    static QZSsl* sharedQZSsl();

    static const char* getProcedureName(int procedure);  // null for one that is none

    void insertMsgQueue(QZSSLMSG reply);  // from any thread

    // Hands the oldest answer to its handlers; scenes call it once or more each frame.
    void pooling();

private:
    void executeMsg(const QZSSLMSG& message);

    std::mutex m_mutex;
    std::deque<QZSSLMSG> m_replies;
    bool m_hasGivenUp = false;   // a request that the server may have done
};
