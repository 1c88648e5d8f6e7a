/*
 * Measures one frame of an app without a display, in which 10,000 objects share one parent and few
 * of them move.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Benchmarks;

public static class SceneBenchmarks
{
    public static void Updating10000ObjectsOfWhich100Move()
    {
        using var app = new EngineApp(new HeadlessHost(54, 96));
        var root = new SceneObject("Root");
        for (int i = 0; i < 10_000; i++)
        {
            var node = new SceneObject("Node");
            node.SetParent(root);
            // True for 0, 100 and so on up to 9,900, which makes 100 movers.
            if (i % 100 == 0)
            {
                node.AddComponent<Mover>();
            }
        }

        app.Frame();
        root.AddComponent<CanvasGroup>().Alpha = 0;
        Bench.Within("10,000 objects of which 100 move: one frame", () => app.Frame(), 0.001, 201);
    }

    private sealed class Mover : Component
    {
        /// <summary>
        /// Shifts the object on both axes, so its position differs at each update.
        /// </summary>
        protected override void Update() => Transform.AnchoredPosition += Vector2.One;
    }
}
