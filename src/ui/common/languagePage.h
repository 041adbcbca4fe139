#pragma once

#include "ui/ui.h"

// The languages to choose from, one of them marked.
class LanguagePage : public UI
{
protected:
    void openLanguages(const std::string& title, std::int64_t marked);
    void mark(std::int64_t id);
    std::int64_t marked() const { return current; }
    virtual void choose(int id) = 0;                // another one than the marked
    static std::string placeOf(std::int64_t id);    // the language's picture

private:
    void setBorder(std::int64_t id, const char* picture);
    std::int64_t current = 0;
};
