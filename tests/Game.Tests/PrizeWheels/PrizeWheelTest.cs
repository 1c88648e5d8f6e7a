using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>The displayed wheel matches its prizes and their chances.</summary>
public sealed class PrizeWheelTest : IDisposable
{
    private readonly ScreenGame _game = new();

    private PrizeWheel Wheel => _game.Find<PrizeWheel>();

    public void Dispose() => _game.Dispose();

    /// <summary>Also if the largest prize has swapped places with another one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_wheel_stops_at_each_prize_as_often_as_configured(bool isJackpotFirst)
    {
        const int spins = 100_000;
        _game.Open(PrizeWheelScenes.Wheel);
        var content = ET.Get(KnownETs.DefaultPrizeWheel)!.Components.PrizeWheel.GetPrizeWheelItems(GameState.Player, GameTime.Now);
        if (isJackpotFirst)
        {
            // In the shipped content the jackpot is already first, so move it to test the swap.
            var wedges = ET.Get(KnownETs.DefaultPrizeWheel)!.Components.PrizeWheel.Tables[0].Items;
            var jackpot = wedges[0];
            wedges.RemoveAt(0);
            wedges.Insert(5, jackpot);
            content = [.. wedges];
            Wheel.MakeJackpotFirst = true;
            Wheel.Setup(KnownETs.DefaultPrizeWheel);
            Assert.Same(jackpot, Wheel.PrizeItems[0]);
        }

        // The prize that the wheel stops at, for each possible draw.
        var pointed = content.Select((wedge, index) => StopAt(content, index)).ToList();
        var seen = pointed.Distinct().ToDictionary(amount => amount, _ => 0);
        for (int i = 0; i < spins; i++)
        {
            seen[pointed[PrizeWheelComponent.ChooseWinningPrize(GameState.Player, content)]]++;
        }

        Assert.Equal(content.Count, seen.Count);
        Assert.All(content, wedge => Assert.Equal(wedge.Chance, seen[Describe(wedge.Grant)] / (double)spins, 0.006));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_wheel_ticks_at_each_wedge_and_slows_down_before_stopping()
    {
        _game.Open(PrizeWheelScenes.Wheel);
        _game.Run(1);
        var ticks = new List<double>();
        float last = 0;
        var spin = Spin(Wheel.PrizeItems[3].Grant);
        for (int frame = 0; !spin.IsCompleted && frame < 1000; frame++)
        {
            _game.Run(1 / 60.0);
            if (Wheel.Arrow.Bend > 0.5f && last <= 0.5f)
            {
                ticks.Add(_game.Engine.Clock.RealTime);
            }

            last = Wheel.Arrow.Bend;
        }

        // The wheel turns a little more than five times. While it is fast, the pointer doesn't come to rest between two pegs.
        Assert.InRange(ticks.Count, 20, 45);
        double[] pauses = [.. ticks.Zip(ticks.Skip(1), (a, b) => b - a)];
        Assert.True(pauses[^1] > 2 * pauses[^5], string.Join(' ', pauses));
        Assert.InRange(pauses[^1], 0.3, 1);
        _game.Run(1);
        Assert.Equal(0, Wheel.Arrow.Bend);
    }

    /// <summary>Whichever tap is handled first, the player either pays for a spin and gets it, or doesn't pay.</summary>
    [Theory]
    [InlineData("CloseButton", "SpinButton")]
    [InlineData("SpinButton", "CloseButton")]
    public void Tapping_spin_and_close_together_either_spins_for_a_prize_or_closes_the_wheel(string first, string second)
    {
        _game.Open(PrizeWheelScenes.GoldenWheel);
        _game.Run(1);
        _game.TapTogether(first, second);
        _game.Run(1);
        while (_game.TapAny("RedButton"))
        {
            _game.Run(1);
        }

        if (_game.Top is VideoAdvertDialog)
        {
            _game.Tap("RewardButton");
            _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 20, "The player has watched a video for nothing");
        }
        else
        {
            Assert.Null(_game.Top);
        }

        Assert.Empty(_game.Errors);
    }

    /// <summary>Returns the prize that is closest to the tip of the pointer.</summary>
    private string StopAt(List<PrizeWheelItem> content, int index)
    {
        var spin = Spin(content[index].Grant);
        _game.WaitUntil(() => spin.IsCompleted);
        var tip = Wheel.Arrow.Transform.Position;
        var nearest = _game.FindAll<PrizeWheelItemUI>().MinBy(view => (view.Transform.Position - tip).Length())!;
        Assert.Equal(nearest.AmountText!.Text, $"{spin.Result!.Grant.GrantAmount}");
        return Describe(spin.Result!.Grant);
    }

    private Task<PrizeWheelItem?> Spin(Grant prize) => _game.Do(() => Wheel.Spin(async () =>
    {
        await SpinPrizeWheelCommand.Create(KnownETs.DefaultPrizeWheel, payAs: null, force: prize).Enqueue();
        return true;
    }));

    private static string Describe(Grant grant) => $"{grant.GrantAmount} {grant.GrantSubjectId}";
}
