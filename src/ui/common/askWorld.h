#pragma once

#include "ui/ui.h"

// Asks the server of a kingdom (0: the player's own) with a spinner on `screen`. The screen lives until the answer;
// `onSuccess` gets result 0 only. A kingdom that doesn't answer leaves the screen as it is, with a hint.
void askWorld(UI& screen, int type, std::int64_t kingdom, Record fields, vq::ReplyFn onSuccess, std::function<void()> onRefused = {},
              Node* tapped = nullptr);
