/*
 * Shows the player's applications on one tab and the invitations to him on the other, both with
 * the same kind of row. Each change of tab loads its list anew; nothing is kept between them.
 * Dropping a row goes through a question and a request, and accepting an invitation leads into the
 * alliance.
 */
#include "ui/union/unionInvites.h"

#include "obj/alliance/unionRecords.h"
#include "ui/msgBox/msgBox.h"
#include "ui/union/enterAlliance.h"
#include "ui/union/unionInfo.h"
#include "ui/union/unionRow.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
enum List { APPLICATIONS = 1, INVITATIONS };
}

UI_unionInvites::UI_unionInvites()
{
    openPlain("unionInvites.json");
    tabs.wire(*root, [this] { load(); });
    load();
}

void UI_unionInvites::load()
{
    list("ListView_unions").clear();
    const bool own = tabs.chosen() == APPLICATIONS;
    operate(nullptr, allianceChannel, own ? 21 : 22, Record::object(), [this, own](const Record& reply) {
        // The two requests name their rows differently. If the reply has no array there, the page
        // stays as it is, without rows and without a change to the empty panel.
        if (const Record& unions = vq::at(reply, own ? "member" : "league"); unions.is_array()) show(unions);
    });
}

void UI_unionInvites::show(const Record& unions)
{
    const bool own = tabs.chosen() == APPLICATIONS;
    widget("Panel_empty").setVisible(unions.empty());
    label("Label_empty").setText(getStrByID(own ? 73004 : 73005));
    for (const Record& row : unions) {
        if (own) addApplication(parseUnionInfo(row));
        else addInvitation(parseUnionInfo(row));
    }
}

void UI_unionInvites::addApplication(const UnionInfo& info)
{
    const Ref<Node> row = addUnionRow(list("ListView_unions"), info);
    // The common row has buttons to join and to refuse. An application has nothing to accept, so
    // one is hidden and the other, with a new caption, withdraws it.
    row->get("Button_join").setVisible(false);
    row->get<Button>("Button_refuse").setCaption(getStrByID(1848));
    onTap(row->get("Button_view"), [this, id = info.id] { addUI(make<UI_unionInfo>(id)); });
    onTap(row->get("Button_refuse"), [this, id = info.id, &row = *row] { askToDrop(row, 36, id, 5205, 5206); });
}

void UI_unionInvites::addInvitation(const UnionInfo& info)
{
    const Ref<Node> row = addUnionRow(list("ListView_unions"), info);
    onTap(row->get("Button_view"), [this, id = info.id] { addUI(make<UI_unionInfo>(id)); });
    onTap(row->get("Button_refuse"), [this, id = info.id, &row = *row] { askToDrop(row, 35, id, 5207, 5208); });
    onTap(row->get("Button_join"), [this, id = info.id, &row = *row] {
        operate(&row.get("Button_join"), allianceChannel, 18, {{"id", id}}, [this, id](const Record& reply) {
            // A reply without an id falls back to the one that was asked for.
            enterAlliance(*this, vq::num(reply, "id", id));
        });
    });
}

void UI_unionInvites::askToDrop(Node& row, int type, std::int64_t union_, int title, int question)
{
    // The Ref keeps the row valid through the question and the request, even if the list is loaded
    // again meanwhile. The row goes only when the reply is there, so a player who declines the
    // question keeps it.
    UI_msgBox::ask(*this, title, question, [this, row = Ref<Node>(&row), type, union_] {
        operate(&row->get("Button_refuse"), allianceChannel, type, {{"id", union_}}, [this, row](const Record&) {
            list("ListView_unions").remove(row.get());
        });
    });
}
