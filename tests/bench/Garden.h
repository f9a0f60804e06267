/*
 * Starts an engine that makes pictures of a given size and fills its scene with a room, a fight
 * and a camera. The destructor stops the engine, so what Fight() returns is to be used only while
 * the Garden lives.
 */
#pragma once

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/render/Rendering.h"
#include "engine/render/bake/RoomTemplate.h"
#include "tests/engine/DressedRoom.h"

namespace Engine {

// An engine that shows the fullest garden in the middle of a fight, without smoothed edges.
class Garden {
public:
    Garden(int width, int height) {
        ApplicationSettings settings;
        settings.packageIdentifier = "bench";
        settings.dataFolder = "build/bench-data";
        settings.display = Display::Pictures;
        settings.width = width;
        settings.height = height;
        LogCapture complaintsAboutTheMissingScene;
        Application::Start(std::move(settings));
        Rendering::SetQuality(Rendering::Quality::JaggedEdges);
        const DressedRoom::World& world = DressedRoom::Worlds().front();
        // The pieces are merged into one template first; the fight is added afterwards and stays
        // an object of its own.
        Clone(*RoomTemplate::Merge(*DressedRoom::Pieces(world), world.name));
        fight = &DressedRoom::AddFight(world);
        DressedRoom::AddCamera();
    }
    ~Garden() { Application::Stop(); }

    SceneObject& Fight() { return *fight; }

private:
    Ref<SceneObject> fight;
};

}
