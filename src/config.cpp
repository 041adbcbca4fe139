#include "config.h"

#include "engine/log.h"
#include "engine/services.h"
#include "vq/record.h"

Config config;

void loadSettings()
{
    const std::string file = "data/settings.json";
    const auto bytes = engine::readFile(file);
    if (!bytes) return;
    const Record settings = vq::parseRecord(*bytes);
    if (!settings.is_object()) return engine::logLine(file + ": not a readable JSON object");
    config.updateHost = vq::text(settings, "updateHost");
    config.updateHostQZ = vq::text(settings, "updateHostQZ");
    config.defaultPassword = vq::text(settings, "defaultPassword");
}
