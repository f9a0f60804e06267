#pragma once

#include <boost/describe/enum.hpp>

#include "engine/render/Renderer.h"

namespace Engine {

// Many small flat pictures that are born, fly and fade: sparks, smoke, glitter. An effect is a template whose objects
// carry one system each.
//
//     <Object name="Minigun Hit">
//         <ParticleSystem look="Spark" burst="8" lifetime="0.1 0.2" speed="3 5" size="0.2 0.3" sizes="1; 1; 0"
//                         endAction="SwitchOff"/>
//     </Object>
//
// Particles are born in the frame's particle step, at the place, turn and size that the object has by then.
// Two numbers are a range; every particle draws its own value from it.
class ParticleSystem final : public Renderer {
public:
    enum class Look { Disc, Glow, Cloud, Spark, Star, Ring, Square, Confetti };
    BOOST_DESCRIBE_NESTED_ENUM(Look, Disc, Glow, Cloud, Spark, Star, Ring, Square, Confetti)
    // A dome stands on the floor, where a ball would sink into it; a circle lies on it; a cone opens forward.
    enum class Source { Point, Ball, Dome, Circle, Cone };
    BOOST_DESCRIBE_NESTED_ENUM(Source, Point, Ball, Dome, Circle, Cone)
    enum class EndAction { Nothing, SwitchOff };  // what happens to the object when all has ended, children included
    BOOST_DESCRIBE_NESTED_ENUM(EndAction, Nothing, SwitchOff)

    // Each of them reaches the systems below its object as well.
    void Play();
    void StopEmitting();  // living particles run out
    void StopAndClear();

    bool IsPlaying() const { return isEmitting || !particles.empty(); }
    int ParticleCount() const { return static_cast<int>(particles.size()); }

    // Among the canvases of the screen, for systems below one of them.
    int Order() const { return order; }
    void SetOrder(int newOrder) { order = newOrder; }
    bool IsOnScreen() const;

    Bounds WorldBounds() const override;
    bool IsSeeThrough() const override { return !IsOnScreen(); }
    void AddTo(SeeThroughList& list) const override;
    void OnEnabled() override;
    void OnDisabled() override;

    static void UpdateAll(float seconds);

private:
    struct Particle {
        Vector3 position, velocity;  // in the world, or in the object while it moves with it
        float age, lifetime, size, angle, spin;
        Color color;
    };
    void Update(float seconds);
    void Emit(int count);
    bool HasEnded();
    template <class Operation>
    void ForEachBelow(const Operation& operation);

    std::vector<Particle> particles;
    bool isEmitting = false;
    float time = 0, owed = 0;

    Look look = Look::Glow;
    Source source = Source::Point;
    EndAction endAction = EndAction::Nothing;
    bool playsAtStart = true, isLoop = false, movesWithObject = false, isGlow = false, liesFlat = false;
    float delay = 0, duration = 1;  // seconds before the first one, and in which they are born
    int burst = 0;                  // born at once at the start
    float rate = 0;                 // born in a second
    float radius = 0, angle = 25;   // of the source; the cone's half opening in degrees
    Vector2 lifetime{1, 1}, speed{0, 0}, size{0.2f, 0.2f}, turn{0, 0}, spin{0, 0};  // degrees; degrees a second
    float gravity = 0, drag = 0;  // metres a second squared; part of the speed lost in a second
    Color color;
    std::vector<Color> colors;  // one after the other over the life, times the colour; empty: fades out at
                                // the end. Confetti takes any one of them.
    std::vector<float> sizes;   // the same for the size; empty: always 1
    int order = 0;
    BOOST_DESCRIBE_CLASS(ParticleSystem, (Renderer), (), (),
                         (look, source, endAction, playsAtStart, isLoop, movesWithObject, isGlow, liesFlat, delay,
                          duration, burst, rate, radius, angle, lifetime, speed, size, turn, spin, gravity, drag, color,
                          colors, sizes, order))
};

}
