#pragma once

#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;

// Plays a level as a fair player does: keeps its distance, steps aside, picks up what has dropped, opens chests, and
// walks out. Sees where things are, but acts with the thumb alone.
class LevelPlayer {
public:
    enum class Manner { Fair, NeverStandsStill, AlwaysStandsStill };  // while there are enemies
    explicit LevelPlayer(GamePlayer& player, Manner manner = Manner::Fair) : player(player), manner(manner) {}

    // Plays on until the level is won or lost, or the time is over. True when it is won.
    bool Play(float atMostSeconds);

    float SecondsPlayed() const { return secondsPlayed; }
    float LowestHealth() const { return lowestHealth; }  // share of all
    int HardestRoom() const { return hardestRoom; }      // where it was lowest; the first one is 1
    bool HasDied() const { return hasDied; }

private:
    void Step();
    void Fight(const BaseEnemyBehavior& enemy);
    void Evade(Vector3 away);
    // Towards the next corner of the way there.
    void WalkTo(Vector3 goal);
    void Steer(Vector3 direction);

    GamePlayer& player;
    const Manner manner;
    float secondsPlayed = 0, lowestHealth = 1;
    int hardestRoom = 1;
    float side = 1, secondsOfTurn = 0;
    float shootingSeconds = 1.2f;  // of this turn: no clock's rhythm, or he would meet an enemy's again and again
    bool couldHit = false;
    Vector3 flight;             // from what is about to explode
    float secondsAtChests = 0;  // in this room
    Vector3 lastDrop;           // the next one is the nearest to it: he doesn't waver between two behind walls
    bool isThumbDown = false;
    bool hasDied = false;
};

}
