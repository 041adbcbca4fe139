/*
 * Keeps one tree layout in the list and redraws its parts in place. `show` fills the place named
 * after a node's id, then lights or darkens the line of the same name and the further lines of the
 * node. Places and lines are looked up by name on each call, so the layout decides what can be
 * drawn.
 */
#include "ui/common/learningTree.h"

#include "config.h"
#include "engine/layout.h"

#include <fmt/format.h>

using namespace engine;

namespace {

constexpr Color onParchment{81, 47, 14}, onDark{196, 176, 146};

// Each shape of line has two pictures: skillLine_lockH.png, skillLine_unlockH.png.
void lightAll(Node& piece, bool lit)
{
    if (auto* image = dynamic_cast<Image*>(&piece)) {
        constexpr std::string_view dark = "_lock", light = "_unlock";
        std::string path = image->path();
        const std::string_view from = lit ? dark : light, to = lit ? light : dark;
        // Lit, "skillLine_lockH.png" becomes "skillLine_unlockH.png". "_unlock" doesn't contain
        // "_lock", so a piece that is lit already stays as it is, as does a picture with neither
        // word.
        if (const std::size_t at = path.find(from); at != std::string::npos) image->setImage(path.replace(at, from.size(), to));
    }
    // A line may be made of several images, so the change goes down to all its descendants.
    for (const Ref<Node>& part : piece.children()) lightAll(*part, lit);
}

}  // namespace

LearningTree::LearningTree(ListView& list, const std::string& layout)
    : tree(loadLayout(config.dirUI.root + layout)), pattern(loadLayout(config.dirUI.root + "treeNode.json"))
{
    list.append(tree);
}

Node* LearningTree::show(const TreeNode& node)
{
    Node* place = tree->get("Panel_nodes").find(std::to_string(node.id));
    if (!place) return nullptr;
    // The pattern is cloned into an empty place only; a later call reuses that content.
    if (place->children().empty()) place->addChild(pattern->clone());
    place->get<Image>("Image_icon").setImage(node.picture);
    auto& name = place->get<Label>("Label_name");
    name.setText(node.name);
    name.setTextColor(node.locked ? onDark : onParchment);
    place->get<Label>("Label_lv").setText(fmt::format("{}/{}", node.level, node.highest));
    place->get<ProgressBar>("ProgressBar_lv").setShare(node.level, node.highest);
    place->get("Image_lock").setVisible(node.locked);
    place->get("Panel_body").setTint(node.locked ? Color{64, 64, 64} : Color{});

    light(std::to_string(node.id), !node.locked);
    // These lines take the state of this node on each call, so a different look set through
    // `light` has to be set again after `show`.
    for (const std::string& line : node.lines) light(line, !node.locked);
    return place;
}

void LearningTree::light(const std::string& line, bool lit)
{
    if (Node* piece = tree->get("Panel_lines").find(line)) lightAll(*piece, lit);
}
