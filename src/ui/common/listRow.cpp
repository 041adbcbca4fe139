/*
 * Scales a row for its list and widens it so that it fills the list's width after scaling.
 */
#include "ui/common/listRow.h"

#include "vq/uiHelper.h"

using namespace engine;

Ref<Node> fitRow(const ListView& list, Ref<Node> row)
{
    const Size size = row->size();
    // With a list of 900, a row of 600 and a ratio RA_scale / RA_scaleX of 0.8, the scale is 1.2,
    // the width 750 and the children move by 75; 750 x 1.2 is 900 again.
    const double scale = list.size().width / size.width * vq::uiHelper::RA_scale / vq::uiHelper::RA_scaleX;
    const double width = list.size().width / scale;
    for (const Ref<Node>& child : row->children())
        child->setPosition(child->position().x + (width - size.width) / 2, child->position().y);
    row->setSize(width, size.height);
    row->setScale(scale);
    return row;
}

void appendRow(ListView& list, const Ref<Node>& row)
{
    list.append(fitRow(list, row));
}
