#pragma once

#include <vector>

#include "engine/render/MeshRenderer.h"

namespace Tolvane {

using namespace Engine;

// The two looks of an enemy: elites wear gold.
//
//     <eliteCase><pairs><Pair renderer="Body/Skin" eliteMesh="figures/bat/Skin Elite"/></pairs></eliteCase>
class EliteCase {
public:
    void SetElite();
    void SetRegular();

private:
    struct MeshPair {
        Ref<MeshRenderer> renderer;
        Ref<Mesh> simpleMesh, eliteMesh;  // left out: what the renderer shows
        BOOST_DESCRIBE_CLASS(MeshPair, (), (renderer, simpleMesh, eliteMesh), (), ())
    };
    void Validate();

    std::vector<MeshPair> pairs;
    bool isValidated = false;
    BOOST_DESCRIBE_CLASS(EliteCase, (), (), (), (pairs))
};

}
