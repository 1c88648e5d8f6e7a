/*
 * Checks that a match whose end the player missed is counted once, at the right place in streaks
 * and seasons, and that its result can still be viewed. A test usually brings a game to the home
 * screen, ends a match or lets it expire, then kills, reopens or leaves the game and reads the
 * player record. A Calendar shared by the visits moves the date, and TwoPlayers runs two games for
 * matches between people. The counted result is kept as an "unseen end" until the player has seen
 * it. The helpers at the end prepare finished matches.
 */
using Studio.Gallery;
using static Studio.Game.Tests.TwoPlayers;

namespace Studio.Game.Tests;

/// <summary>Matches that ended before the player saw the result.</summary>
public sealed class UnseenEndsTest
{
    /// <summary>The player leaves, or the game is killed, while the bot's last turn is replayed.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Leaving_during_the_final_replay_counts_the_loss_and_keeps_the_result_viewable(bool isKilled)
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 12);
        // Set before the match, so that the loss has a streak to break.
        game.Do(() => GameState.Player.PlayerStats.CurrentWinStreak = 7);
        string id = ComeToTheLastReplay(game);
        // Noted when the match is already complete, so any gems paid later by viewing the result
        // would show.
        int gems = Gems;
        if (isKilled)
        {
            game.KillAndRestart();
        }
        else
        {
            // The table is left through its escape handler, in the middle of the replay, as a
            // player would.
            game.Do(() => game.Table.OnEscapePressed());
            game.GoHome();
        }

        // The loss has already been counted. The broken streak moves to PrevWinStreak, from which
        // it can be restored.
        Assert.Equal((0, 7, 1), (GameState.Player.PlayerStats.CurrentWinStreak, GameState.Player.PlayerStats.PrevWinStreak, GameState.Player.PlayerStats.GamesLost));

        // The end of the match is still available, and shows everything that it would have shown before.
        var row = Assert.Single(game.FindAll<LobbyMatchCellView>(), row => row.DescriptionLabel.Text == Loc.alize("match_desc_see_end"));
        game.Tap(row.SceneObject.Find("PlayButton")!);
        game.WaitForEnd();
        game.TakeRewards(() => game.Find("HomeButton") is { ActiveInHierarchy: true });
        game.Tap("HomeButton");
        game.GoHome();
        LobbyScrollerView.GetMatchLists(out _, out _, out var finished, out _);
        Assert.Contains(id, finished.Select(match => match.UniqueId));
        // Viewing the end must neither count the loss a second time nor change the gems.
        Assert.Equal((1, gems), (GameState.Player.PlayerStats.GamesLost, Gems));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Uncollected_rewards_are_shown_again_once_after_the_game_is_killed()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 42);
        game.WinMatch();
        // Stops as soon as the rewards are visible. They haven't been collected when the game is
        // killed.
        game.TakeRewards(() => game.Table.MatchEndSequence.RewardsContainer.SceneObject.ActiveInHierarchy);
        game.KillAndRestart();
        game.Tap(Assert.Single(game.FindAll<LobbyMatchCellView>(), row => row.DescriptionLabel.Text == Loc.alize("match_desc_see_end")).SceneObject.Find("PlayButton")!);
        // The pattern gives false while the screen is missing or still without its rewards, so the
        // check can run during the opening.
        game.TakeRewards(() => game.Screen is { MatchEndSequence.RewardsContainer.SceneObject.ActiveInHierarchy: true });
        int gems = Gems;
        // The repeated summary must still know what the match brought to the events, even though
        // they were credited before the restart.
        Assert.Contains(game.Table.MatchEndSequence.Summary.Brought.EventStands, stand => stand.ScoreAfter > stand.Score);
        game.Tap("CollectButton");
        game.Run(1);
        // The balance was read before the tap: collecting only closes the matter, since the gems
        // were granted when the match was counted.
        Assert.Equal(gems, Gems);
        // After collecting, another restart must not offer the result again.
        game.KillAndRestart();
        Assert.DoesNotContain(game.FindAll<LobbyMatchCellView>(), row => row.DescriptionLabel.Text == Loc.alize("match_desc_see_end"));
        Assert.Empty(game.Errors);
    }

    /// <summary>A notification leads from the reward panel to another match.</summary>
    [Fact]
    public void Opening_another_match_from_the_rewards_panel_marks_the_result_as_seen()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 42);
        game.WinMatch();
        game.TakeRewards(() => game.Table.MatchEndSequence.RewardsContainer.SceneObject.ActiveInHierarchy);
        // Read now, because Visit refers to the other match as soon as that opens.
        string id = game.Table.Visit!.MatchId;
        // Makes sure that the end is unseen while the panel is open; otherwise the null below
        // would prove nothing.
        Assert.NotNull(GameState.Player.FindUnseenEnd(id));
        game.Do(() => ServiceLocator.Zomper.BeginPlayNewMatch("test").WrapErrors());
        game.WaitUntil(() => game.Table.Visit!.MatchId != id, what: "The other match does not open");
        Assert.Null(GameState.Player.FindUnseenEnd(id));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_win_streak_lost_while_away_is_reported_once_and_can_be_restored()
    {
        // The test keeps this calendar to move the date between visits of the same game.
        var time = new Calendar();
        using var game = new StartedGame(time: time);
        game.StartAtHome(matches: 42);
        game.Do(async () =>
        {
            FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureWinStreakLadder);
            GameState.Player.PlayerStats.CurrentWinStreak = 7;
            // Both matches expire during the absence. The second loss must not overwrite the saved
            // 7 with the 0 left by the first.
            for (int i = 0; i < 2; i++)
            {
                string id = await SampleGame.BeginBotMatch();
                // With 300 to 200 points the match is still in progress, so it can run out of
                // time.
                await SampleGame.PlayTurns(id, 300, 200);
            }
        }).WrapErrors();
        game.Run(1);
        // One day more than the three after which a match ends. The last move of the timed-out
        // matches must therefore lie about 86,400 seconds back, in the middle of the range checked
        // below.
        time.Ahead += TimeSpan.FromDays(4);
        game.Reopen();
        game.Start();
        game.Meet<WinStreakLadderDialog>();
        Assert.Equal((0, 7), (GameState.Player.PlayerStats.CurrentWinStreak, GameState.Player.PlayerStats.PrevWinStreak));

        // The matches ended three days after the last turn, not just now.
        Assert.All(GameState.Player.LocalMatches.Values.Where(match => match.TimedOut), match => Assert.InRange(LocalMatch.Now - match.LastMoveOn, 80_000, 90_000));
        // Gives the player gems first, so that keeping the streak can be paid for.
        game.Do(() => GrantResourceCommand.Create(KnownETs.Gems, 100, "test", null).Enqueue().WrapErrors());
        game.Tap("KeepButton");
        game.WaitUntil(() => game.Top is not WinStreakLadderDialog, 20, "The ladder stays");
        Assert.Equal(7, GameState.Player.PlayerStats.CurrentWinStreak);
        // The restored streak must not be reported as broken again.
        game.Restart(typeof(WinStreakLadderDialog));
        Assert.Null(game.Top);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Matches don't time out during the first visit after an absence, so the wins in that visit came after the match's time was up.
    /// </summary>
    [Fact]
    public void An_expired_match_does_not_cancel_later_wins_in_the_streak()
    {
        var time = new Calendar();
        using var game = new StartedGame(time: time);
        game.StartAtHome(matches: 42);
        game.Do(async () =>
        {
            FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureWinStreakLadder);
            GameState.Player.PlayerStats.CurrentWinStreak = 7;
            // This match is left unfinished and expires while the player is away.
            await SampleGame.PlayTurns(await SampleGame.BeginBotMatch(), 300, 200);
        }).WrapErrors();
        game.Run(1);
        time.Ahead += TimeSpan.FromDays(4);
        game.Reopen();
        game.Game.HasOwnServices = true;
        game.StartToScreen();
        game.WinMatch();
        game.GoHome();
        game.WinMatch();
        game.GoHome();
        // Seven wins and two new ones: the expired match hasn't been counted yet.
        Assert.Equal(9, GameState.Player.PlayerStats.CurrentWinStreak);

        // Until now, the game didn't trust the date.
        game.Engine.Clock.Skip(200);
        game.Run(1);
        time.Ahead += TimeSpan.FromDays(1);
        game.Reopen();
        game.Game.HasOwnServices = true;
        game.Start();
        game.Meet<WinStreakLadderDialog>();
        // The loss is now counted, but as of the time when the match ran out, before both wins. It
        // splits the nine into 7 before and 2 after.
        Assert.Equal((2, 7), (GameState.Player.PlayerStats.CurrentWinStreak, GameState.Player.PlayerStats.PrevWinStreak));
        game.Do(() => GrantResourceCommand.Create(KnownETs.Gems, 100, "test", null).Enqueue().WrapErrors());
        game.Tap("KeepButton");
        game.WaitUntil(() => game.Top is not WinStreakLadderDialog, 20, "The ladder stays");
        // Keeping the streak joins both parts again, 7 + 2, and doesn't fall back to the old 7.
        Assert.Equal(9, GameState.Player.PlayerStats.CurrentWinStreak);
        Assert.Empty(game.Errors);
    }

    /// <summary>For example, the result of a friend's last turn may only arrive a day later.</summary>
    [Fact]
    public void A_loss_that_is_counted_late_does_not_cancel_wins_after_its_last_move()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 42);
        string lost = "";
        EntityTemplate? winsInARow = null;
        game.Do(async () =>
        {
            FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureWinStreakLadder);
            GameState.Player.PlayerStats.CurrentWinStreak = 7;
            for (int i = 0; i < 2; i++)
            {
                // These points finish the match with a win, and counting it raises the streak, to
                // 9 after both rounds.
                await SampleGame.PlayTurns(await SampleGame.BeginBotMatch(), 5100, 4000);
                await ServiceLocator.Zomper.CountFinishedMatches();
            }

            winsInARow = GameState.Player.GetEntityTemplateByNameThisIsExpensive("e_achievement_win_streak")!;
            // Clears the progress made by the wins above, so that anything the lost match adds
            // would show as a score above 0.
            GameState.Player.AchievementStates.Remove(winsInARow.EntityTemplateId);
            // Played last but dated two days back, so it belongs before both wins.
            lost = await PlayTwoDaysAgo(100, 5000);
            await ServiceLocator.Zomper.CountFinishedMatches();
        }).WrapErrors();
        // Counting may go on after the call above, so the test waits until the match is listed as
        // resolved.
        game.WaitUntil(() => GameState.Player.ResolvedMatches.Contains(lost), 20, "The match is not counted");
        Assert.Equal((2, 7), (GameState.Player.PlayerStats.CurrentWinStreak, GameState.Player.PlayerStats.PrevWinStreak));

        // The lost match doesn't count as another win in a row.
        Assert.Equal(0, AchievementsManager.Of(winsInARow!).Score);

        // The offer to keep the streak comes with the end of the lost match, not on the home
        // screen.
        game.OpenMatch(lost);
        game.WaitUntil(() => game.Top is WinStreakLadderDialog, 20, "Nobody offers to keep the streak");
        game.Run(2);
        game.Tap("KeepButton");
        game.WaitUntil(() => game.Top is not WinStreakLadderDialog, 20, "The ladder stays");
        Assert.Equal(9, GameState.Player.PlayerStats.CurrentWinStreak);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_lost_streak_that_the_player_gave_up_is_not_offered_again_after_an_absence()
    {
        var time = new Calendar();
        using var game = new StartedGame(time: time);
        game.StartAtHome(matches: 42);
        game.Do(() =>
        {
            FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureWinStreakLadder);
            GameState.Player.PlayerStats.CurrentWinStreak = 7;
        });
        // A loss at the table breaks the streak, and the dialog offers to restore it.
        game.FinishMatch(4000, 5000);
        game.WaitUntil(() => game.Top is WinStreakLadderDialog);
        game.Run(2);
        // Gives the old streak up and starts anew. From here on, nothing may offer it again.
        game.Tap("AnewButton");
        game.GoHome();
        game.Finish(async () =>
        {
            // A second match, left unfinished, whose expiry during the absence counts as another
            // loss.
            await SampleGame.PlayTurns(await SampleGame.BeginBotMatch(), 300, 200);
            return true;
        });
        game.Run(1);
        time.Ahead += TimeSpan.FromDays(4);
        game.Reopen();
        game.StartToScreen();
        // The missing dialog only means something once the expired match has timed out and been
        // counted.
        game.WaitUntil(() => GameState.Player.LocalMatches.Values.Any(match => match.TimedOut && GameState.Player.ResolvedMatches.Contains(match.UniqueId)));
        game.GoHome();
        // Leaves time for a dialog that would open late.
        game.Run(5);
        Assert.IsNotType<WinStreakLadderDialog>(game.Top);
        Assert.Equal((0, false), (GameState.Player.PlayerStats.CurrentWinStreak, WinStreakLadderManager.FindBrokenAway() is not null));
    }

    [Fact]
    public void A_win_against_a_person_is_counted_when_the_player_returns_days_later()
    {
        using var players = new TwoPlayers();
        string id = players.Challenge();
        PlayTurn(players.Ana, id);
        PlayTurn(players.Ben, id);
        PlayTurn(players.Ana, id);
        // Ben's game is reopened but not started, so he is away when Ana gives up.
        players.Ben.Reopen();
        // `At` makes Ana's game the current one, because the static GameState and ServiceLocator
        // serve one game at a time.
        At(players.Ana, () => players.Ana.Do(() =>
            ServiceLocator.Zomper.ConcedeMatch(Find(players.Ana, id)!, isEarlyConcede: false, cancelled: false, timedout: false).WrapErrors()));
        players.Ana.WaitUntil(() => IsOver(players.Ana, id), what: "Ana can't give up");
        players.Time.Ahead += TimeSpan.FromDays(5);

        At(players.Ben, () =>
        {
            var ben = players.Ben;
            ben.Start();
            ben.GoHome();
            Assert.Equal(1, GameState.Player.PlayerStats.GamesWon);
            var list = ben.Find<LobbyScrollerView>().GetComponent<Studio.Engine.RecyclingList>()!;
            // The list reuses its rows and holds only those near the visible part, so the finished
            // matches at the bottom appear after scrolling.
            ben.Do(() => list.ScrollPosition = list.ScrollSize);
            ben.Run(0.5);
            Assert.Contains(ben.FindAll<LobbyMatchCellView>(), IsFinished);
            // The button in the header of the finished matches clears them. The wait then checks
            // the service's list, not just the rows.
            ben.Tap(ben.FindAll<LobbyCompletedHeaderCellView>()[0].SceneObject.GetComponentInChildren<Studio.Engine.Button>()!.SceneObject);
            ben.WaitUntil(() => ServiceLocator.Matches.AllMatches.Count == 0, what: "The list is not cleared");
        });
        Assert.Empty(players.Errors);
    }

    [Fact]
    public void A_win_against_a_person_counts_immediately_on_the_home_screen()
    {
        using var players = new TwoPlayers();
        string id = players.Challenge();
        PlayTurn(players.Ana, id);
        PlayTurn(players.Ben, id);
        // Ben goes to the home screen and stays there, so the win has to reach him without a
        // restart.
        At(players.Ben, players.Ben.Leave);
        At(players.Ana, () => players.Ana.Do(() =>
            ServiceLocator.Zomper.ConcedeMatch(Find(players.Ana, id)!, isEarlyConcede: false, cancelled: false, timedout: false).WrapErrors()));
        At(players.Ben, () =>
        {
            players.Ben.WaitUntil(() => GameState.Player.ResolvedMatches.Contains(id), what: "The win is not counted");
            // Counted, but still marked as unseen, since he hasn't looked at the result.
            Assert.NotNull(GameState.Player.FindUnseenEnd(id));
        });
        Assert.Empty(players.Errors);
    }

    /// <summary>The match service has received the winning turn, but the game is killed before the player record has counted it.</summary>
    [Fact]
    public void A_winning_turn_that_was_not_saved_is_counted_after_a_restart()
    {
        using var players = new TwoPlayers();
        var ben = players.Ben;
        // Ben rolls four ones each time, a FourKind, which makes each of his turns a super score.
        ben.Game.Random = new SameDice(1, 1, 1, 1, 2, 3);
        string id = players.Challenge();
        // Ana takes turns 0, 2 and 4, Ben 1 and 3. His third turn, played below, is the one that
        // wins.
        for (int turn = 0; turn < 5; turn++)
        {
            PlayTurn(turn % 2 == 0 ? players.Ana : ben, id);
        }

        At(ben, () =>
        {
            // Read before the winning turn, which must add exactly one.
            int turns = GameState.Player.TurnsCompleted;
            WaitForTurn(ben, id);
            // Puts a command through and gives it a second, so that the saved record includes
            // everything up to the winning turn.
            ben.Game.Do(async () => await SetFlagCommand.Create("saved", 1).Enqueue()).WrapErrors();
            ben.Run(1);
            // From the request that completes the match, nothing more is saved: the service knows
            // the win, the stored record doesn't.
            ben.StopSavingAfter("MatchAction=Complete");
            PlayTurn(ben, id);
            Assert.True(IsOver(ben, id));
            // Confirms that saving had really stopped; otherwise the restart would simply load the
            // counted win.
            Assert.False(ben.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled));
            ben.Answering = null;
            ben.KillAndRestart();
            ben.WaitUntil(() => GameState.Player.PlayerStats.GamesWon == 1, 20, "The win is not counted");
            // Not only the win but also the lost turn is made up for. The three super scores are
            // one for each of Ben's turns.
            Assert.Equal((turns + 1, 3), (GameState.Player.TurnsCompleted, GameState.Player.PlayerStats.SuperScores));
        });
        Assert.Empty(players.Errors);
    }

    [Fact]
    public void When_two_matches_expire_the_first_ends_the_season_and_the_second_counts_for_the_next()
    {
        var time = new Calendar();
        using var game = new StartedGame(time: time);
        game.StartAtHome(matches: 30);
        game.Do(async () =>
        {
            ServiceLocator.ZomperSeasons.AdminSetDivision(5);
            // Nine results are in, so the next match completes the season.
            ServiceLocator.ZomperSeasons.GetState().CurrentSeasonResults.Add(Enumerable.Repeat(false, 9));
            for (int i = 0; i < 2; i++)
            {
                string id = await SampleGame.BeginBotMatch();
                await SampleGame.PlayTurns(id, 300, 200);
            }
        }).WrapErrors();
        game.Run(1);
        time.Ahead += TimeSpan.FromDays(10);
        game.Reopen();
        game.Start();
        game.Meet<ZomperSeasonsSeasonCompletedDialog>();
        // The first expired match is the tenth result and moves the player from division 5 to 6.
        // The new season is still empty, because the second match waits until the dialog is
        // closed.
        Assert.Equal((6, 0), (ServiceLocator.ZomperSeasons.GetState().CurrentDivision, ServiceLocator.ZomperSeasons.GetState().CurrentSeasonResults.Count));
        game.Run(1);
        game.Tap("ContinueButton");
        game.WaitUntil(() => ServiceLocator.ZomperSeasons.GetState().CurrentSeasonResults.Count == 1, 20, "The second match is not counted");
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The home screen has been open for two days. The first match that is counted ends the season, whose result is shown before the next match is
    /// counted.
    /// </summary>
    [Fact]
    public void Clearing_the_match_list_still_counts_a_win_after_another_match_ended_the_season()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 30);
        // The prepared player already has matches behind them, so only the difference is compared.
        int wins = GameState.Player.PlayerStats.GamesWon;
        string lost = "", won = "";
        game.Do(async () =>
        {
            ServiceLocator.ZomperSeasons.AdminSetDivision(5);
            // As above, nine results make the first match counted the last one of the season.
            ServiceLocator.ZomperSeasons.GetState().CurrentSeasonResults.Add(Enumerable.Repeat(false, 9));
            lost = await PlayTwoDaysAgo(100, 5000);
            won = await PlayTwoDaysAgo(5000, 100);
            // The matches were changed behind the list's back, so it has to be told to rebuild
            // itself before the header can be tapped.
            game.Find<LobbyScrollerView>().SetMatchesDirty();
        }).WrapErrors();
        game.Run(0.5);
        // Clearing must count both matches before it removes them. The season dialog interrupts it
        // between the two.
        game.Tap(game.FindAll<LobbyCompletedHeaderCellView>()[0].SceneObject.GetComponentInChildren<Studio.Engine.Button>()!.SceneObject);
        game.Meet<ZomperSeasonsSeasonCompletedDialog>();
        game.Run(1);
        game.Tap("ContinueButton");
        game.WaitUntil(() => !GameState.Player.LocalMatches.ContainsKey(lost) && !GameState.Player.LocalMatches.ContainsKey(won), 20, "The list is not cleared");
        // The win was counted after the dialog, before its match disappeared.
        Assert.Equal(wins + 1, GameState.Player.PlayerStats.GamesWon);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Both matches were counted together, with a booster that has since expired. The leaderboards, the league and the player have changed since
    /// then.
    /// </summary>
    [Fact]
    public void An_old_match_result_shows_the_rewards_from_when_it_was_counted()
    {
        var time = new Calendar();
        // A fixed weekday makes the leagues and leaderboards independent of the day on which the
        // test runs.
        time.GoTo(DayOfWeek.Tuesday);
        using var game = new StartedGame(time: time);
        game.StartAtHome(matches: 42);
        // The result is to include league points, so the player needs a place in a league first.
        game.WaitUntil(() => ServiceLocator.Leagues.Position > 0, 20, "The leagues do not open");
        string first = "", second = "";
        game.Do(async () =>
        {
            // Valid for an hour: it applies when the matches are counted and has run out when the
            // result is viewed a week later.
            GameState.Player.LeagueBooster = new() { Expiration = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddHours(1)), MultiplierPercent = 50 };
            first = await PlayTwoDaysAgo(5000, 100);
            second = await PlayTwoDaysAgo(5600, 100);
            await ServiceLocator.Zomper.CountFinishedMatches();
        }).WrapErrors();
        game.WaitUntil(() => GameState.Player.FindUnseenEnd(second) is not null, 20, "The matches are not counted");
        // Cloned, so that the comparison after a week isn't between an object and itself.
        var ends = new[] { first, second }.Select(id => GameState.Player.FindUnseenEnd(id)!.Clone()).ToList();
        var stands = ends.Select(end => end.EventStands.Single(stand => stand.EventId == DailyLeaderboardManager.GetActive(isWeekly: false)!.Event.UniqueId)).ToList();
        // The matches were counted one after the other: the second starts on the board where the
        // first stopped.
        Assert.Equal(stands[0].ScoreAfter, stands[1].Score);
        Assert.True(stands[0].ScoreAfter > stands[0].Score, "The first match has brought nothing on the board");
        int cups = ends[0].Grants.Single(grant => grant.GrantType == GrantType.LeagueScoreGrant).GrantAmount;

        time.Ahead += TimeSpan.FromDays(7);
        game.Reopen();
        game.Start();
        game.GoHome();
        // Opening the game a week later must not have recalculated the stored result.
        Assert.Equal(ends[0], GameState.Player.FindUnseenEnd(first));
        game.OpenMatch(first);
        game.TakeRewards(() => game.Table.MatchEndSequence.RewardsContainer.SceneObject.ActiveInHierarchy);
        // The label must show the stored amount, which includes the booster of that time.
        Assert.Contains(game.Table.MatchEndSequence.RewardItems, item => item.Grant is { GrantType: GrantType.LeagueScoreGrant } && item.QuantityLabel.Text.Contains($"{cups}", StringComparison.Ordinal));
        // The condition is checked repeatedly, so the assertion in it holds for the whole sequence
        // up to the home button: no climb in today's league may be shown for an old match.
        game.TakeRewards(() =>
        {
            Assert.Empty(game.FindAll<LeagueClimbPanel>());
            return game.CanReach("HomeButton");
        });
        Assert.Empty(game.Errors);
    }

    /// <summary>Plays a match to its end without counting it, and dates it back by two days.</summary>
    private static async Task<string> PlayTwoDaysAgo(int points, int pointsOfBot)
    {
        string id = await SampleGame.BeginBotMatch();
        await SampleGame.PlayTurns(id, points, pointsOfBot);
        // Changes the stored match directly instead of by a command, so that nothing is counted
        // yet. Two days are 2 × 86,400 = 172,800 seconds.
        var match = GameState.Player.LocalMatches[id];
        (match.Status, match.LastMoveOn) = (Match.MatchStatus_Complete, LocalMatch.Now - (2 * 86_400));
        return id;
    }

    /// <summary>Returns true if the row is among the finished matches.</summary>
    private static bool IsFinished(LobbyMatchCellView row) => row.SceneObject.Find("RematchButton") is { ActiveInHierarchy: true };

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    /// <summary>Plays until the bot's last turn is being replayed.</summary>
    private static string ComeToTheLastReplay(StartedGame game)
    {
        game.ChooseBots([KnownETs.BotDifficultyDefault], strength: 600);
        string id = game.StartTurn(turn => turn.Status = PlayerTurnStatus.StartTurn).Id;
        game.Do(() =>
        {
            // Skips the re-roll tutorial, which would replace the dice with prepared ones.
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            // The bot stands at 4900 against 100, so it is about to win while the player just
            // keeps playing.
            SampleGame.PlayTurns(id, 100, 4900).WrapErrors();
        });
        game.OpenMatch(id);
        var player = new TablePlayer(game);
        // The condition also plays: each check lets the player act once, until the match is
        // complete.
        game.WaitUntil(
            () =>
            {
                player.Act(id);
                return GameState.Player.LocalMatches[id].Status == Match.MatchStatus_Complete;
            },
            what: "The match doesn't end");
        // The match is complete before the bot's last turn has been shown. Dice on the board mean
        // that the replay has begun.
        game.WaitUntil(() => game.Table.GameBoardRows.Any(row => row.SceneObject.GetComponentsInChildren<GameDice>().Any()), 20, "The bot's turn is not replayed");
        // The tests must leave during the replay, so the end sequence may not have started yet.
        Assert.False(game.Table.MatchEndSequence.IsShowing);
        return id;
    }
}
