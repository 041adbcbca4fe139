#pragma once

#include "server/feature.h"
#include "server/world.h"

#include <vector>

namespace standIn {

// The player's mail (10) and his words to the game team (99/11): four boxes, page by page. Features that have something to
// report call `deliver`.
class Post : public Feature
{
public:
    enum Box { LETTERS, REPORTS, SAVED, ALLIANCE };
    Post(CityRecord& city, World& world, Answers& answers);
    void pass() override;                           // brings a few letters, one by one
    void furnish() override;

    struct Mail {
        int type = 0;
        Record title, content, annex = Record::array();
        std::int64_t sendId = 0;
        std::string sendName{};
        bool isTemplate = false;                    // title and content are worded by the client
        Record film{};                              // of a battle, while it is kept
    };
    void deliver(Box box, Mail mail);

private:
    struct Stored {
        std::int64_t id = 0, time = 0;
        Box origin = LETTERS;
        bool saved = false, isRead = false;
        Mail mail;
        Box box() const { return saved ? SAVED : origin; }
    };
    Record older(const Record& request) const;
    Record newer(const Record& request) const;
    Record write(const Record& letter);
    Record film(const Record& request) const;
    template <class Change> Record change(const Record& ids, Change change);
    template <class Condition> Record remove(Condition condition);
    void tellUnread();
    static Record row(const Stored& stored);
    Record unread() const;

    CityRecord& city;
    World& world;
    std::vector<Stored> mails;                      // the oldest first
    std::int64_t lastID = 40, nextLetter = 0;       // when the next one comes; 0: never
    std::size_t lettersSent = 0;
};

}  // namespace standIn
