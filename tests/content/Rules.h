#pragma once

#include "tests/content/Content.h"

namespace Tolvane {

// What authors may get wrong, one source file an area. The game takes a default for whatever it can't read and says
// nothing, so it is said here.

void CheckCells(Content& content);  // the columns of each table and how their cells are written
void CheckKeys(Content& content);   // no id twice
void CheckTexts(Content& content);
void CheckItems(Content& content);    // items, drop pools and what is in a parcel
void CheckWeapons(Content& content);  // weapons, attributes and constants of the damage
void CheckWorkshop(Content& content);
void CheckCampaign(Content& content);  // levels, enemies, the tower
void CheckLobby(Content& content);     // shop, tasks, talk, unlocking

// All of them; the later ones only when every cell can be read.
void CheckContent(Content& content);

}
