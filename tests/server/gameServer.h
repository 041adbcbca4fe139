#pragma once

#include "vq/record.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

class City;

// The stand-in game server, on the loopback address. It speaks the client's protocol, answers what a test tells it and
// asks its City for everything else; it also serves the files of the update host.
class GameServer
{
public:
    struct Post {
        std::string command;                        // "action/operation"
        std::string path;                           // what stands before it; the address of a kingdom
        std::map<std::string, std::string> fields;  // decoded form fields
        std::string body;                           // as it came
    };
    explicit GameServer(int port = 0);              // 0: any free port
    ~GameServer();
    GameServer(const GameServer&) = delete;
    GameServer& operator=(const GameServer&) = delete;

    int port() const;                               // 0: the port is taken
    std::string url() const;                        // "http://127.0.0.1:8930/"
    City& city();                                   // change it only while no request is open

    // --- what it answers. The latest word on an operation holds; replies for once come first, in their order.
    void reply(int channel, int type, Record result);
    void replyOnce(int channel, int type, Record result);
    void replyLogin(Record result);                 // whole; the city's own login record is city().login()
    void replyCommand(const std::string& command, Record result);       // "action/create", "action/world", ...
    void replyCommandOnce(const std::string& command, Record result);
    void replyText(const std::string& body);        // the next post gets these bytes, readable or not
    void heart(Record heart);                       // rides on the next reply
    void fail(int times, int status = 0);           // the next posts fail; status 0: the connection breaks off
    void hold();                                    // posts wait for their answers until release()
    void release();
    std::size_t held() const;                       // posts that wait
    void serveFile(const std::string& path, std::string bytes);         // "update/1.0/version.txt"
    void removeFile(const std::string& path);

    // --- what it heard
    // What the client asks by itself every now and then: for chat lines, for the alliance's event. Never held back.
    std::set<std::pair<int, int>> regular{{17, 1}, {23, 3}};
    bool isRegular(const Record& operation) const;
    std::vector<Post> posts() const;
    std::vector<Record> operations() const;         // each record of each operation post, repeated posts included;
                                                    // channel 0 is no player's and stays out, and so do
                                                    // the regular questions
    Record lastOperation() const;                   // null: none yet
    std::vector<std::string> gets() const;          // paths of files that were asked for
    std::vector<std::string> takeFaults();          // its own, since the last question: exceptions that it met while answering
    void forget();                                  // what it heard so far

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};
