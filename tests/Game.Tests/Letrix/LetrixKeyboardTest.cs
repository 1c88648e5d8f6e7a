/*
 * Resizes the keyboard of an open word screen to two widths in turn and checks that its top row
 * still spans the area.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

public sealed class LetrixKeyboardTest
{
    /// <summary>As when a banner appears or disappears.</summary>
    [Fact]
    public void The_keyboard_fits_its_area_when_the_width_changes()
    {
        using var game = new ScreenGame();
        game.Open(LetrixScenes.OtherLetters);
        game.Run(1);
        var keyboard = game.Find<LetrixGameKeyboard>();
        foreach (float right in new[] { -160f, -12f })
        {
            keyboard.Transform.OffsetMax = keyboard.Transform.OffsetMax with { X = right };
            game.Run(0.2);
            // Keys 0 and 9 are the two ends of the first row. They may stick out by 1 unit or
            // leave a gap of up to 10.
            var (first, last) = (keyboard.LetterKeys[0].Transform.WorldCorners(), keyboard.LetterKeys[9].Transform.WorldCorners());
            var whole = keyboard.Transform.WorldCorners();
            Assert.InRange(first[0].X, whole[0].X - 1, whole[0].X + 10);
            Assert.InRange(last[3].X, whole[3].X - 10, whole[3].X + 1);
        }
    }
}
