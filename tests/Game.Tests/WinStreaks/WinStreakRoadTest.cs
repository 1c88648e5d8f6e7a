/*
 * Plays matches through the real screens and follows the streak from the match end to the ladder,
 * the rewards panel or the offer to keep it. Begin prepares the statistics and goes home, then a
 * test wins or loses a match and taps its way on, mostly after WaitForLadder. Stats and Gems read
 * the static GameState, so they follow the player of the running game. Gems are noted before a
 * match, because its grants arrive before the ladder is shown.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Win streaks, as a player experiences them in the whole game.</summary>
public sealed class WinStreakRoadTest : IDisposable
{
    private readonly StartedGame _game = new();

    private static PlayerStatistics Stats => GameState.Player.PlayerStats;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_streak_ladder_celebrates_the_prize_and_charges_only_for_a_restored_streak()
    {
        Begin(played: 20, streak: 2);
        int gems = Gems;
        _game.WinMatch();
        WaitForLadder();
        // The match pays 3 and the third win in a row another 3, both before the prize button is
        // tapped.
        Assert.Equal(3 + 3, Gems - gems);
        _game.Tap("PrizeButton");
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 20, "The prize is not celebrated");
        _game.Run(1.5);
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is not (SingleRewardCelebrationDialog or WinStreakLadderDialog), 20, "The ladder stays");
        _game.GoHome();

        gems = Gems;
        _game.FinishMatch(4000, 5000);
        WaitForLadder();
        // Both buttons are hit at once, so either may win. Paying 30 must go with a streak of 3,
        // and losing the streak with no charge; a mix of the two fails.
        _game.TapTogether("KeepButton", "AnewButton");
        _game.Tap("ContinueButton");
        Assert.Contains((Gems - gems, Stats.CurrentWinStreak), new[] { (-30, 3), (0, 0) });
        Assert.Empty(_game.Errors);
    }

    /// <summary>The prize was granted with the match, before the player saw it.</summary>
    [Fact]
    public void Killing_the_game_at_the_streak_ladder_neither_loses_nor_repeats_the_prize()
    {
        // The win makes the streak 5, whose prize is 10, on top of 3 for the match.
        Begin(played: 20, streak: 4);
        int gems = Gems;
        _game.WinMatch();
        WaitForLadder();
        // With saving switched off once the ladder is up, the reopened game can only know what was
        // saved before.
        _game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.StartToScreen();
        Assert.Equal((gems + 3 + 10, 5), (Gems, Stats.CurrentWinStreak));

        // On the home screen, only the reward of the new level is granted.
        var paid = new List<object?>();
        // Subscribing after the restart keeps earlier grants out of the list, so a prize paid
        // again at home would show up as an extra source.
        _game.Do(() => ServiceLocator.Analytics.Counted += (action, values) =>
        {
            if (action == StatsAction.econ_resource_earned)
            {
                paid.Add(values[StatsProp.source]);
            }
        });
        _game.Meet<LevelUpDialog>();
        _game.GoHome();
        Assert.Equal([nameof(GrantContextType.LevelUp)], paid);
    }

    [Fact]
    public void Viewing_an_earlier_win_after_a_loss_shows_the_streak_from_that_time()
    {
        Begin(played: 20, streak: 2);
        string id = "";
        // This match is won and counted first, which raises the streak from 2 to 3. The id is
        // filled in by the asynchronous work, so it must not be used before that has finished.
        _game.Do(async () =>
        {
            id = await SampleGame.BeginBotMatch();
            await SampleGame.PlayTurns(id, 5000, 100);
            await ServiceLocator.Zomper.CountFinishedMatches();
        }).WrapErrors();
        _game.Run(1);
        _game.FinishMatch(4000, 5000);
        WaitForLadder();
        // Giving up the streak ends it, so the 3 expected below can't come from the current
        // statistics.
        _game.Tap("AnewButton");
        _game.Tap("ContinueButton");
        _game.GoHome();
        _game.OpenMatch(id);
        WaitForLadder();
        Assert.Equal(Loc.alize("streak_won", "num", "3"), _game.Find<WinStreakLadderDialog>().StreakText.Text);
        Assert.Empty(_game.Errors);
    }

    /// <summary>After 8 wins, the ladder shows the steps up to the tenth, which has a chest.</summary>
    [Fact]
    public void The_highest_visible_step_of_the_streak_ladder_shows_its_prize()
    {
        Begin(played: 20, streak: 7);
        _game.WinMatch();
        WaitForLadder();
        // The last entry of WinStreakLevels is the highest step on display.
        Assert.Equal("10", _game.Find<WinStreakLadderDialog>().WinStreakLevels[^1].LevelText.Text);
        Assert.Equal(3, _game.FindAll<WinStreakLadderRewardUI>().Count());
    }

    /// <summary>The ladder itself only opens again for a prize.</summary>
    [Fact]
    public void A_win_without_a_streak_prize_shows_the_streak_on_the_rewards_panel()
    {
        // The first win makes 4, which has no prize, so nothing may cover the collect button. The
        // second makes 5 and brings the ladder.
        Begin(played: 60, streak: 3);
        _game.WinMatch();
        _game.WaitUntil(() => _game.CanReach("CollectButton"), 20, "Something lies over the rewards");
        // Inactive notes are skipped, since a text on them isn't visible to the player.
        Assert.Contains("4", _game.Screen!.MatchEndSequence.Notes.Where(note => note.SceneObject.ActiveSelf).Select(note => note.Text));
        _game.GoHome();
        _game.WinMatch();
        WaitForLadder();
        Assert.Equal(5, Stats.CurrentWinStreak);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_player_new_to_the_streak_ladder_is_not_asked_to_keep_a_lost_streak()
    {
        Begin(played: 7, streak: 3);
        // With 7 games Begin doesn't mark the ladder as met. Removing the flag and the unlocking
        // state as well makes sure that the player counts as new to it.
        _game.Do(() => GameState.Player.Flags.Remove("met_e_feature_win_streak_ladder"));
        _game.Do(() => GameState.Player.FtueUnlockingFeaturesState = null);
        _game.FinishMatch(4000, 5000);
        _game.Tap("CollectButton");
        _game.Tap("HomeButton");
        _game.WaitUntil(() => LobbyScreenView.Current is { State: ScreenState.Shown }, 20, "Something stands in the way home");
        Assert.IsNotType<KeepStreakDialog>(_game.Top);
        Assert.IsNotType<WinStreakLadderDialog>(_game.Top);
    }

    [Fact]
    public void When_the_streak_ladder_is_locked_a_lost_streak_can_be_kept_by_watching_a_video()
    {
        Begin(played: 20, streak: 3);
        // A requirement that is never fulfilled locks the ladder, although Begin has marked it as
        // met.
        _game.Do(() => ET.Get(KnownETs.FeatureWinStreakLadder)!.Components.Feature.Requirements.Unlock.Add(PlayerGame.Is(false)));
        int gems = Gems;
        _game.FinishMatch(4000, 5000);
        _game.Tap("CollectButton");
        _game.Tap("HomeButton");
        _game.WaitUntil(() => _game.Top is KeepStreakDialog, 20, "Nobody offers to keep the streak");
        _game.Tap("RvButtonContainer");
        _game.Tap("RewardButton");
        _game.WaitUntil(() => Stats.CurrentWinStreak == 3, 20, "The video was watched for nothing");
        _game.WaitUntil(() => _game.View is { State: ScreenState.Shown } and not GameScreenView, 20, "The way home leads nowhere");
        // The video restores the streak without costing gems.
        Assert.Equal(gems, Gems);
        Assert.Empty(_game.Errors);
    }

    private void WaitForLadder()
    {
        // The ladder opens some time after the match ends. The two extra seconds let it play on
        // before a test taps or reads it.
        _game.WaitUntil(() => _game.Top is WinStreakLadderDialog, 20, "The ladder does not come");
        _game.Run(2);
    }

    /// <summary>
    /// The statistics are replaced after the first match has started and before going home. From 20
    /// games on, the ladder is marked as met, so its introduction doesn't get in the way.
    /// </summary>
    private void Begin(int played, int streak)
    {
        _game.StartFirstMatch();
        _game.Do(() => GameState.Player.PlayerStats = new() { GamesPlayed = played, CurrentWinStreak = streak });
        if (played >= 20)
        {
            _game.Do(() => FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureWinStreakLadder));
        }

        _game.GoHome();
    }
}
