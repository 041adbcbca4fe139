#pragma once

#include "ui/ui.h"

struct EquipMaterialRow;
struct GemRow;

// Shows one gem or material; a touch closes it.
class UI_gemMaterialInfo : public UI
{
public:
    explicit UI_gemMaterialInfo(const GemRow& gem);
    explicit UI_gemMaterialInfo(const EquipMaterialRow& material);

private:
    void open(const std::string& picture, const std::string& name);
};

void showFirstItem(UI& asking, const Record& items);    // sid, count, ...: when the first is a gem or a material
