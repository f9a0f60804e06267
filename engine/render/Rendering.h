#pragma once

#include <filesystem>

namespace Engine {

class Camera;
class Material;
class WorldLight;

// Draws the frame: shadows, then each camera's solid things, see-through things and world canvases, then the screen's
// canvases with the particle systems among them.
class Rendering {
public:
    static void Start();            // once a graphics context exists
    static void UpdateParticles();  // particles and trails
    // What lies behind a page that fills the screen is left out. When nothing on the screen has changed, the picture of
    // the last frame stays.
    static void DrawFrame();
    // Whatever a page hides now will soon be seen. The next frames do what its first picture would have to wait for,
    // such as compiling shaders, in steps that are too short to notice.
    static void PrepareHidden();
    static constexpr int StepsToPrepare = 5;
    static bool IsStill();             // nothing was drawn in the last frame
    static void DrawAgain();           // something may have happened to the picture on the screen
    static void Draw(Camera& camera);  // now, whether it is on or not
    static void Stop();

    // The light of the world that is played.
    static const WorldLight& Light();
    static void SetLight(WorldLight* light);

    // Width and height of the 3D picture as a part of the screen's, 0.1 to 1. The interface keeps full sharpness, and
    // the picture never gets narrower than 540 pixels: on small screens it would be a blur.
    static void SetScale(float scale);

    // What weak devices do without, most costly first.
    enum class Quality {
        Full,
        JaggedEdges,
        HardShadows,
        NoShadows  // a dark spot below everything alive
    };
    static void SetQuality(Quality quality);

    // Draws lines around whatever stands out from what is behind it, before see-through things: a pass over the picture
    // with the shader "Hidden/FPS/OutlinePostDepth". No material: no pass. At half size everything solid is blurred.
    static void SetOutlinePass(Material* material, bool atHalfSize);

    // Writes what was last drawn as a PNG file, its folder too.
    static bool SavePicture(const std::filesystem::path& file);

    static int DrawCalls();  // of the last frame
};

}
