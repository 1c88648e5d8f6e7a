using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A tap beside all buttons speeds up a dialog's animations.</summary>
public sealed class HurryTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_tap_on_a_dialogs_title_hurries()
    {
        _game.Open(ProfileScenes.EditName);
        Assert.True(IsHurriedBy("HeaderText"));
    }

    [Fact]
    public void Cards_of_a_pack_turn_faster_after_a_tap()
    {
        _game.Open(AlbumScenes.PackOfSix);
        _game.WaitUntil(() => _game.Find("Burst") is not null);
        Assert.True(IsHurriedBy("TapButton"));
    }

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
