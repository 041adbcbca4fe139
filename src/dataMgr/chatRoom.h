#pragma once

#include "dataMgr/dataMgr.h"

#include <deque>
#include <optional>
#include <string>

// Chat lines and system notices. Notices are shown one after another, each once.
class ChatRoom : public DataMgr
{
public:
    void init() override;

    void addNotice(const Record& chat);                     // a chat record with `text`
    std::optional<std::string> curShowNotice() const;       // none: all were shown
    std::optional<std::string> nextShowNotice();            // moves on

    // The newest chat line and the one before it; a null record: none.
    const Record& getLastChatInfo() const { return last; }
    const Record& getPenultChatInfo() const { return penult; }

private:
    std::deque<std::string> notices;
    std::size_t cursor = 0;
    Record last, penult;
};

struct ChatNews { int type = 0; std::int64_t id = 0; Record chat; };
template <> struct vq::ParamOf<MSG::CHATINFO_NEW> : vq::Carries<ChatNews> {};
