/*
 * Lays out dice built by Die, which gives each a node of its own, either at rest to compare their
 * sides or rolling to a known result.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Gallery;

public static class CubeScenes
{
    /// <summary>Each side of the die, upright and rotated.</summary>
    public static void Sides()
    {
        for (int i = 0; i < 12; i++)
        {
            // Integer division makes rows of three: die 7 gets column 1 and row 2, so it stands at
            // (0, -140) and shows side 2.
            var die = Die(new Vector2(-340 + i % 3 * 340, 700 - i / 3 * 420), 200);
            die.Turn = Cube.Showing(i % 6 + 1);
            if (i >= 6)
            {
                die.Turn = Quaternion.Concatenate(die.Turn, Quaternion.CreateFromYawPitchRoll(0.5f + i * 0.1f, 0.6f, i * 0.3f));
            }
        }
    }

    /// <summary>Six dice are thrown at the same time, and land on 1 to 6.</summary>
    public static void Throw()
    {
        SampleGame.OpenLobby();
        for (int i = 0; i < 6; i++)
        {
            var die = Die(new Vector2(-420 + i * 160, -900), 140);
            die.RollTo(i + 1, 1.2f + 0.1f * i);
            // Each die stops moving 0.1 seconds before its roll ends, and each one takes 0.1
            // seconds longer than the last.
            die.Transform.MoveYTo(i % 2 * 180, 1.1f + 0.1f * i);
        }
    }

    private static Cube Die(Vector2 place, float size)
    {
        var node = new SceneObject("Die");
        node.Transform.SetSize(new Vector2(size));
        node.Transform.AnchoredPosition = place;
        return (Cube)node.AddComponent(new Cube { Faces = [.. Enumerable.Range(1, 6).Select(i => EngineApp.Current.Sprites.Find($"icons/dice-{i}")!)] });
    }
}
