/*
 * Tests the daily chests by adding up turn scores. Bank hands scores one by one to the code for
 * the end of a turn, which changes the chest state in the player record; the five chests need
 * 2,000, 5,000, 8,000, 10,000 and 11,000 points in turn. Tests without a dialog run entirely
 * inside _game.Do; those that open a chest on the screen take its unfinished task out of Do and
 * then go on.
 */
namespace Studio.Game.Tests;

/// <summary>The daily chests, as shown to the player.</summary>
public sealed class TurnChestTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public TurnChestTest() => _game.Do(() =>
    {
        Player.PlayerStats = new() { GamesPlayed = 1 };
        ServiceLocator.CollectionLevelManager.Init(Player, GameTime.Now);
    });

    private static Player Player => GameState.Player;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(new int[0], 0, 2000, "2,000")]
    [InlineData(new[] { 1200 }, 1200, 2000, "800")]
    [InlineData(new[] { 2300 }, 300, 5000, "4,700")]
    [InlineData(new[] { 2300, 100 }, 400, 5000, "4,600")]
    [InlineData(new[] { 2000, 5000, 8000, 10000, 10999 }, 10999, 11000, "1")]
    public void Excess_points_count_toward_the_next_chest_and_the_reminder_shows_how_many_are_missing(int[] turns, int progress, int threshold, string missing) => _game.Do(() =>
    {
        // A score of 2,300 fills the first chest of 2,000 and carries 300 to the second, which
        // needs 5,000, so 4,700 are missing.
        Bank(turns);
        var (_, shown, goal) = TurnProgressChestManager.GetCurrentChest(Player, GameTime.NowLocal);
        Assert.Equal((progress, threshold), (shown, goal));
        var reminders = Remind();
        Assert.Equal(Loc.alize(LocalizationSheet.Notifications, "turn_progress_chest_expiry", "num", missing), reminders[0]);
        // Seven reminders also come when no chest is left to fill, as the next test shows; the
        // first one is added for the unfinished chest.
        Assert.Equal(1 + 7, reminders.Count);
    });

    [Fact]
    public void After_the_last_daily_chest_no_more_open_until_midnight_even_if_the_clock_is_set_back() => _game.Do(() =>
    {
        // The first five scores fill the five chests exactly; the 9,000 has no chest left to go
        // to.
        Bank(2000, 5000, 8000, 10000, 11000, 9000);
        var now = GameTime.NowLocal;
        Assert.True(TurnProgressChestManager.IsStateCapped(Player, now));
        Assert.True(TurnProgressChestManager.IsStateCapped(Player, now.AddDays(-1)));
        Assert.False(TurnProgressChestManager.IsStateCapped(Player, now.Date.AddDays(1)));
        Assert.Equal(7, Remind().Count);
        // Kept as text, because a reference to the same record would change along with it and hide
        // a difference.
        string rewards = Player.CosmeticsState.ToString();
        Bank(2000);
        Assert.Equal(rewards, Player.CosmeticsState.ToString());
    });

    [Fact]
    public void Chests_contain_gems_when_all_dice_are_fully_upgraded() => _game.Do(() =>
    {
        var cosmetics = Player.CosmeticsState = new();
        foreach (int tile in ServiceLocator.CollectionLevelManager.TileSetEts.SelectMany(set => set.Components.TileSet.TileStyleEtids).Where(id => id > 0))
        {
            cosmetics.TileStates[tile] = new() { Level = 4 };
        }

        int gems = Player.GetGems(GameTime.Now);
        Bank(2000, 5000, 8000, 10000, 11000);
        Assert.InRange(Player.GetGems(GameTime.Now) - gems, 5, 10);
        Assert.Equal(0, Player.GetResourceValue(KnownETs.ResourceTileUpgrade, GameTime.Now, includeExpiring: true));
    });

    /// <summary>Two turns were counted before the player saw any of their rewards.</summary>
    [Fact]
    public void Two_unseen_chests_are_opened_as_one()
    {
        var closed = _game.Do(() =>
        {
            Bank(2000);
            int first = Player.TurnProgressChestState.CurrentRewards.Count;
            Bank(5000);
            // The second chest must add its rewards to the unseen ones instead of replacing them.
            Assert.True(Player.TurnProgressChestState.CurrentRewards.Count > first);
            return TurnProgressChestManager.ShowUnseenChest();
        });
        Assert.False(closed.IsCompleted);
        _game.Do(() => Bank(8000));
        // Showing the chest ended the old collection; otherwise the third chest's single reward
        // would stand beside those of the first two.
        Assert.Single(Player.TurnProgressChestState.CurrentRewards);
    }

    [Fact]
    public void An_update_with_fewer_chests_keeps_the_day_completed() => _game.Do(() =>
    {
        Bank(2000, 5000, 8000, 10000, 3000);
        var chests = TurnProgressChestManager.TurnProgressChestComponent.Tuning;
        // With the fifth chest gone, the four already opened are the whole day, and more points
        // must not raise the count.
        chests.RemoveAt(chests.Count - 1);
        Bank(9000);
        Assert.True(TurnProgressChestManager.IsStateCapped(Player, GameTime.NowLocal));
        Assert.Equal(chests.Count, TurnProgressChestManager.CountOpened(Player, GameTime.NowLocal));
    });

    [Fact]
    public void A_card_pack_in_a_chest_opens_when_the_chest_is_collected()
    {
        var closed = _game.Do(() =>
        {
            // The pack is added before the score is counted, so that it is among the rewards when
            // the chest fills.
            TurnProgressChestManager.TurnProgressChestComponent.Tuning[0].Grants.Add(
                new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = KnownETs.AlbumPackBrown, GrantAmount = 1 });
            Bank(2000);
            return ChestOverlayDialog.Display("wood", Player.TurnProgressChestState.CurrentRewards, systemDialog: false);
        });
        _game.Run(10);
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is CardPackDialog, 10, "The pack does not come");
        // The task of the chest also covers the pack, so it is still unfinished.
        Assert.False(closed.IsCompleted);
        Assert.Empty(_game.Errors);
    }

    private static void Bank(params int[] turns)
    {
        foreach (int score in turns)
        {
            MatchPlayerTurnEndCommand.HandleTurnProgressChest(Player, GameTime.Now, score);
        }
    }

    /// <summary>Returns the notifications that a player who leaves in the morning gets on the following days.</summary>
    private static List<string> Remind()
    {
        // The texts keep the order of the pending list, where the reminder of an unfinished chest
        // comes first.
        var notifications = ServiceLocator.LocalNotifs;
        TurnProgressChestManager.ScheduleLocalNotifications(Player, GameTime.NowLocal);
        return [.. notifications.PendingNotifications.Select(message => message.Body)];
    }
}
