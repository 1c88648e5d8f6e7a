namespace Studio.Game.Tests;

public sealed class ResourceWidgetTest : IDisposable
{
    private readonly ScreenGame _screen = new();
    private readonly ResourceWidget _purse;

    public ResourceWidgetTest()
    {
        _purse = _screen.Make<ResourceWidget>();
        _screen.Do(() => _purse.Init(PlayerGame.Coins));
    }

    private string Shown => _purse.CurrencyLabel.Text;

    [Fact]
    public void A_purse_counts_to_what_the_player_has()
    {
        Assert.Equal("485", Shown);
        Grant(50);
        _screen.Run(0.5);
        int halfway = _purse.CurrentRenderedAmount;
        Assert.InRange(halfway, 486, 534);
        Grant(1000);
        _screen.Run(0.1);
        Assert.InRange(_purse.CurrentRenderedAmount, halfway, 900);
        _screen.Run(1.1);
        Assert.Equal("1,535", Shown);
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void A_hidden_purse_shows_the_present_amount_when_it_comes_back()
    {
        _purse.SceneObject.SetActive(false);
        Grant(5);
        _screen.Run(1.5);
        Assert.Equal("485", Shown);
        _screen.Do(() => _purse.SceneObject.SetActive(true));
        Assert.Equal("490", Shown);
    }

    /// <summary>The reward is granted before the animation, so nothing is lost if the game is killed during it.</summary>
    [Fact]
    public void A_reward_is_counted_when_it_has_arrived()
    {
        var reward = _screen.Do(() => ResourceWidget.GrantRewardWithDoober(PlayerGame.Coins, 500, "test"));
        _screen.Run(0.8);
        Assert.Equal((985, "485"), (Amount, Shown));
        _screen.Run(2.5);
        Assert.Equal("985", Shown);
        Assert.True(reward is { IsCompletedSuccessfully: true, Result.Successful: true });
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void No_purse_counts_what_is_still_celebrated()
    {
        var closed = _screen.Do(async () =>
        {
            var result = await GrantResourceCommand.Create(PlayerGame.Coins, 500, "test", null).Enqueue();
            await IAPCelebrationDialog.Display(result.Given, isSystemDialog: false);
        });
        for (int frame = 0; frame < 60; frame++)
        {
            _screen.Run(1 / 60.0);
            Assert.Equal("485", Shown);
        }

        _screen.PressBack();
        Assert.True(closed.IsCompletedSuccessfully);
        _screen.Run(4);
        Assert.Equal("985", Shown);
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void Without_a_purse_in_sight_a_reward_is_granted_at_once()
    {
        _purse.SceneObject.SetActive(false);
        _screen.Do(() => ResourceWidget.GrantRewardWithDoober(PlayerGame.Coins, 500, "test"));
        _screen.Run(0.1);
        Assert.Equal(985, Amount);
    }

    public void Dispose() => _screen.Dispose();

    private int Amount => _screen.Do(() => GameState.Player.GetGems(GameTime.Now));

    private void Grant(int amount) => _screen.Do(() => GrantResourceCommand.Create(PlayerGame.Coins, amount, "test", null).Enqueue());
}
