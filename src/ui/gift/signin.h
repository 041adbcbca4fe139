#pragma once

#include "ui/ui.h"

// The month's calendar of gifts, and the boxes for days in a row.
class UI_signin : public UI
{
public:
    UI_signin();

private:
    void showDay(Node& cell, int day);
    void showBoxes();
    void showSigned();
    void press();
    void signedIn(const Record& reply);

    Node* today = nullptr;                          // its cell
};
