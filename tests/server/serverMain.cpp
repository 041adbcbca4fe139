#include "server/city.h"
#include "server/gameServer.h"
#include "vq/gameDataLoader.h"

#include <csignal>
#include <cstdio>
#include <cstdlib>

// gameServer [port]: one small city to play in, until it is told to end. With NEW_LORD set its lord begins his first day.
int main(int count, char** words)
{
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    sigprocmask(SIG_BLOCK, &ends, nullptr);  // before the server's threads start: they inherit it

    vq::gameDataLoader::loadLanguage();      // some rules stand in texts
    GameServer server(count > 1 ? std::atoi(words[1]) : 0);
    if (std::getenv("NEW_LORD")) server.city().welcome();
    else server.city().furnish(!std::getenv("NO_ALLIANCE"));
    if (server.port() == 0) {
        std::fprintf(stderr, "port %s is taken\n", words[1]);
        return 1;
    }
    std::printf("%d\n", server.port());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
    return 0;
}
