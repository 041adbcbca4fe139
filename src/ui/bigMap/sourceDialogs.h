#pragma once

#include "ui/bigMap/tileDialog.h"

// Whose army works on the field; NONE: nobody's.
globalData::ARMY_BELONG occupierOf(const TileInfo& field);

// A resource field of the kingdom map as a dialog. There is one for each kind of occupier; SourceUIHelper keeps an open
// one in step with its field.
class SourceDialog : public TileDialog
{
public:
    static Ref<SourceDialog> create(const TileInfo& tile);      // for whoever gathers there
    globalData::ARMY_BELONG getType() const { return occupierOf(tileInfo); }
    virtual void updateInfo() {}
    void onRemove() override;

protected:
    SourceDialog(const TileInfo& tile, const std::vector<Action>& actions);
    void showOccupier(const std::string& name, int rank);       // rank in his alliance; 0: none
};

struct UI_source : SourceDialog { explicit UI_source(const TileInfo& tile); };
struct UI_enemySource : SourceDialog { explicit UI_enemySource(const TileInfo& tile); };
struct UI_unionSource : SourceDialog { explicit UI_unionSource(const TileInfo& tile); };

// The player's own army at work. Diamonds come home in whole ones only, so their bar moves in steps and a second one shows
// the way to the next.
class UI_mySource : public SourceDialog
{
public:
    explicit UI_mySource(const TileInfo& tile);                 // nobody gathers there: closes
    void heartbeat(double dt) override;
    void updateInfo() override;

private:
    void showMe();
    bool diamonds = false;
    std::int64_t loaded = 0;                                    // what the army will have gathered
};

class UI_sourceInformation : public UI
{
public:
    UI_sourceInformation();
};
