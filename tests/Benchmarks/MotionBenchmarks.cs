/*
 * Measures how long the engine needs for one frame with many movements, without a window. The
 * benchmark runner finds both methods by reflection, so they must stay public, static and without
 * parameters.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Benchmarks;

public static class MotionBenchmarks
{
    public static void FiveHundredTweens()
    {
        using var app = new EngineApp(new HeadlessHost(54, 96));
        for (int i = 0; i < 500; i++)
        {
            new SceneObject("Node").Transform.MoveTo(new Vector2(1000, 1000), 1000);
        }

        // Created only after the tweened objects: a SceneObject isn't told which engine it belongs
        // to, so the order of these lines keeps the two sets apart.
        using var other = new EngineApp(new HeadlessHost(54, 96));
        var moved = Enumerable.Range(0, 500).Select(_ => new SceneObject("Node").Transform).ToArray();
        Bench.Compare("500 tweens: one frame", () => app.Frame(), "moving 500 objects by hand", () =>
        {
            foreach (var node in moved)
            {
                node.AnchoredPosition += Vector2.One;
            }

            other.Frame();
        }, 3, 1001);
    }

    public static void Confetti()
    {
        using var app = new EngineApp(new HeadlessHost(540, 960));
        var particles = (Particles)new SceneObject("Confetti").AddComponent(new Particles { Style = app.Styles.Get<ParticleStyle>("confetti") });
        Bench.Within("A burst of confetti: one frame without a GPU", () =>
        {
            // Bursts again as soon as fewer than 50 particles are left, so that later frames don't
            // measure an almost empty scene.
            if (particles.Count < 50)
            {
                particles.Play();
            }

            app.Frame();
        }, 0.002, 201);
    }
}
