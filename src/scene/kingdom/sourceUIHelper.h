#pragma once

#include "ui/bigMap/sourceDialogs.h"
#include "vq/msg.h"

class ConflictManager;

// Keeps the dialog of a resource field in step with whoever gathers there: when that changes another one takes its place.
class SourceUIHelper : public vq::MsgHandler
{
public:
    explicit SourceUIHelper(const ConflictManager& armies);
    void openSourceUI(Ref<SourceDialog> opened) { dialog = std::move(opened); }
    void closeSourceUI() { dialog = nullptr; }

private:
    void sync();
    const ConflictManager& armies;
    Ref<SourceDialog> dialog;                       // the one it looks after
};

template <> struct vq::ParamOf<MSG::SOURCEUI_CLOSE> : vq::Carries<> {};
