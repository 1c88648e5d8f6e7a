/*
 * Checks the edges of the play-offs: entry and its price, expiry after an absence, prizes that are
 * counted late, draws, reminders, and how a bracket follows from its seed. Tests either tap
 * through a screen opened from a prepared scene, or call the manager and its commands directly and
 * then read the state. The static properties look up the running game at each use, so a value from
 * before an action must be stored before that action. Rounds count from zero, which makes round 3
 * the final. Slot 0 of the bracket is the player, and slots 1 to 15 are the bots.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Edge cases of the play-offs.</summary>
public sealed class PlayOffsTest : IDisposable
{
    private readonly ScreenGame _game = new();

    private static PlayOffsManager PlayOffs => ServiceLocator.PlayOffs;

    /// <summary>
    /// This is the live state, not a snapshot: tests change the tournament by writing to it, and
    /// must clone it to compare it with a later moment.
    /// </summary>
    private static PlayOffsLocalState State => PlayOffs.GetState();

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Entry_fails_without_charge_when_no_opponents_are_available()
    {
        _game.Open(PlayOffsScenes.Offline);
        // Read after the scene is open, so that only the tap can account for a difference.
        int gems = Gems;
        _game.Tap("PlayCostButton");
        _game.Run(2);
        Assert.IsType<AlertDialog>(_game.Top);
        Assert.Equal((PlayOffsPhase.PlayOffsIdle, gems), (State.Phase, Gems));
    }

    [Fact]
    public void Double_tapping_the_entry_button_charges_once()
    {
        _game.Open(PlayOffsScenes.Paid);
        int gems = Gems;
        _game.Tap(_game.Find("PlayCostButton")!, fingers: 2);
        _game.Run(1);
        // A second charge would lower the gems by twice the cost, so comparing the exact balance
        // catches it.
        Assert.Equal((PlayOffsPhase.PlayOffsInitializing, gems - PlayOffs.GetTuningComponent()!.PaidEntryCostGems), (State.Phase, Gems));
        Assert.False(PlayOffs.IsFreeEntryAvailable);
    }

    [Fact]
    public void The_shop_opens_when_the_player_cannot_afford_the_entry()
    {
        _game.Open(PlayOffsScenes.Paid);
        // Four gems are one less than the entry costs.
        _game.Do(() => GameState.Player.SetResourceValue(ET.Get(KnownETs.Gems), 4, GameTime.Now, new GrantContext(GrantContextType.Admin)));
        _game.Tap("PlayCostButton");
        _game.Run(2);
        Assert.IsType<ShopDialog>(_game.Top);
        Assert.Equal((PlayOffsPhase.PlayOffsIdle, 4), (State.Phase, Gems));
    }

    /// <summary>
    /// The limit itself is still in time: 900 seconds keep the tournament, 901 end it. A negative
    /// absence, as after the clock was set back by a day, must not end it either.
    /// </summary>
    [Theory]
    [InlineData(900, PlayOffsPhase.PlayOffsWon)]
    [InlineData(901, PlayOffsPhase.PlayOffsIdle)]
    [InlineData(-86_400, PlayOffsPhase.PlayOffsWon)]
    public void A_tournament_expires_after_fifteen_minutes_away_and_the_player_is_notified(int secondsAway, PlayOffsPhase expected)
    {
        Return(PlayOffsPhase.PlayOffsWon, 1, secondsAway);
        _game.Run(1);
        // The second value demands the notice exactly when the tournament has expired, so a notice
        // in the other cases fails too.
        Assert.Equal((expected, expected == PlayOffsPhase.PlayOffsIdle), (State.Phase, _game.Top is AlertDialog));
    }

    [Fact]
    public void The_champion_receives_the_prize_even_after_a_long_absence()
    {
        // Read before the scene opens, because the prize is paid on return without a tap. The
        // absence of a day is far beyond the fifteen minutes that end other tournaments.
        int gems = Gems;
        Return(PlayOffsPhase.PlayOffsChampion, 4, 86_400);
        _game.Run(1);
        Assert.IsType<SingleRewardCelebrationDialog>(_game.Top);
        Assert.Equal((PlayOffsPhase.PlayOffsIdle, gems + PlayOffs.ChampionReward), (State.Phase, Gems));
    }

    /// <summary>The game was killed right after the last turn.</summary>
    [Fact]
    public async Task An_uncounted_win_in_the_final_is_counted_before_the_tournament_closes()
    {
        Return(PlayOffsPhase.PlayOffsWon, 3, 0);
        Assert.True(await PlayOffs.BeginPlayOffsMatch());
        // This only plays the turns. Nobody reports the result to the manager, so the tournament
        // still has to discover the win when it is closed.
        await SampleGame.PlayTurns(PlayOffsManager.PlayOffsMatchId, 5200, 4000);
        int gems = Gems;
        Assert.NotEmpty((await PlayOffs.CloseRun())!);
        Assert.Equal((gems + PlayOffs.ChampionReward, 1), (Gems, State.ChampionshipCount));
    }

    [Fact]
    public async Task The_prize_for_a_final_that_is_counted_late_can_still_be_claimed()
    {
        Return(PlayOffsPhase.PlayOffsWon, 3, 0);
        Assert.True(await PlayOffs.BeginPlayOffsMatch());
        await SampleGame.PlayTurns(PlayOffsManager.PlayOffsMatchId, 5200, 4000);
        // Both times move to one second past the limit of 900. If expiry were checked before the
        // finished final is counted, the prize would be lost.
        State.LastStateChangeAt -= 901;
        GameState.Player.LocalMatches[PlayOffsManager.PlayOffsMatchId].LastMoveOn -= 901;
        await PlayOffs.Prizes.Look();
        Assert.Equal((PlayOffsPhase.PlayOffsChampion, 1), (State.Phase, PlayOffs.Prizes.Count));
    }

    [Fact]
    public async Task Commands_that_do_not_fit_the_current_phase_have_no_effect()
    {
        Return(PlayOffsPhase.PlayOffsWon, 1, 0);
        // Without the clone, the state would be compared with itself and the test could not fail.
        var before = State.Clone();
        int gems = Gems;
        foreach (var command in new[]
        {
            PlayOffsPayEntryCommand.Create(5),
            UpdatePlayOffsPhaseCommand.Create(PlayOffsPhase.PlayOffsInitializing),
            PlayOffsMatchFinishedCommand.Create(playerWon: true, draw: false, 5000, 4000),
            ClaimPlayOffsRewardsCommand.Create([PlayerGame.Grant(KnownETs.Gems, 25)]),
        })
        {
            // A command that doesn't fit must still report success. It is ignored, not failed.
            Assert.True((await command.Enqueue()).Successful);
        }

        Assert.Equal((before, gems), (State, Gems));
    }

    /// <summary>Otherwise the next match would open during a purchase.</summary>
    [Theory]
    [InlineData(PlayOffsPhase.PlayOffsIdle, true)]
    [InlineData(PlayOffsPhase.PlayOffsWon, false)]
    [InlineData(PlayOffsPhase.PlayOffsLost, true)]
    public void The_shop_is_unavailable_while_the_next_match_is_about_to_start(PlayOffsPhase phase, bool isOpen)
    {
        // With no time away the tournament can't expire, which would turn the won phase into the
        // idle one, where the shop is open.
        Return(phase, 1, 0);
        Assert.Equal(isOpen, _game.CanReach("Add"));
    }

    [Fact]
    public void The_match_end_says_that_a_draw_eliminates_the_player()
    {
        _game.Open(PlayOffsScenes.MatchDrawn);
        _game.Run(3);
        Assert.Equal(("A draw! You're out.", PlayOffsPhase.PlayOffsLost), (_game.Find<GameScreenView>().MatchEndSequence.DrawHeaderLabel.Text, State.Phase));
    }

    [Fact]
    public async Task A_draw_ends_the_tournament_without_recording_a_score()
    {
        Return(PlayOffsPhase.PlayOffsWon, 1, 0);
        await PlayOffs.BeginPlayOffsMatch();
        await PlayOffs.HandleMatchComplete(playerWon: false, draw: true, 5100, 5100);
        // The one slot was there before this match, so the draw adds none. PreviousRound keeps the
        // round in which the player went out.
        Assert.Equal((PlayOffsPhase.PlayOffsLost, 1, 1), (State.Phase, State.BracketSlots.Count, State.PreviousRound));
    }

    /// <summary>If the last entry is in the future because the clock was a day ahead, the player must not have to wait for that long.</summary>
    [Theory]
    [InlineData(28_799, 5)]
    [InlineData(28_800, 0)]
    [InlineData(-86_400, 0)]
    public void An_entry_is_free_every_eight_hours(int secondsAgo, int cost)
    {
        // Marks the player as someone who has entered before, so that the time of the last entry
        // decides the price.
        State.HasEverPlayed = true;
        // Eight hours are 28,800 seconds, so an entry 28,799 seconds ago still costs gems and one
        // second more makes it free.
        GameState.Player.ClientTimers[PlayOffsManager.FreeEntryTimerName] = LocalMatch.Now - secondsAgo;
        Assert.Equal(cost, PlayOffs.GetEntryCost());
    }

    [Fact]
    public void A_reminder_announces_the_next_free_entry_but_never_at_night()
    {
        _game.Open(PlayOffsScenes.Paid);
        PlayOffs.ScheduleLocalNotifs();
        var reminder = Assert.Single(ServiceLocator.LocalNotifs.PendingNotifications, planned => planned.StatsId == "play_offs");
        var free = GameTime.ToLocal(GameTime.Now + PlayOffs.GetTimeUntilFreeEntry());
        var told = GameTime.ToLocal(GameTime.Now.AddSeconds(reminder.TimeOffsetSeconds));
        // The lower bound is slightly under nine o'clock because the reminder is planned as an
        // offset in seconds and may be rounded.
        Assert.InRange(told.TimeOfDay.TotalHours, 8.99, 20);
        // If the entry becomes free between 9:00 and 19:59, the reminder must not come later than
        // that. Otherwise it waits for nine in the morning: 10.5 hours from 22:30, and at most 13
        // hours, from 20:00.
        Assert.InRange((told - free).TotalHours, -0.01, free.Hour is >= 9 and <= 19 ? 0 : 13);
    }

    /// <summary>Tournaments on players' devices must look the same after an update.</summary>
    [Fact]
    public void The_same_seed_always_gives_the_same_bracket()
    {
        const long seed = 638_000_000_000_000_000;
        // Adding 2^32 leaves the lower 32 bits of the seed as they are, and the bracket must not
        // change with the bits above them.
        Assert.Equal(BracketOf(seed), BracketOf(seed + (1L << 32)));
        // The winning slots of 8, 4, 2 and 1 matches, in this order. Slots 0 and 1 meet in node 0,
        // which slot 0 wins, and slots 2 and 3 in node 1, which slot 3 wins. Node 8 then pits 0
        // against 3, and 3 goes on to win the final.
        Assert.Equal([0, 3, 4, 7, 8, 11, 12, 15, 3, 4, 11, 12, 3, 12, 3], BracketOf(seed));
        for (int node = 0; node < PlayOffsManager.TotalBracketMatches; node++)
        {
            foreach (long any in new[] { seed, int.MaxValue, 0 })
            {
                var (winner, score1, score2) = PlayOffsManager.ResolveBotMatch(node, any);
                Assert.Equal(winner == 0, score1 > score2);
                Assert.InRange(Math.Max(score1, score2), 5000, 6500);
                Assert.InRange(Math.Min(score1, score2), 2500, 4900);
                Assert.Equal(0, (score1 + score2) % 50);
                int feeder = PlayOffsManager.GetFeeder(node);
                // In the first round a match has no feeder, and its slots follow from the node:
                // node 5 has slots 10 and 11. Later the winner, 0 or 1, selects which of two
                // neighbouring feeder nodes supplies the slot.
                Assert.Equal(feeder < 0 ? (2 * node) + winner : PlayOffs.ResolveBotWinnerSlot(feeder + winner, any), PlayOffs.ResolveBotWinnerSlot(node, any));
            }
        }

        static int[] BracketOf(long seed) => [.. Enumerable.Range(0, PlayOffsManager.TotalBracketMatches).Select(node => PlayOffs.ResolveBotWinnerSlot(node, seed))];
    }

    /// <summary>If bots were placed in order of their seeds, the upper and the lower bot would win alternately, which players would notice.</summary>
    [Fact]
    public void The_bracket_orders_bots_by_id_and_shows_the_correct_winners()
    {
        Return(PlayOffsPhase.PlayOffsWon, 3, 0);
        _game.Run(5);
        var nodes = _game.Find<PlayOffsBracketView>().BracketNodes;
        // Nodes 0, 8, 12 and 14 are left out because they lie on the path of the player in slot 0,
        // so their results don't come from the seed alone.
        foreach (int node in new[] { 1, 2, 3, 4, 5, 6, 7, 9, 10, 11, 13 })
        {
            var (winner, score1, score2) = PlayOffsManager.ResolveBotMatch(node, State.BracketSeed);
            // The player in slot 0 has no bot id, so the bot in slot n is found at index n - 1.
            Assert.Equal(State.BracketBotIds[PlayOffs.ResolveBotWinnerSlot(node, State.BracketSeed) - 1], nodes[node].Winner!.Player.Profile!.PlayerId);
            Assert.Equal(winner == 0 ? score1 : score2, nodes[node].Winner!.Score);
            Assert.True(nodes[node].Entrants[0].Player.Profile!.PlayerId < nodes[node].Entrants[1].Player.Profile!.PlayerId);
        }
    }

    [Fact]
    public async Task A_new_tournament_uses_different_bots_while_enough_are_available()
    {
        Return(PlayOffsPhase.PlayOffsWon, 1, 0);
        long[] first = [.. State.BracketBotIds];
        long[] second = await EnterAgain();
        Assert.Empty(first.Intersect(second));
        // Leaves 29 bots: 14 of the first tournament and the 15 of the second. That is one too few
        // to avoid the second group entirely.
        ServiceLocator.Social.Bots.BotPlayerIds.RemoveAll(id => id == first[0] || !(first.Contains(id) || second.Contains(id)));
        long[] third = await EnterAgain();
        // Bots that weren't in the latest tournament come first, in any order. Only the last place
        // is filled with a repeated one.
        Assert.Equal(first.Skip(1).Order(), third.Take(14).Order());
        Assert.Contains(third[14], second);

        static async Task<long[]> EnterAgain()
        {
            // The running tournament has to end before a new one can be entered. The price is
            // asked for anew, since it depends on the time of the last entry.
            await PlayOffs.CloseRun();
            Assert.Equal(PlayOffsEntry.Entered, await PlayOffs.EnterTournament(PlayOffs.GetEntryCost()));
            return [.. State.BracketBotIds];
        }
    }

    private void Return(PlayOffsPhase phase, int round, int secondsAway) => _game.Open(() => PlayOffsScenes.Return(phase, round, secondsAway));
}
