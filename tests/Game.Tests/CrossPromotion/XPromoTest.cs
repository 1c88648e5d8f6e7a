/*
 * Runs a promotion from its announcement to the player's answer on a real screen. Announce feeds
 * the text to the manager, GetXPromo returns the promotion that is due or null, and Display gives
 * a task that ends with true if the player followed it and false if not.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Adverts for the studio's other games.</summary>
public sealed class XPromoTest : IDisposable
{
    private readonly ScreenGame _game = new();
    private readonly XPromoManager _promos = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Following_a_promotion_gives_the_gift_once_and_it_is_not_shown_again()
    {
        Announce();
        int gems = Gems;
        // The task is kept and not awaited yet, because it ends only after the taps below.
        var shown = _game.Do(() => _promos.Display(_promos.GetXPromo()!));
        // The second tap must neither pay another 10 gems nor open the link again.
        _game.Tap("OkButton", times: 2);
        _game.WaitUntil(() => shown.IsCompleted, 20, "The recommendation stays open");
        Assert.Equal((true, gems + 10), (await shown, Gems));
        Assert.Equal(["https://zomper.example/garden"], _game.Host.OpenedUrls);
        // More than two days, so well past the one day after which a dismissed promotion returns.
        _game.Game.Advance(200_000);
        Assert.Null(_game.Do(_promos.GetXPromo));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public async Task A_dismissed_promotion_is_shown_again_after_a_day()
    {
        Announce();
        var shown = _game.Do(() => _promos.Display(_promos.GetXPromo()!));
        _game.Run(1);
        _game.PressBack();
        Assert.False(await shown);
        Assert.Null(_game.Do(_promos.GetXPromo));
        _game.Game.Advance(86_400);
        Assert.NotNull(_game.Do(_promos.GetXPromo));
    }

    /// <summary>
    /// Each case spoils one part of an otherwise valid announcement, so that part alone must cause
    /// the rejection.
    /// </summary>
    [Theory]
    [InlineData("https:", "file:")]
    [InlineData("e_resource_gems", "e_tuning_global")]
    [InlineData("\"StartTime\":1", "\"StartTime\":0")]
    public void Promotions_with_an_invalid_link_reward_or_start_time_are_ignored(string part, string replacement)
    {
        Announce(text => text.Replace(part, replacement));
        Assert.Null(_game.Do(_promos.GetXPromo));
    }

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private void Announce(Func<string, string>? change = null) => _game.Do(() =>
    {
        // Without requirements the feature is open to the new player of this test.
        ET.Get(KnownETs.FeatureXPromo)!.Components.Feature.Requirements.Unlock.Clear();
        string text = CrossPromotionScenes.Announcement("Grow words!");
        // The text is changed before the manager reads it. Without a change, the valid
        // announcement is used.
        _promos.Init(change?.Invoke(text) ?? text);
        _promos.OnPlayerLoaded();
        return true;
    });
}
