/*
 * Fills the part of the global `config` that differs between installations from two readings of
 * one settings file: the shipped copy and an updated one laid over it. The two update hosts come
 * from the shipped copy alone, everything else from the merged record.
 */
#include "config.h"

#include "engine/jsonFile.h"
#include "vq/record.h"

Config config;

void loadSettings()
{
    const std::string file = "data/settings.json";
    const Record shipped = engine::readJsonFile(file, engine::Folders::shipped);
    // A copy, so that merging the update leaves `shipped` as it was read.
    Record settings = shipped;
    if (const Record updated = engine::readJsonFile(file); !updated.is_null()) settings.update(updated);
    // A wrong host in an update could never be mended by the next one.
    config.updateHost = vq::text(shipped, "updateHost");
    config.updateHostQZ = vq::text(shipped, "updateHostQZ");
    config.defaultPassword = vq::text(settings, "defaultPassword");
    config.web = {vq::text(settings, "customerServicePage"), vq::text(settings, "communityPage"),
                  vq::text(settings, "communityPageKorean")};
    const Record& translation = vq::at(settings, "translation");
    config.translation.url = vq::text(translation, "url");
    config.translation.account = vq::text(translation, "account");
    config.translation.key = vq::text(translation, "key");
}
