/*
 * Checks what small interface widgets display: progress bars, tooltips, reward lines and entity
 * icons. A test makes a widget on the shared _screen, changes it inside Do, lets time pass with
 * Run and then reads its labels, fill or active flags. The loot table test builds a second
 * ScreenGame, because it needs a template that _screen doesn't have. Several tests also compare
 * _screen.Errors, so an unexpected logged error fails them.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class WidgetsTest : IDisposable
{
    private readonly ScreenGame _screen = new(("e_dice", PlayerGame.Resource(7, max: 100)));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_progress_bar_shows_a_minimum_fill_for_any_progress_above_zero(bool isVertical)
    {
        var bar = _screen.Make<ProgressBar>();
        bar.Transform.SetSize(isVertical ? new(40, 300) : new(300, 40));
        (bar.FillVertically, bar.MinProgressBarWidth, bar.MinProgressBarHeight) = (isVertical, 30, 30);
        // The minimum is 30 of 300 units, so 10/5000 = 0.002 is raised to 0.1, while zero stays
        // empty. Beyond the goal the fill stops at 1, but the text still shows the real 9000.
        foreach (var (value, part, text) in new[] { (0, 0f, "0/5000"), (10, 0.1f, "10/5000"), (2500, 0.5f, "2500/5000"), (9000, 1f, "9000/5000") })
        {
            _screen.Do(() => bar.Setup(value, 5000));
            Assert.Equal((part, text), (bar.Bar.Fill, bar.Label!.Text));
        }
    }

    [Fact]
    public void A_progress_bar_updates_its_number_partway_through_the_animation()
    {
        var bar = _screen.Make<ProgressBar>();
        _screen.Do(() => bar.Setup(1, 10));
        // The animation takes 3 seconds from 1/10 to 9/10. The text still reads 1/10 after 0.9
        // seconds and has jumped to 9/10 by 1.2, while the fill is still on its way.
        var done = _screen.Do(() => bar.AnimateProgressBar(9, 3, 0));
        _screen.Run(0.9);
        Assert.Equal("1/10", bar.Label!.Text);
        _screen.Run(0.3);
        Assert.Equal("9/10", bar.Label!.Text);
        Assert.InRange(bar.Bar.Fill, 0.2f, 0.89f);
        _screen.Run(2);
        Assert.True(done.IsCompletedSuccessfully);
        Assert.Equal(0.9f, bar.Bar.Fill);
    }

    [Fact]
    public void A_progress_bar_refills_from_empty_when_its_goal_changes()
    {
        var bar = _screen.Make<ProgressBar>();
        _screen.Do(() => bar.GlideTo(10, 10, "first"));
        _screen.Run(1);
        // The changed third argument marks a new goal. The fill must start again from empty and
        // rise to 10/50 = 0.2; gliding down from the full bar would break the limit of 0.21 in the
        // first samples.
        _screen.Do(() => bar.GlideTo(10, 50, "second"));
        for (int frame = 0; frame < 10; frame++)
        {
            Assert.InRange(bar.Bar.Fill, 0, 0.21f);
            _screen.Run(0.05);
        }

        Assert.Equal(0.2f, bar.Bar.Fill);
    }

    [Fact]
    public void Showing_a_visible_tooltip_again_changes_only_its_text()
    {
        var bubble = _screen.Make<Tooltip>();
        _screen.Do(() => bubble.Show("one"));
        _screen.Run(1.2);
        // The second text doesn't prolong the display: the bubble is gone 1.8 seconds after the
        // first Show. Once hidden, it can be shown again.
        _screen.Do(() => bubble.Show("two"));
        Assert.Equal("two", bubble.TooltipText!.Text);
        _screen.Run(0.6);
        Assert.False(bubble.SceneObject.ActiveSelf);
        _screen.Do(() => bubble.Show("three"));
        _screen.Run(0.4);
        Assert.True(bubble.SceneObject.ActiveSelf);
    }

    [Theory]
    [InlineData(GrantType.ResourceGrant, "x2,500", false, false)]
    [InlineData(GrantType.ExpiringResourceGrant, "x2,500", true, false)]
    [InlineData(GrantType.DiscountedResourceGrant, "", true, true)]
    [InlineData(GrantType.ExtendAdFreeGrant, "41 h", false, false)]
    public void A_reward_shows_its_quantity_time_limit_and_discount(GrantType type, string quantity, bool hasTime, bool hasDiscount)
    {
        var line = _screen.Make<RewardLineItem>();
        // An amount of 2500 gives 41 h for ad-free time, since 2500 / 60 = 41.67 is cut to whole
        // hours. The 3600 seconds appear as 60:00 on the lines that have a timer.
        _screen.Do(() => line.Render(new Grant { GrantType = type, GrantSubjectId = 7, GrantAmount = 2500, ExpiringSeconds = 3600 }));
        Assert.Equal((quantity, hasTime, hasDiscount), (line.QuantityLabel.Text, line.TimerContainer!.ActiveSelf, line.DiscountContainer!.ActiveSelf));
        Assert.Equal(hasTime ? "60:00" : "", line.TimerLabel!.Text);
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void A_loot_table_shows_the_first_of_its_largest_rewards()
    {
        var table = new LootTableComponent();
        // Two grants share the largest amount, 9. The expiring one comes first, so the line must
        // show its timer.
        table.Rolls.Add(Roll(1, (GrantType.ResourceGrant, 5), (GrantType.ExpiringResourceGrant, 9), (GrantType.ResourceGrant, 9)));
        // A roll with a count of zero is ignored, otherwise the line would show x90.
        table.Rolls.Add(Roll(0, (GrantType.ResourceGrant, 90)));
        using var screen = new ScreenGame(("e_dice", PlayerGame.Resource(7, max: 100)), ("e_loot", new EntityTemplate { EntityTemplateId = 8, Components = new ComponentSet { LootTable = table } }));
        var line = screen.Make<RewardLineItem>();
        screen.Do(() => line.Render(new Grant { GrantType = GrantType.LootTableGrant, GrantSubjectId = 8 }));
        Assert.Equal(("x9", true), (line.QuantityLabel.Text, line.TimerContainer!.ActiveSelf));
        // Id 7 is a resource without a loot table, so the line hides itself.
        screen.Do(() => line.Render(new Grant { GrantType = GrantType.LootTableGrant, GrantSubjectId = 7 }));
        Assert.False(line.SceneObject.ActiveSelf);
    }

    [Fact]
    public void A_new_icon_replaces_the_previous_one()
    {
        var holder = _screen.Do(() => new SceneObject("Holder").AddComponent<Picture>());
        // Both requests run at once on the same holder, yet just one icon may remain as its child.
        _screen.Do(() => Task.WhenAll(ServiceLocator.UI.SetIcon(holder, 7), ServiceLocator.UI.SetIcon(holder, PlayerGame.Coins)));
        Assert.Single(holder.SceneObject.Children);
        Assert.False(holder.Enabled);
        // An unknown id logs two errors and must not add a second child.
        _screen.Do(() => ServiceLocator.UI.SetIcon(holder.Transform, 12345));
        Assert.Single(holder.SceneObject.Children);
        Assert.Equal(["Failed to find entity template by id 12345", "Couldn't find an et by id 12345"], _screen.Errors);
    }

    public void Dispose() => _screen.Dispose();

    /// <summary>
    /// Puts the grants into one outcome, in the given order, which decides between equal amounts.
    /// </summary>
    private static LootTableRoll Roll(int count, params (GrantType Type, int Amount)[] grants)
    {
        var outcome = new LootTableOutcome();
        outcome.Grants.AddRange(grants.Select(grant => new Grant { GrantType = grant.Type, GrantSubjectId = 7, GrantAmount = grant.Amount }));
        return new LootTableRoll { RollCount = count, Outcomes = { outcome } };
    }
}
