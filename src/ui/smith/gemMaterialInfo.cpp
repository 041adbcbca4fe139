#include "ui/smith/gemMaterialInfo.h"

#include "game.h"

using namespace engine;

UI_gemMaterialInfo::UI_gemMaterialInfo(const GemRow& gem)
{
    open(config.dirUI.gem + std::to_string(gem.type), gem.name);
}

UI_gemMaterialInfo::UI_gemMaterialInfo(const EquipMaterialRow& material)
{
    open(config.dirUI.material + std::to_string(material.type), material.name);
}

void UI_gemMaterialInfo::open(const std::string& picture, const std::string& name)
{
    openPlain("gemMaterialInfo.json");
    widget<Image>("ImageView_item").setImage(picture + ".png");
    label("Label_name").setText(name);
    onTap(*root, [this] { close(); });
}

void showFirstItem(UI& asking, const Record& items)
{
    const std::int64_t sid = vq::num(items, 0);
    const auto isIt = [sid](const auto& row) { return row.sid == sid; };
    if (const GemRow* gem = game.data.gem.find(isIt)) asking.addModalUI(make<UI_gemMaterialInfo>(*gem));
    else if (const EquipMaterialRow* material = game.data.equipMaterial.find(isIt)) asking.addModalUI(make<UI_gemMaterialInfo>(*material));
}
