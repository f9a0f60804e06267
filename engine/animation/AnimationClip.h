#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/render/Model.h"

namespace Engine {

// Where a bone, or any other object that clips move, stands in its parent.
struct PartPose {
    Vector3 position;
    Quaternion rotation;
    Vector3 scale = Vector3::One;
};

// Keys that move the parts of an object tree. "figures/hero/Idle" is a clip of that model. Others are written by hand:
// "ui/BoxOpens" is content/clips/ui/BoxOpens.xml, with a time and a value in every key (turns in degrees).
//
//     <Clip>
//         <Part name="Lid" position="0 0 0 0; 0.3 0 40 0" scale="0 1 1 1; 0.15 1.2 1.2 1; 0.3 1 1 1"/>
//     </Clip>
class AnimationClip : public Asset {
public:
    struct Part {
        std::string name;         // an object anywhere below the animated one, a path to it, or "." for itself
        PartPose rest;            // holds where there are no keys
        bool isRestKnown = true;  // hand-written clips leave it to the object
        bool moves = false, turns = false, grows = false;  // what the clip decides
    };

    float Length() const { return length; }
    bool IsLoop() const { return isLoop; }
    float GroundSpeed() const { return groundSpeed; }  // metres a second at which the boots don't slide; 0: none
    const std::vector<Model::ClipEvent>& Events() const { return events; }
    const std::vector<Part>& Parts() const { return parts; }

    // One pose for each part. Times beyond the ends give the first and the last pose.
    void Sample(float time, std::span<PartPose> poses) const;

    // Writes the pose of that time to the objects below the given one.
    void PutOn(SceneObject& root, float time) const;
    static SceneObject* FindPart(SceneObject& root, const std::string& name);
    static void Write(SceneObject& object, const Part& part, const PartPose& pose);

private:
    friend class ClipBuilder;

    // Channels whose keys lie at the same times share them.
    struct Track {
        int timeline = -1;
        std::vector<float> values;
    };
    struct Tracks {
        Track position, rotation, scale;
    };
    struct Moment {
        std::size_t key;
        float fraction;  // of the way to the next key
    };
    Moment At(const std::vector<float>& times, float time) const;

    float length = 0;
    bool isLoop = false;
    bool isSmooth = false;  // eases in and out between two keys
    float groundSpeed = 0;
    std::vector<Model::ClipEvent> events;
    std::vector<Part> parts;
    std::vector<Tracks> tracks;  // of the part with the same number
    std::vector<std::vector<float>> timelines;
};

}
