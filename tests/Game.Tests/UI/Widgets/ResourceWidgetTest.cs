/*
 * Checks how the displayed coin balance catches up with what the player owns: by counting up,
 * after being hidden, and after a reward's animation or celebration. Each test starts with a
 * visible widget at 485 coins. Amount is what the player owns and Shown is what the label says;
 * the two may differ until enough frames have run.
 */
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
    public void The_displayed_balance_counts_up_to_the_new_amount()
    {
        Assert.Equal("485", Shown);
        Grant(50);
        _screen.Run(0.5);
        int halfway = _purse.CurrentRenderedAmount;
        // The range leaves out both 485 and 535, so the count must have begun but not ended.
        Assert.InRange(halfway, 486, 534);
        Grant(1000);
        _screen.Run(0.1);
        // The second grant arrives during the count, whose goal is now 485 + 50 + 1000 = 1535. The
        // number must go on from where it was, neither falling back nor jumping to the goal.
        Assert.InRange(_purse.CurrentRenderedAmount, halfway, 900);
        _screen.Run(1.1);
        Assert.Equal("1,535", Shown);
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void A_hidden_balance_shows_the_current_amount_when_it_reappears()
    {
        _purse.SceneObject.SetActive(false);
        Grant(5);
        _screen.Run(1.5);
        Assert.Equal("485", Shown);
        _screen.Do(() => _purse.SceneObject.SetActive(true));
        // Nothing was run since the object became active, so reactivation alone must update the
        // text, without counting.
        Assert.Equal("490", Shown);
    }

    /// <summary>The reward is granted before the animation, so nothing is lost if the game is killed during it.</summary>
    [Fact]
    public void The_displayed_balance_includes_a_reward_only_after_its_animation()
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
    public void The_displayed_balance_does_not_change_while_a_reward_is_celebrated()
    {
        // Do returns the task while the dialog is still open. Finish would not work here, as it
        // waits for the task, which needs the PressBack below to complete.
        var closed = _screen.Do(async () =>
        {
            var result = await GrantResourceCommand.Create(PlayerGame.Coins, 500, "test", null).Enqueue();
            await IAPCelebrationDialog.Display(result.Given, isSystemDialog: false);
        });
        for (int frame = 0; frame < 60; frame++)
        {
            _screen.Run(1 / 60.0);
            // Checked in each frame, so that even a brief flash of the new balance fails.
            Assert.Equal("485", Shown);
        }

        _screen.PressBack();
        Assert.True(closed.IsCompletedSuccessfully);
        _screen.Run(4);
        Assert.Equal("985", Shown);
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void A_reward_is_granted_immediately_when_no_balance_is_visible()
    {
        _purse.SceneObject.SetActive(false);
        _screen.Do(() => ResourceWidget.GrantRewardWithDoober(PlayerGame.Coins, 500, "test"));
        _screen.Run(0.1);
        // With the widget hidden, the amount must have arrived after only 0.1 s: 485 + 500 = 985.
        Assert.Equal(985, Amount);
    }

    public void Dispose() => _screen.Dispose();

    private int Amount => _screen.Do(() => GameState.Player.GetGems(GameTime.Now));

    private void Grant(int amount) => _screen.Do(() => GrantResourceCommand.Create(PlayerGame.Coins, amount, "test", null).Enqueue());
}
