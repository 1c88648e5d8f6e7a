/*
 * Plays matches between two simulated games, Ana and Ben, through the same buttons, tables and
 * lists that a player uses. Each test usually starts with Challenge or with a search for an
 * opponent, plays turns in order, and then compares what the two games show. Static state such as
 * GameState.Player and ServiceLocator belongs to one game at a time, so it is read inside At or in
 * a condition given to the WaitUntil of _players. What one player does reaches the other with a
 * delay, so a wait has to come before a check on the other side.
 */
using System.Globalization;
using System.Net.WebSockets;
using static Studio.Game.Tests.TwoPlayers;

namespace Studio.Game.Tests;

/// <summary>Matches between two people, from their first turns to what follows the end.</summary>
public sealed class TwoPlayersTest : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no case inherits matches,
    /// gems, clock shifts or errors from another.
    /// </summary>
    private readonly TwoPlayers _players = new();

    private StartedGame Ana => _players.Ana;

    private StartedGame Ben => _players.Ben;

    public void Dispose() => _players.Dispose();

    [Fact]
    public void Two_players_can_finish_a_match_and_both_see_the_same_result()
    {
        string id = _players.Challenge();
        var order = new[] { Ana, Ben };
        // Ana plays on even numbers and Ben on odd ones, up to 30 turns each. The limit ends the
        // loop if nobody ever wins, and the wait below then reports it.
        for (int i = 0; i < 60 && !IsOver(order[i % 2], id); i++)
        {
            PlayTurn(order[i % 2], id);
        }

        // The loop only asks the player who is next. The other game may not have heard of the end
        // yet, so both are awaited before their records are compared.
        _players.WaitUntil(game => IsOver(game, id), "The match has no end");
        // Winners and state are turned into strings because a tuple compares strings by their
        // content, while two separate lists with the same entries would count as different.
        var ends = order.Select(game => Find(game, id)!).Select(match => (string.Join(',', match.WinningPlayers), match.DeserializedGameState!.ToString())).ToList();
        Assert.Equal(ends[0], ends[1]);

        // The service must use the same winning score as the one shown in the game.
        var formats = Json.ReadObject(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ServiceData", "social.json")))!.SafeGetDict("formats")!;
        // The goal in Ana's match tuning is compared with the WinningScore of the "Default" format
        // in the service's own file, which is read from the test's output directory.
        Assert.Equal(At(Ana, () => Find(Ana, id)!.GetMatchTuning()!.ScoreWinGoal), formats.SafeGetDict("Default")!.SafeGetInt("WinningScore"));
        Assert.Empty(_players.Errors);
    }

    [Fact]
    public void An_opponent_turn_is_replayed_once_and_its_score_is_hidden_until_then()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        // Ana must be away from the table before Ben plays. Otherwise his turn could be replayed
        // to her at once, and nothing would be left to hide in her list.
        At(Ana, Ana.Leave);
        PlayTurn(Ben, id);
        At(Ben, () =>
        {
            // The waiting sequence alone is not enough: the total must also have reached the 1,000
            // points of Ana's turn, which shows that her turn was counted.
            Ben.WaitUntil(() => Ben.Table.PlayerWaitingSequence.Container.SceneObject.ActiveSelf && Ben.Table.MatchScoreboard.OpponentTotal.Text == "1,000", 20, "Ben doesn't see Ana's turn");
            Ben.Leave();
            Ben.GoHome();
            // A row shows the player's own score first: 600 for Ben, 1,000 for Ana. Ana's row
            // further down has the reverse order.
            Assert.Equal("600 : 1,000", RowOf(Ben));
            Ben.OpenMatch(id);
            // This is checked without waiting, because a turn that was already seen must be in the
            // total as soon as the table opens.
            Assert.Equal("1,000", Ben.Table.MatchScoreboard.OpponentTotal.Text);
            // The limit is 2 here instead of 20, so that a second replay of Ana's turn would make
            // the wait fail.
            Ben.WaitUntil(() => Ben.Table.PlayerWaitingSequence.Container.SceneObject.ActiveSelf, 2, "The turn is shown once more");

            // Tapping the highlighted face shows more about her.
            Ben.Run(0.5);
            Ben.Tap(Ben.Table.PlayerWaitingSequence.Container.SceneObject.Find("OpponentFace")!);
            Ben.WaitUntil(() => Ben.Top is PlayerDetailsDialog, 5, "The face doesn't answer");
            Ben.Run(0.5);
            Ben.PressBack();
        });

        // Ana hasn't seen Ben's turn yet, so the list must not reveal its score.
        At(Ana, () =>
        {
            // Once Ana is the active player, Ben's turn has arrived. Without this wait, a score of
            // 0 could simply mean that her game knows nothing of it yet.
            Ana.WaitUntil(() => Find(Ana, id)!.ActivePlayer == GameState.Player.Id, what: "Ana doesn't hear of the turn");
            Ana.GoHome();
            Ana.Run(1);
            Assert.Equal("1,000 : 0", RowOf(Ana));
            // The 600 points must not slip out through the description of a row either.
            Assert.DoesNotContain(Ana.FindAll<LobbyMatchCellView>(), row => row.DescriptionLabel.Text.Contains("600", StringComparison.Ordinal));

            // She gives up while he is waiting.
            Ana.Do(() => ServiceLocator.Zomper.ConcedeMatch(Find(Ana, id)!, isEarlyConcede: false, cancelled: false, timedout: false).WrapErrors());
        });
        At(Ben, () => Ben.WaitUntil(() => Ben.Table.AboveTrayMessage.Alpha > 0, 20, "Nobody tells Ben why the match is over"));
        Assert.Empty(_players.Errors);

        // Assert.Single returns the one row that matches, and fails if there are none or several.
        // Rows at "0 : 0" are skipped, so this works only while exactly one match has points.
        static string RowOf(StartedGame game) => Assert.Single(game.FindAll<LobbyMatchCellView>(), row => row.ScoreLabel.Text != "0 : 0").ScoreLabel.Text;
    }

    /// <summary>Either both players search at the same time, or one of them has already played the first turn.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Matchmaking_pairs_two_strangers_who_can_play_to_the_end(bool hasPlayed)
    {
        if (hasPlayed)
        {
            // A player who has just played a bot waits for a person.
            MeetBot(Ana);
        }

        // Ana searches first in both cases. What differs is whether her first turn is already
        // played when Ben begins to search.
        At(Ana, () => Seek(Ana));
        if (hasPlayed)
        {
            // Ana gets a table before anybody has joined her, and plays there. Ben then has to be
            // led to this match instead of a new one.
            string waiting = At(Ana, () => Sit(Ana));
            PlayTurn(Ana, waiting);
        }
        else
        {
            // Ana's game runs on for a moment, so that her search is under way before Ben's
            // begins.
            At(Ana, () => Ana.Run(1));
        }

        At(Ben, () => Seek(Ben));
        string id = At(Ben, () => Sit(Ben));
        // Equal ids prove the pairing, since two separate matches would have different ones.
        Assert.Equal(id, At(Ana, () => Sit(Ana)));
        // If Ana has already played, Ben is next; otherwise she begins. The loop has to start with
        // the active player, because it simply alternates.
        var order = hasPlayed ? new[] { Ben, Ana } : [Ana, Ben];
        for (int i = 0; i < 60 && !IsOver(order[i % 2], id); i++)
        {
            PlayTurn(order[i % 2], id);
        }

        _players.WaitUntil(game => IsOver(game, id), "The match has no end");
        // Either player may win, so the results are sorted before the comparison: "lose" comes
        // before "win".
        Assert.Equal(["lose", "win"], order.Select(game => SeeEnd(game, id)).Order());
        // With hasPlayed, Ana has also left a bot match unfinished. It must not count as a
        // completed level, and the match with a person must set her count of successive bot
        // matches back from 1 to 0.
        Assert.All(order, game => Assert.Equal((1, 1, 0), At(game, () =>
            (GameState.Player.PlayerHistory.TotalLevelsCompleted, GameState.Player.DailyLevelsCompleted, GameState.Player.SequentialBotMatches))));
        Assert.Empty(_players.Errors);
    }

    /// <summary>As in many schools, where the firewall only allows HTTP requests. Both games have been open for a while.</summary>
    [Fact]
    public void Matchmaking_works_behind_a_firewall_that_blocks_WebSockets()
    {
        foreach (var game in new[] { Ana, Ben })
        {
            At(game, () =>
            {
                // Each attempt to open a socket now fails, so news can only come by HTTP requests.
                game.Game.OpenSocket = (_, _) => throw new WebSocketException("The firewall closes it");
                // Going offline and online again makes the game connect anew, this time through
                // the replaced OpenSocket. A connection made earlier would not be affected by the
                // replacement.
                game.IsOnline = false;
                game.Run(1);
                game.IsOnline = true;
                game.Run(20);
            });
        }

        _players.Time.Ahead += TimeSpan.FromMinutes(15);
        At(Ana, () => Seek(Ana));
        At(Ana, () => Ana.Run(1));
        At(Ben, () => Seek(Ben));
        string id = At(Ben, () => Sit(Ben));
        Assert.Equal(id, At(Ana, () => Sit(Ana)));
        // The same id on both sides is not the whole proof; the match must also be marked as one
        // between people.
        Assert.False(Find(Ben, id)!.IsBotMatch);
    }

    [Fact]
    public void Matchmaking_falls_back_to_a_bot_when_no_player_is_found()
    {
        // The checks are in MeetBot: the match must be marked as a bot match, and must be counted
        // once.
        MeetBot(Ana);
        Assert.Empty(_players.Errors);
    }

    [Fact]
    public void In_a_match_for_gems_both_players_pay_and_the_winner_gets_the_prize_once()
    {
        // Sit is the local function at the end of this test, which hides the method of the same
        // name in the class. It begins a match with a stake of 50 gems and checks the payment.
        string id = Sit(Ana);
        PlayTurn(Ana, id);
        // Ben asks for a match on the same terms and must get the one Ana has begun, not a second
        // one.
        Assert.Equal(id, Sit(Ben));
        PlayTurn(Ben, id);
        // Ben may only give up once both deposits are recorded, as the prize depends on both
        // stakes.
        _players.WaitUntil(game => Find(game, id)!.DepositedStakes.Count == 2, "A deposit is missing");
        // Ana's gems are read after her payment, so the difference found later is the prize alone.
        int before = At(Ana, () => GameState.Player.GetGems(GameTime.Now));
        At(Ben, () => Ben.Game.Do(() => ServiceLocator.Zomper.ConcedeMatch(Find(Ben, id)!, isEarlyConcede: false, cancelled: false, timedout: false).WrapErrors()));
        _players.WaitUntil(game => GameState.Player.HighStakes.GetMatchState(id) is { DidConclude: true }, "The match has no conclusion");
        // Both have paid 50, which makes 100, and the winner receives 90 of it.
        Assert.Equal((true, 90), At(Ana, () => GetPrize()));
        Assert.Equal((false, 0), At(Ben, () => GetPrize()));
        // A prize paid twice would give before + 180 and fail here, although the record would
        // still say 90.
        Assert.Equal(before + 90, At(Ana, () => GameState.Player.GetGems(GameTime.Now)));

        // The winner asks for a rematch. The opponent has to accept it, and pays the same stake.
        At(Ben, () => Ben.GoHome());
        string next = At(Ana, () =>
        {
            // Rewards are taken until the rematch button exists, since the dialogs that come first
            // would keep Ana from tapping it.
            Ana.TakeRewards(() => Ana.Find("RematchButton") is not null);
            Ana.Run(1);
            Ana.Tap("RematchButton");
            // The table of the finished match is still open at first, so only a different match id
            // shows that the rematch has begun.
            Ana.WaitUntil(() => Ana.Table.Visit!.MatchId != id, what: "No rematch opens");
            return Ana.Table.Visit!.MatchId;
        });
        PlayTurn(Ana, next);
        At(Ben, () =>
        {
            int gems = GameState.Player.GetGems(GameTime.Now);
            Ben.WaitUntil(() => Ben.FindAll<LobbyMatchCellView>().Any(row => row.DescriptionLabel.Text == Loc.alize("match_desc_challenged_stakes", "gems", "50")), what: "Ben is not asked");
            Ben.Tap(Ben.FindAll<LobbyMatchCellView>().First(row => row.DescriptionLabel.Text.Contains("50", StringComparison.Ordinal)).SceneObject);

            // The services can't be reached when he pays. He can play anyway, and the payment is reported later.
            Ben.IsOnline = false;
            Ben.Tap("GreenButton");
            Ben.WaitForTable();
            // The stake leaves Ben's gems at once, even offline; only the report to the services
            // has to wait.
            Assert.Equal(gems - 50, GameState.Player.GetGems(GameTime.Now));
            Ben.IsOnline = true;
            Ben.WaitUntil(() => Find(Ben, next)!.HasCurrentPlayerDepositedStakes, what: "The services are not told");
        });
        _players.WaitUntil(game => Find(game, next)!.DepositedStakes.Count == 2, "A deposit is missing");
        // Ben was offline on purpose, so failed requests are expected. An error with any other
        // beginning still fails the test.
        Assert.DoesNotContain(_players.Errors, error => !error.StartsWith("Failed to load http", StringComparison.Ordinal));

        (bool, int) GetPrize()
        {
            var record = GameState.Player.HighStakes.GetMatchState(id)!;
            return (record.DidWin, record.RewardAmount);
        }

        // Pays the stake, waits for the table and returns the match id. It fails unless exactly 50
        // gems are gone.
        static string Sit(StartedGame game) => At(game, () =>
        {
            int gems = GameState.Player.GetGems(GameTime.Now);
            string? found = null;
            // The work in Do is asynchronous, and found is set before PlayMatch is called. Waiting
            // for the table therefore guarantees that found has a value when it is returned.
            game.Game.Do(async () =>
            {
                found = (await ServiceLocator.Matches.BeginNewMatch("Default", 50, "en-US", forceBotMatch: false, botTakeFirstMove: false))?.UniqueId;
                await ServiceLocator.Zomper.PlayMatch(found!, "test", simulateLookingForOpponent: false);
            }).WrapErrors();
            game.WaitForTable();
            Assert.Equal(gems - 50, GameState.Player.GetGems(GameTime.Now));
            return found!;
        });
    }

    [Fact]
    public void A_silent_invitation_pairs_a_frequent_player_with_an_occasional_one()
    {
        _players.WaitUntil(_ => ServiceLocator.Matches.Enabled, "The services are away");
        // Ben comes first, so that the occasional player has already asked when the frequent one
        // does.
        foreach (var game in new[] { Ben, Ana })
        {
            // The history is written in the same step as the call to MeetStrangers, so that the
            // call already sees it. Ana gets 2000 completed turns and Ben 100, both with 500
            // completed levels.
            At(game, () => game.Game.Do(() =>
            {
                var player = GameState.Player;
                player.PlayerStats.GamesPlayed = 20;
                player.DauCount = 10;
                (player.TurnsCompleted, player.PlayerHistory.TotalLevelsCompleted) = game == Ana ? (2000, 500) : (100, 500);
                ServiceLocator.Matches.MeetStrangers().WrapErrors();
            }));
            // Either trace will do: a player may have joined the queue for invitations or have
            // sent one.
            At(game, () => game.WaitUntil(() => ServiceLocator.Social.Matches.Me is { LastQueuedForInvites: > 0 } or { LastInviteSent: > 0 }, what: "Nothing is asked"));
            // The clock moves on by 6 minutes after each player, 12 in all, so Ana asks 6 minutes
            // after Ben.
            _players.Time.Ahead += TimeSpan.FromMinutes(6);
        }

        foreach (var game in new[] { Ben, Ana })
        {
            At(game, () =>
            {
                ServiceLocator.Matches.HandleMatchUpdated("");
                // Both conditions are needed: a bot match or an ordinary challenge would not show
                // that the silent invitation worked.
                game.WaitUntil(() => ServiceLocator.Matches.AllMatches.Values.Any(match => match is { WasSilentInvite: true, IsBotMatch: false }), what: "They don't meet");
            });
        }

        Assert.Empty(_players.Errors);
    }

    [Fact]
    public void Tapping_the_challenge_banner_on_the_home_screen_opens_the_match()
    {
        string id = _players.Challenge();
        At(Ben, () =>
        {
            Ben.WaitUntil(() => ServiceLocator.UI.SystemCanvas.GetComponentInChildren<NotificationBanner>() is not null, what: "Nobody tells Ben");
            Ben.Tap("NotificationBanner");
            Ben.WaitForTable();
            Assert.Equal(id, Ben.Table.Visit!.MatchId);
        });

        // At the table, the turn is shown without a notification.
        bool wasTold = false;
        // The handler records that the service did send the news. Without it, a missing banner
        // could just mean that nothing had arrived.
        At(Ben, () => ServiceLocator.Social.Chat.OnNotified += (_, _, _) => wasTold = true);
        PlayTurn(Ana, id);
        At(Ben, () =>
        {
            Ben.WaitUntil(() => wasTold, what: "The service tells nothing");
            // A banner would appear a little after the news, so the game runs on before its
            // absence is checked.
            Ben.Game.Advance(1);
            Assert.Null(ServiceLocator.UI.SystemCanvas.GetComponentInChildren<NotificationBanner>());
        });
        Assert.Empty(_players.Errors);
    }

    [Fact]
    public void Tapping_a_match_banner_opens_that_match_after_the_current_results_are_closed()
    {
        At(Ben, () =>
        {
            Ben.Do(async () =>
            {
                string own = (await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.RankingChallenge, RankingChallengeManager.MatchId, 0, -1, "", "", 0, RankingChallengeManager.MatchId))!;
                // Ten turns of 500 points finish Ben's local match before it is opened, so that
                // opening it leads straight to the results.
                for (int turn = 0; turn < 10; turn++)
                {
                    await MatchLocalSubmitTurnCommand.Create(own, 500, botSubmit: false, []).Enqueue();
                }

                await ServiceLocator.Zomper.PlayMatch(own, "test", simulateLookingForOpponent: false);
            }).WrapErrors();
            Ben.WaitUntil(() => Ben.Top is RankingChallengeFinishedDialog, what: "The match has no end");
        });
        string id = _players.Challenge();
        At(Ben, () =>
        {
            Ben.Tap("NotificationBanner");
            Ben.Run(2);
            // The tap must not close the results or cover them; the banner's match has to wait
            // behind them.
            Assert.IsType<RankingChallengeFinishedDialog>(Ben.Top);
            // Closing the results leaves Ben without a table for a while, so Screen and Visit may
            // be null until the match from the banner opens.
            Ben.TakeRewards(() => Ben.Screen?.Visit?.MatchId == id);
        });
        Assert.Empty(_players.Errors);
    }

    [Fact]
    public void A_turn_that_could_not_be_sent_is_sent_automatically_once_online()
    {
        string id = _players.Challenge();
        At(Ana, () =>
        {
            // The table has to be ready before the connection is cut, so that sending the turn is
            // the first thing to fail.
            Ana.WaitUntil(() => Ana.Table.RollFirstButton.ActiveInHierarchy && !Ana.Table.MatchIntroSequence.IsShowing);
            var player = new TablePlayer(Ana);
            Ana.IsOnline = false;
            // The condition also does the playing: each check lets the player act once, until the
            // failed submission brings up the dialog.
            Ana.WaitUntil(
                () =>
                {
                    player.Act(id);
                    return Ana.Top is ConfirmDialog;
                },
                what: "The turn does not fail");
            Ana.Tap("CancelButton");
            Ana.WaitFor<LobbyScreenView>();
            // The row must name the unsent score, so the 1,000 points are still known after the
            // dialog is cancelled.
            Assert.Contains(Ana.FindAll<LobbyMatchCellView>(), row => row.SceneObject.GetComponentsInChildren<Studio.Engine.Label>().Any(label => label.Text == Loc.alize("match_desc_unsent", "score", "1,000")));
            // The game is closed before the connection returns. Only the next start can send the
            // turn, and it has to find it in what was saved.
            Ana.Kill();
            Ana.IsOnline = true;

            // The connection is slow. The table must not let the player roll again while the turn is still being sent.
            using var slow = new SemaphoreSlim(0);
            bool isSending = false;
            // Requests with PassTurn in their query are held back until slow is released, while
            // the others pass at once. This must be set before Start, or the turn could be sent
            // unnoticed.
            Ana.Answering = async (request, send) =>
            {
                if (request.RequestUri!.Query.Contains("PassTurn", StringComparison.Ordinal))
                {
                    // The request may be answered on another thread, so the flag is written and
                    // read with Volatile.
                    Volatile.Write(ref isSending, true);
                    await slow.WaitAsync();
                }

                return await send();
            };
            Ana.Start();
            Ana.WaitUntil(() => Volatile.Read(ref isSending), what: "The turn does not go off");
            Ana.GoHome();
            Ana.Do(() => ServiceLocator.Zomper.BeginPlayMatch(id, "test").WrapErrors());
            Ana.Run(6);
            // No table may be open while the request is held, as it would offer Ana the same turn
            // again.
            Assert.Null(Ana.Screen);
            // One permit is used up per held request. A hundred are plenty, so that repeated
            // requests get through as well.
            slow.Release(100);
            Ana.WaitUntil(() => Ana.Screen is { PlayerWaitingSequence.Container.SceneObject.ActiveInHierarchy: true }, what: "Ana does not wait for Ben");
        });
        _players.WaitUntil(game => Find(game, id)?.DeserializedGameState?.Turns.Count == 1, "The turn is not sent");
        // The turn failed once and was sent after a restart, yet it must be counted only once.
        At(Ana, () => Assert.Equal((1, PlayerTurnStatus.RoundOver), (GameState.Player.TurnsCompleted, GameState.Player.PlayerTurnStates[id].Status)));
    }

    [Fact]
    public void The_lobby_tutorial_does_not_keep_a_new_player_from_a_waiting_match()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        At(Ben, () =>
        {
            Ben.WaitUntil(() => Find(Ben, id)?.ActivePlayer == GameState.Player.Id, what: "The turn does not come");
            // Without its flag, the lobby tutorial counts as not yet shown, as for a new player.
            // The flags must be gone before Ben returns to the lobby.
            Ben.Do(() =>
            {
                GameState.Player.Flags.Remove($"UXScript_{KnownETs.FtueLobbyNewGame}");
                GameState.Player.Flags.Remove("last_news_after_match");
            });
            Ben.ComeAgain();
            Assert.False(ServiceLocator.UXScripts.IsScriptActive);
            // The tap must lead to the waiting match, which the comparison of ids proves; a table
            // with a new match would fail.
            Ben.Tap("PlayButton");
            Ben.WaitForTable();
            Assert.Equal(id, Ben.Table.Visit!.MatchId);
        });
        Assert.Empty(_players.Errors);
    }

    [Fact]
    public void The_second_player_sees_the_score_of_the_first_turn_while_waiting()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        // Both must be seen as present before Ben plays, so that he stays at the table and waits
        // for Ana's next turn there.
        _players.WaitUntil(game => Find(game, id) is { } match && ServiceLocator.Matches.IsMatchPlayerOnline(match, match.OpponentId), "One does not see that the other is there");
        PlayTurn(Ben, id);
        At(Ben, () => Ben.WaitUntil(
            () => Ben.Screen is { PlayerWaitingSequence.Container.SceneObject.ActiveInHierarchy: true }, what: "Ben does not wait"));
        int points = Find(Ben, id)!.DeserializedGameState!.Turns[0].Score;
        // A score of 0 would also match a label that was never updated, so the test demands
        // points.
        Assert.NotEqual(0, points);
        Assert.Equal(points.ToString("N0", CultureInfo.CurrentCulture), At(Ben, () => Ben.Table.MatchScoreboard.OpponentTotal.Text));
    }

    [Fact]
    public void Giving_up_loses_the_match_and_both_players_can_request_a_rematch_at_once()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        PlayTurn(Ben, id);
        PlayTurn(Ana, id);

        // Ana waits at the table; Ben gives up on the home screen.
        GiveUp(Ben);
        Assert.Equal("win", SeeEnd(Ana, id));
        At(Ben, () => Ben.WaitUntil(() => GetList() == "completed", what: "Ben's list does not show the end"));

        // Both ask for a rematch before they receive the other one's request.
        At(Ana, () => Ana.WaitUntil(
            () => !Ana.TapAny("CollectButton", "ClaimButton") && Ana.Table.MatchEndSequence.ButtonsContainer.SceneObject.ActiveInHierarchy,
            what: "There is no way on"));
        At(Ana, () => Ana.Tap("RematchButton"));
        // Ben taps right after Ana without a wait, which makes the two requests cross.
        At(Ben, () => Ben.Tap("RematchButton"));
        _players.WaitUntil(game => game.Screen is { MatchIntroSequence.IsShowing: true }, "No other match opens");
        string next = FindNext(Ana);
        Assert.Equal(next, FindNext(Ben));

        // Either request may have come first, so the test asks who is to begin instead of assuming
        // it.
        var order = At(Ana, () => ServiceLocator.Matches.AllMatches[next].ActivePlayer == GameState.Player.Id) ? new[] { Ana, Ben } : [Ben, Ana];
        At(order[1], () =>
        {
            order[1].WaitUntil(() => order[1].Screen is { PlayerWaitingSequence.Container.SceneObject.ActiveInHierarchy: true }, what: "The second player does not wait");
            Assert.False(order[1].Table.RollFirstButton.ActiveInHierarchy);
        });
        // A player who leaves the table finds the match in the list, although nobody has played yet.
        At(order[1], () =>
        {
            order[1].Leave();
            // The new match is listed under "theirs" because the opponent is to begin, and the old
            // one under "completed".
            Assert.Equal("theirs completed", GetList());
            // Close an announcement on the home screen, if there is one.
            order[1].Game.Advance(2);
            order[1].TapAny("CloseButton");
            order[1].OpenMatch(next);
        });
        PlayTurn(order[0], next);
        PlayTurn(order[1], next);
        _players.WaitUntil(game => Find(game, next)!.DeserializedGameState!.Turns.Count == 2, "A turn is missing");
        Assert.Empty(_players.Errors);

        // Single throws if there is more than one other match, so it also proves that two requests
        // did not open two rematches.
        string FindNext(StartedGame game) => At(game, () => ServiceLocator.Matches.AllMatches.Keys.Single(key => key != id));
    }

    [Fact]
    public void A_declined_challenge_does_not_count_as_a_win_for_the_waiting_player()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        At(Ben, () =>
        {
            // Ana's turn must have arrived before Ben declines, so that she has played and is
            // waiting when the match ends.
            Ben.WaitUntil(() => Find(Ben, id) is { TurnCount: 1 }, what: "Ben does not hear of the match");
            Ben.Tap("ConcedeButton");
            Ben.Tap("RedButton");
        });
        At(Ana, () =>
        {
            Ana.WaitUntil(() => Ana.Table.AboveTrayMessage.Alpha > 0.9f, what: "Nobody tells Ana");
            Assert.Contains("The match is off", Ana.Table.AboveTrayMessage.SceneObject.GetComponentsInChildren<TextLabel>().First().Text, StringComparison.Ordinal);
            Ana.GoHome();
            // Ana played and Ben gave up, but a declined challenge must stay out of her resolved
            // matches.
            Assert.DoesNotContain(id, GameState.Player.ResolvedMatches);
        });
        Assert.Empty(_players.Errors);
    }

    [Fact]
    public void The_undo_offer_after_a_bust_closes_when_the_opponent_gives_up()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        PlayTurn(Ben, id);
        PlayTurn(Ana, id);
        WaitForTurn(Ben, id);
        At(Ben, () =>
        {
            Ben.WaitUntil(() => Ben.Table.RollFirstButton.ActiveInHierarchy, what: "Ben's turn does not begin");
            Ben.Leave();
            // The roll is written into the turn by hand, so the bust does not depend on chance.
            // Ben leaves first and returns afterwards, so that the table is built from the changed
            // turn.
            var turn = ServiceLocator.Zomper.GetPlayerTurnState(id, GameState.Player);
            turn.Status = PlayerTurnStatus.TurnStarted;
            turn.Dice.Clear();
            turn.Dice.Add([2, 2, 3, 3, 4, 6]);
            Ben.OpenMatch(id);
            Ben.WaitUntil(() => Ben.Table.ZomperPanel.Box.SceneObject.ActiveInHierarchy, what: "Nobody asks Ben");
        });
        GiveUp(Ana);
        At(Ben, () => Ben.WaitUntil(() => Ben.Table.AboveTrayMessage.Alpha > 0.9f, what: "Nobody tells Ben why he wins"));
        Assert.Equal("win", SeeEnd(Ben, id));
        Assert.False(At(Ben, () => Ben.Table.ZomperPanel.SceneObject.ActiveSelf));
        // Only the turns of Ana, Ben and Ana count. Ben's bust was still open when she gave up,
        // and must not be added as a fourth.
        Assert.Equal(3, Find(Ben, id)!.DeserializedGameState!.Turns.Count);
        Assert.Empty(_players.Errors);
    }

    /// <summary>Ben's game only learns about the end from the response to his turn.</summary>
    [Fact]
    public void Submitting_a_turn_after_the_opponent_gave_up_shows_the_result_only_once()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        PlayTurn(Ben, id);
        PlayTurn(Ana, id);
        WaitForTurn(Ben, id);
        using var news = new SemaphoreSlim(0);
        // Answers to RefreshMatches are held back, so that Ben's game cannot hear of the end
        // before he submits. This must be in place before Ana gives up.
        Ben.Answering = async (request, send) =>
        {
            if (request.RequestUri!.Query.Contains("RefreshMatches", StringComparison.Ordinal))
            {
                await news.WaitAsync();
            }

            return await send();
        };
        GiveUp(Ana);
        At(Ben, () =>
        {
            var player = new TablePlayer(Ben);
            // Each check plays one more step, until the answer to the submitted turn marks the
            // match as over.
            Ben.WaitUntil(
                () =>
                {
                    player.Act(id);
                    return IsOver(Ben, id);
                },
                what: "The answer does not tell Ben of the end");
        });
        Assert.Equal("win", SeeEnd(Ben, id));
        At(Ben, () =>
        {
            // The same Summary object must still be there later; showing the end again would put a
            // new one in its place.
            var end = Ben.Table.MatchEndSequence.Summary;
            Ben.Run(3);
            Assert.Same(end, Ben.Table.MatchEndSequence.Summary);
        });
        news.Release(100);
        Assert.Empty(_players.Errors);
    }

    /// <summary>The save that the new phone has loaded doesn't contain the match yet.</summary>
    [Fact]
    public void Dice_rolled_on_a_new_phone_are_kept_after_leaving_the_table()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        PlayTurn(Ben, id);
        PlayTurn(Ana, id);
        At(Ben, () =>
        {
            Ben.Leave();
            // The saved turn is removed while Ben is away from the table, so the table has to
            // create it anew when he returns.
            Ben.Game.Do(() => GameState.Player.PlayerTurnStates.Remove(id));
        });
        WaitForTurn(Ben, id);
        At(Ben, () =>
        {
            Ben.WaitUntil(() => Ben.Table.RollFirstButton.ActiveInHierarchy, what: "Ben's turn does not begin");
            Ben.Tap("RollFirstButton");
            // Ben may only leave when the dice have settled, so that the roll is complete.
            Ben.WaitUntil(() => Ben.Table is { IsBusy: false, SubmitButton.ActiveInHierarchy: true }, what: "The dice don't lie still");
            Ben.Leave();
            Ben.OpenMatch(id);
            // A turn that was not stored would be new again after reopening, without the status
            // TurnStarted and without the six dice.
            Assert.Equal((PlayerTurnStatus.TurnStarted, 6), (Ben.Table.Visit!.Turn.Status, Ben.Table.Visit.Turn.Dice.Count));
        });
        Assert.Empty(_players.Errors);
    }

    [Fact]
    public void When_both_players_give_up_at_once_only_one_of_them_loses()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        PlayTurn(Ben, id);
        // Both open the question first and confirm only afterwards, so neither can learn of the
        // other's decision in between.
        foreach (var game in new[] { Ana, Ben })
        {
            At(game, () =>
            {
                game.Leave();
                game.Tap("ConcedeButton");
            });
        }

        At(Ana, () => Ana.Tap("RedButton"));
        At(Ben, () => Ben.Tap("RedButton"));
        _players.WaitUntil(_ => GameState.Player.ResolvedMatches.Contains(id), "A game does not count the end");

        // The player whose request arrived second hasn't seen yet that he has won.
        Assert.Equal(["completed", "mine"], new[] { Ana, Ben }.Select(game => At(game, GetList)).Order());
        var matches = new[] { Ana, Ben }.Select(game => Find(game, id)!).ToList();
        // Both games must name the same loser, whichever request arrived first.
        Assert.Equal(matches[0].ConcededBy, matches[1].ConcededBy);
        Assert.Equal(["lose", "win"], new[] { Ana, Ben }.Select(game =>
        {
            // Opening the match from the list brings each player to the end, including the one
            // whose list still says "mine".
            At(game, () => game.Tap(game.View!.SceneObject.GetComponentsInChildren<LobbyMatchCellView>().First().SceneObject.Name));
            return SeeEnd(game, id);
        }).Order());
        Assert.Empty(_players.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_who_is_away_or_in_mid_turn_loses_when_time_runs_out(bool isPlaying)
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        PlayTurn(Ben, id);
        PlayTurn(Ana, id);
        WaitForTurn(Ben, id);
        At(Ben, () => Ben.WaitUntil(() => Ben.Table.RollFirstButton.ActiveInHierarchy, what: "Ben's turn does not begin"));
        At(Ben, () =>
        {
            if (isPlaying)
            {
                Ben.Tap("RollFirstButton");
            }
            else
            {
                Ben.Leave();
            }
        });
        // The clock jumps to just past seven days, so that the time for Ben's turn is over.
        _players.Time.Ahead += TimeSpan.FromDays(7.1);
        Assert.Equal("win", SeeEnd(Ana, id));
        At(Ben, () =>
        {
            // At the table, the end is shown automatically.
            if (!isPlaying)
            {
                Ben.WaitUntil(() => IsOver(Ben, id), what: "Ben's game does not hear of the end");
                Ben.Tap("PlayButton");
            }
        });
        Assert.Equal("lose", SeeEnd(Ben, id));
        // The dice Ben may have rolled do not become a turn: three were submitted, and three
        // remain.
        Assert.Equal(3, Find(Ben, id)!.DeserializedGameState!.Turns.Count);
        Assert.Empty(_players.Errors);
    }

    /// <summary>Leaves the table, and gives up the match on the home screen.</summary>
    private static void GiveUp(StartedGame game) => At(game, () =>
    {
        // The button to give up is pressed on the home screen, so the player has to leave the
        // table first. RedButton confirms the choice.
        game.Leave();
        game.Tap("ConcedeButton");
        game.Tap("RedButton");
    });

    /// <summary>Waits until the table shows the end of the match, and returns the result.</summary>
    private static string SeeEnd(StartedGame game, string id) => At(game, () =>
    {
        game.WaitForEnd();
        Assert.True(IsOver(game, id));
        // Anything but a visible lost header counts as "win", so the check above must first make
        // sure that the match is over.
        return game.Table.MatchEndSequence.LostHeaderLabel.SceneObject.ActiveInHierarchy ? "lose" : "win";
    });

    /// <summary>Returns the part of the list that shows the player's only match.</summary>
    private static string GetList()
    {
        LobbyScrollerView.GetMatchLists(out var mine, out var theirs, out var completed, out _);
        // Each match adds one word, in the fixed order mine, theirs, completed. One match of
        // theirs and a finished one give "theirs completed"; empty lists give an empty string. It
        // must be called inside At, as the lists belong to the current player.
        return string.Join(' ', Enumerable.Repeat("mine", mine.Count).Concat(Enumerable.Repeat("theirs", theirs.Count)).Concat(Enumerable.Repeat("completed", completed.Count)));
    }

    /// <summary>
    /// Only starts the search and does not wait for a result, so that another player can search
    /// meanwhile. Sit does the waiting.
    /// </summary>
    private static void Seek(StartedGame game)
    {
        game.Tap("FindPlayerButton");
        game.Tap("AnybodyButton");
    }

    private static string Sit(StartedGame game)
    {
        game.WaitForTable();
        return game.Table.Visit!.MatchId;
    }

    /// <summary>Searches for an opponent while nobody else does, which leads to a bot.</summary>
    private static void MeetBot(StartedGame game) => At(game, () =>
    {
        Seek(game);
        string id = Sit(game);
        Assert.True(ServiceLocator.Matches.AllMatches[id].IsBotMatch);
        // Both counts must be exactly 1, so this works only for a player who has not met a bot
        // before.
        Assert.Equal((1, 1), (GameState.Player.BotMatchCount, GameState.Player.SequentialBotMatches));
        // The bot match is left unfinished, so it adds no completed level for later checks.
        game.Leave();
        game.GoHome();
    });
}
