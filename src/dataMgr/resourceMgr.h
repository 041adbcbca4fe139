#pragma once

#include "dataMgr/dataMgr.h"

#include <map>
#include <string>

// Stocks of the six resources: "gold" (diamonds), "silver", "food", "wood", "rock", "mine". Only the server lets them
// grow. What is spent here may leave less than nothing until its next word.
class ResourceMgr : public DataMgr
{
public:
    void init() override { stock.clear(); }
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    std::int64_t getResource(const std::string& code) const;
    std::string getResourceShow(const std::string& code) const;     // as headers show it
    void setResource(const std::string& code, std::int64_t n);
    void addResource(const std::string& code, std::int64_t n) { setResource(code, getResource(code) + n); }
    void expendResource(const std::string& code, std::int64_t n) { setResource(code, getResource(code) - n); }

private:
    std::map<std::string, std::int64_t> stock;
};

struct ResourceNews { std::string name; std::int64_t num = 0; };
template <> struct vq::ParamOf<MSG::RESOURCE_CHANGED> : vq::Carries<ResourceNews> {};
