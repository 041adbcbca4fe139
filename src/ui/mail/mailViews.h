#pragma once

#include "ui/mail/mailPage.h"

void showMail(MailPage& page);                      // by its type; one without a view of its own is plain text

void letter(MailPage& page);                        // from a player or, as a notice, from the game
void gameTeamLetter(MailPage& page);

void battleReport(MailPage& page);
void bossReport(MailPage& page);
void scoutReport(MailPage& page);
void scoutedNotice(MailPage& page);
void warAlarm(MailPage& page);

void gatherReport(MailPage& page);
void occupyReport(MailPage& page);
void retreatReport(MailPage& page);

void equipmentMade(MailPage& page);
void donation(MailPage& page);
void eventReward(MailPage& page);                   // of the player or of his alliance, for points or for a rank
void throneMail(MailPage& page);                    // the throne, and the titles that its king grants
