/*
 * Opens gallery scenes, taps a part of each and compares the clock for waits with real time to see
 * whether the animations ran faster.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A tap beside all buttons speeds up a dialog's animations.</summary>
public sealed class HurryTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Tapping_the_title_of_a_dialog_speeds_up_its_animations()
    {
        _game.Open(ProfileScenes.EditName);
        Assert.True(IsHurriedBy("HeaderText"));
    }

    [Fact]
    public void Tapping_speeds_up_the_reveal_of_cards_in_a_pack()
    {
        _game.Open(AlbumScenes.PackOfSix);
        _game.WaitUntil(() => _game.Find("Burst") is not null);
        Assert.True(IsHurriedBy("TapButton"));
    }

    /// <summary>
    /// Returns whether a tap made the wait clock gain more than 0.3 seconds on real time during the
    /// 0.2 seconds after it. The lead is measured just before the tap, so earlier gains don't
    /// count.
    /// </summary>
    private bool IsHurriedBy(string part)
    {
        _game.Run(1);
        var clock = _game.Engine.Clock;
        double ahead = clock.WaitTime - clock.RealTime;
        _game.TapAt(TouchedGame.MiddleOf(_game.Find(part)!));
        _game.Run(0.2);
        return clock.WaitTime - clock.RealTime > ahead + 0.3;
    }
}
