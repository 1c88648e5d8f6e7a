/*
 * Interrupts the connection between two games in different ways and checks that both end up with
 * the same turns. Each test lets Ana challenge Ben, plays turns alternately with PlayTurn, and
 * disturbs one side by going offline, sleeping, restarting the services or holding back answers;
 * only the chat test needs no match. The services and GameState belong to whichever game is
 * current, so code that reads them runs inside At, which switches games first. Answering wraps a
 * game's requests and lets a test delay or drop single answers.
 */
using static Studio.Game.Tests.TwoPlayers;

namespace Studio.Game.Tests;

/// <summary>A game that missed updates of a match gets them automatically later.</summary>
public sealed class CatchingUpTest : IDisposable
{
    private readonly TwoPlayers _players = new();

    private StartedGame Ana => _players.Ana;

    private StartedGame Ben => _players.Ben;

    public void Dispose() => _players.Dispose();

    [Fact]
    public void An_offline_player_can_play_bots_and_receives_missed_turns_after_reconnecting()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        PlayTurn(Ben, id);
        At(Ben, () =>
        {
            Ben.Leave();
            Ben.IsOnline = false;
        });
        PlayTurn(Ana, id);
        At(Ben, () =>
        {
            Ben.Tap("NewGameButton");
            Ben.WaitForTable();
            string bots = GameState.Player.LocalMatches.Values.Single(match => match.LocalMatchType == LocalMatchType.Bot).UniqueId;
            var player = new TablePlayer(Ben);
            // One call of Act needn't finish a turn, so it is repeated until four turns exist; the
            // limit of 500 keeps a stuck match from looping forever.
            for (int i = 0; i < 500 && GameState.Player.LocalMatches[bots].GameState.Turns.Count < 4; i++)
            {
                player.Act(bots);
            }

            Assert.Equal(4, GameState.Player.LocalMatches[bots].GameState.Turns.Count);
            // Ana's third turn exists by now, but the offline game must still show two.
            Assert.Equal(2, Find(Ben, id)!.TurnCount);
            Ben.Leave();
            Ben.IsOnline = true;
        });
        ExpectTurn(3);
        // Failed requests are expected while a player is cut off, so only errors of other kinds
        // fail the test.
        Assert.DoesNotContain(_players.Errors, error => !error.StartsWith("Failed to load http", StringComparison.Ordinal));

        void ExpectTurn(int count) => At(Ben, () => Ben.WaitUntil(() => Find(Ben, id)!.TurnCount == count, what: "Ben's game does not catch up"));
    }

    [Fact]
    public void A_match_continues_after_the_device_sleeps_and_the_services_restart()
    {
        string id = _players.Challenge();
        At(Ben, Ben.Sleep);
        PlayTurn(Ana, id);
        At(Ben, Ben.WakeUp);
        PlayTurn(Ben, id);

        // The lost connection has been restored, so the player at the table receives the next turn.
        PlayTurn(Ana, id);
        PlayTurn(Ben, id);
        Ana.RestartServices(() => { });
        PlayTurn(Ana, id);
        PlayTurn(Ben, id);
        // Three turns of each player, played before and after the two interruptions, must have
        // reached both games.
        _players.WaitUntil(game => Find(game, id)!.DeserializedGameState!.Turns.Count == 6, "A turn is missing");
        Assert.DoesNotContain(_players.Errors, error => !error.StartsWith("Failed to load http", StringComparison.Ordinal));
    }

    /// <summary>The services have received Ben's turn, but he doesn't know. When he returns to the table, his dice are still there.</summary>
    [Fact]
    public void A_turn_that_the_server_already_received_cannot_be_submitted_again()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        WaitForTurn(Ben, id);
        using var line = new SemaphoreSlim(0);
        bool isAway = true;
        Ben.Answering = async (request, send) =>
        {
            string action = request.RequestUri!.Query;
            if (isAway && action.Contains("RefreshMatches", StringComparison.Ordinal))
            {
                // Refreshes are held back while Ben is cut off, because their answer would tell
                // his game that the turn has arrived.
                await line.WaitAsync();
            }

            // The request is sent before the exception is thrown, so the services record the turn
            // and only the answer is lost.
            var answer = await send();
            return isAway && action.Contains("PassTurn", StringComparison.Ordinal) ? throw new HttpRequestException("The answer is lost") : answer;
        };
        int turns = At(Ben, () => GameState.Player.TurnsCompleted);
        At(Ben, () =>
        {
            var player = new TablePlayer(Ben);
            Ben.WaitUntil(
                () =>
                {
                    bool isTold = Ben.Top is ConfirmDialog;
                    if (!isTold)
                    {
                        player.Act(id);
                    }

                    return isTold;
                },
                what: "Ben is not told that his turn was not sent");
            Ben.Tap("CancelButton");
            Ben.GoHome();
            Ben.OpenMatch(id);
            // For Ben's game the turn is still open: its status is unchanged, and it hasn't been
            // counted as completed.
            Assert.Equal((PlayerTurnStatus.TurnStarted, turns), (Ben.Table.Visit!.Turn.Status, GameState.Player.TurnsCompleted));
            // The flag is cleared before the release, so that later requests pass freely. The 100
            // permits are meant to exceed the number of refreshes waiting.
            isAway = false;
            line.Release(100);
        });
        PlayTurn(Ana, id);
        At(Ben, () => Ben.WaitUntil(() => Ben.Table.RollFirstButton.ActiveInHierarchy, what: "Ben's next turn does not begin"));
        // Ben's lost turn and Ana's two make three, and his turn is counted once although its
        // answer never came.
        Assert.Equal((3, turns + 1), (Find(Ben, id)!.DeserializedGameState!.Turns.Count, At(Ben, () => GameState.Player.TurnsCompleted)));
        PlayTurn(Ben, id);
        Assert.Equal(4, Find(Ben, id)!.DeserializedGameState!.Turns.Count);
        Assert.DoesNotContain(_players.Errors, error => !error.StartsWith("Failed to load http", StringComparison.Ordinal));
    }

    [Fact]
    public void A_challenge_stays_open_when_the_services_are_down_for_days()
    {
        string id = _players.Challenge();
        PlayTurn(Ana, id);
        // The clock moves while the services are down, so they find the challenge four days older
        // when they start again.
        Ana.RestartServices(() => _players.Time.Ahead += TimeSpan.FromDays(4));
        At(Ben, () =>
        {
            Ben.KillAndRestart();
            Ben.OpenMatch(id);
        });
        PlayTurn(Ben, id);
        Assert.Equal((Match.MatchStatus_InProgress, 2), (Find(Ben, id)!.Status, Find(Ben, id)!.TurnCount));
    }

    [Fact]
    public void The_chat_retries_a_connection_attempt_that_hangs()
    {
        At(Ben, () =>
        {
            int tries = 0;
            Ben.Reopen();
            // The real connection method is kept for later attempts, and the replacement is in
            // place before Start so that the first attempt is caught.
            var open = Ben.Game.OpenSocket;
            Ben.Game.OpenSocket = async (address, end) =>
            {
                if (++tries == 1)
                {
                    // This attempt ends only when the caller cancels its token; a client that
                    // waits without a time limit would never connect.
                    await Task.Delay(Timeout.Infinite, end);
                }

                return await open(address, end);
            };
            Ben.Start();
            Ben.WaitUntil(() => ServiceLocator.Social.Chat.IsConnected, what: "The line stays away");
            Assert.Equal(2, tries);
        });
    }

    [Fact]
    public void A_delayed_match_refresh_does_not_undo_a_newer_turn()
    {
        string id = _players.Challenge();
        using var late = new SemaphoreSlim(0);
        bool isUnderWay = false;
        int? seen = null;
        Ana.Answering = async (request, send) =>
        {
            // The answer is fetched before it is held, so it shows the match without Ana's turn.
            // The flag makes sure that only the first refresh is delayed.
            var answer = await send();
            if (!isUnderWay && request.RequestUri!.Query.Contains("RefreshMatches", StringComparison.Ordinal))
            {
                isUnderWay = true;
                await late.WaitAsync();
            }

            return answer;
        };
        At(Ana, () => Ana.Game.Do(async () =>
        {
            await ServiceLocator.Social.Matches.RefreshMatches(cleanMissingMatches: false);
            seen = ServiceLocator.Matches.AllMatches[id].DeserializedGameState!.Turns.Count;
        }).WrapErrors());
        // Ana may play only once the old answer is being held; otherwise it could already contain
        // her turn.
        At(Ana, () => Ana.WaitUntil(() => isUnderWay, what: "Nobody asks"));
        PlayTurn(Ana, id);
        late.Release();
        At(Ana, () => Ana.WaitUntil(() => seen is not null, what: "The answer does not come"));
        // The late answer knows of no turns, so 0 here would mean that it had overwritten the
        // newer state.
        Assert.Equal(1, seen);
        Assert.Empty(_players.Errors);
    }
}
