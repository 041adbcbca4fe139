#pragma once

#include "dataMgr/dataMgr.h"
#include "playerData/mailInfo.h"
#include "vq/httpCmd.h"
#include "vq/msg.h"

#include <array>
#include <set>
#include <vector>

struct MailNews {
    enum Type { READ = 4, LIST, UNREAD, TOTAL };    // a mail was read; the box's mails, its unread ones, all unread ones changed
    Type type = TOTAL;
    int box = 0;                                    // of TOTAL: 0
    std::size_t index = 0;                          // of the mail that was read, from 0
    std::int64_t unread = 0;                        // in the box, or in all
};
template <> struct vq::ParamOf<MSG::MAIL_CHANGED> : vq::Carries<MailNews> {};

// The four mail boxes. The login tells only how much is unread; mails come by the page when somebody asks for them, the
// newer ones by themselves once a box has been looked at. What the player does to his mail holds at once, and the server
// hears of it in the same order. Mails go by their ids: their places change with every reply.
class MailCenter : public DataMgr
{
public:
    enum Box { MAIL = 1, REPORTS, SAVED, UNION };   // the server counts them from 0
    static constexpr int typeNum = 4;

    void init() override { typeMailBox = {}; }
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    const std::vector<MailInfo>& getMailQueue(int box) const { return boxOf(box).queue; }
    int indexOf(int box, std::int64_t id) const;    // from 0; it isn't there: -1
    std::int64_t getUnreadMailNum(int box) const { return boxOf(box).unreadNum; }
    std::int64_t getAllUnreadMailNum() const;
    bool haveLoaded(int box) const { return boxOf(box).loadedFlag; }
    bool isLoadFinished(int box) const { return boxOf(box).loadFinished; }
    bool haveNewer(int box) const { return boxOf(box).newerFlag; }

    void loadMail(int box);                         // what is newer on the server, else the next page of older mail
    void deleteMail(int box, const std::vector<std::int64_t>& ids);
    void deleteAllMails(int box);
    void saveMail(int box, std::int64_t id);        // into SAVED
    void unsaveMail(std::int64_t id);               // back to where it came from
    void readMails(int box, const std::vector<std::int64_t>& ids);

private:
    using Queue = std::vector<MailInfo>;
    struct MailBox {
        Queue queue;                                // as shown: mostly the unread first, then the read, the newest on top
        std::int64_t unreadNum = 0;
        std::int64_t minId = 0, maxId = 0;          // what the server has sent reaches from here to there; 0: nothing yet
        bool newerFlag = false, loadedFlag = false, loadFinished = false;
        vq::OneRequest older, newer;                // a page that is being loaded isn't asked for twice
        int clearings = 0;                          // a page that was asked for before the last one is void
        std::set<std::int64_t> gone;                // taken out here: a page under way may still bring them
        Queue returning;                            // no longer saved, but further back than the box has loaded
    };

    MailBox& boxOf(int box) { return typeMailBox.at(static_cast<std::size_t>(box - 1)); }
    const MailBox& boxOf(int box) const { return typeMailBox.at(static_cast<std::size_t>(box - 1)); }
    static Queue::iterator find(MailBox& box, std::int64_t id);
    void load(int box, bool newer);
    void receive(int box, const Record& rows, bool newer);
    void takeBack(MailBox& box);
    void tell(MailNews::Type type, int box = 0, std::size_t index = 0) const;

    std::array<MailBox, typeNum> typeMailBox;
};
