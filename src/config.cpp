#include "config.h"

#include "engine/jsonFile.h"
#include "engine/services.h"
#include "vq/record.h"

Config config;

void loadSettings()
{
    const std::string file = "data/settings.json";
    const auto bytes = engine::readFile(file);
    if (!bytes) return;
    const Record settings = engine::parseJsonFile(*bytes, file);
    if (settings.is_null()) return;
    config.updateHost = vq::text(settings, "updateHost");
    config.updateHostQZ = vq::text(settings, "updateHostQZ");
    config.defaultPassword = vq::text(settings, "defaultPassword");
    config.web = {vq::text(settings, "customerServicePage"), vq::text(settings, "communityPage"),
                  vq::text(settings, "communityPageKorean")};
}
