/*
 * Checks that a rolled die ends with the requested side facing the viewer. Each face gets its own
 * plain colour, so the pixel in the middle of the die tells which side is really drawn,
 * independently of what ShownSide reports. Afterwards the numbering is checked by turning the die
 * to its opposite sides.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests;

public class CubeTest
{
    [Fact]
    public void A_thrown_die_shows_the_side_that_was_rolled()
    {
        using var stage = new Stage();
        var node = new SceneObject("Die");
        node.Transform.SetSize(new Vector2(200));
        var colors = new SKColor[] { SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.Yellow, SKColors.Cyan, SKColors.Magenta };
        var die = (Cube)node.AddComponent(new Cube { Faces = [.. colors.Select(Plain)] });
        for (int side = 1; side <= 6; side++)
        {
            die.RollTo(side, 0.5f);
            // Halfway through the 0.5 s roll the die is in the air; after 0.65 s it has landed.
            stage.App.RunFor(0.25);
            Assert.True(die.Lift > 0);
            stage.App.RunFor(0.4);
            Assert.Equal((side, 0), (die.ShownSide, die.Lift));
            var shown = stage.Host.PixelAt(540, 960);
            var wanted = colors[side - 1];
            // The six colours differ in which channels are on, so comparing on and off identifies
            // the face even if shading darkens it.
            Assert.Equal((wanted.Red > 0, wanted.Green > 0, wanted.Blue > 0), (shown.Red > 99, shown.Green > 99, shown.Blue > 99));
        }

        // Opposite sides must add up to 7; Single fails if any pair gives another sum.
        Assert.Equal(7, Enumerable.Range(1, 6).Select(side => side + Opposite(side)).Distinct().Single());
        Assert.Empty(stage.App.Log.Errors);

        int Opposite(int side)
        {
            // Concatenate applies the first rotation first: the side is brought to the front, then
            // half a turn around y shows the one behind it.
            die.Turn = Quaternion.Concatenate(Cube.Showing(side), Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI));
            return die.ShownSide;
        }
    }

    /// <summary>
    /// Four equal opaque pixels of four bytes each fill the 2 × 2 sprite.
    /// </summary>
    private static Sprite Plain(SKColor color) => Sprite.FromPixels(color.ToString(), 2, 2, [.. Enumerable.Repeat(new[] { color.Red, color.Green, color.Blue, (byte)255 }, 4).SelectMany(c => c)]);
}
