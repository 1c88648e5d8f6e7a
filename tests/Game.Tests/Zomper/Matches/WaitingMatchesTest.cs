/*
 * Drives a started game through its screens to check bot matches in the lobby: an expired match at
 * the table, a scheduled challenge and suggested opponents. xUnit creates a new instance per test,
 * so the constructor starts a fresh game and Dispose closes it. Changes mostly go in through
 * `_game.Game.Do`; `Advance`, `Run` and the waiting methods then give the game time to react
 * before the assertions read the static GameState and ServiceLocator.
 */
namespace Studio.Game.Tests;

/// <summary>Bots that challenge the player, or that the lobby suggests as opponents.</summary>
public sealed class WaitingMatchesTest : IDisposable
{
    private readonly StartedGame _game = new();

    public WaitingMatchesTest()
    {
        _game.StartToScreen();
        _game.Game.Do(() => GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.LocalBotMatches] = "1" }));
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_expired_match_stays_open_until_the_player_leaves_the_table()
    {
        string id = _game.StartTurn(turn => turn.Dice.Add([1, 2, 5, 3, 3, 4])).Id;
        _game.OpenMatch(id);
        // A last move at 1 lies far beyond the time limit, so the match has expired while its
        // table is still open.
        _game.Game.Do(() => GameState.Player.LocalMatches[id].LastMoveOn = 1);
        _game.Game.Advance(5);
        Assert.Equal(Match.MatchStatus_InProgress, _game.Table.Visit!.Match.Status);
        Assert.Contains(id, GameState.Player.LocalMatches.Keys);

        // Leaving the table is what allows the removal; the same five seconds changed nothing
        // while the table was open.
        _game.Leave();
        _game.Game.Do(HomeTabContent.EndNewGameTutorial);
        _game.Game.Advance(5);
        Assert.DoesNotContain(id, GameState.Player.LocalMatches.Keys);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_notification_is_scheduled_for_an_upcoming_bot_challenge()
    {
        _game.Game.Do(() =>
        {
            // Here the challenge lies in the future and -1 names no bot. The next test does the
            // reverse: a chosen bot, and -1 so that the challenge is due at once.
            ScheduleBotMatchChallengerCommand.Create(3600, -1).Enqueue().WrapErrors();
            ServiceLocator.LocalNotifs.DoFullSchedule();
        });
        Assert.Contains(ServiceLocator.LocalNotifs.PendingNotifications, message => message.Title == Loc.alize("bot_challenger_title"));
    }

    [Fact]
    public void The_announced_bot_challenges_the_player()
    {
        long bot = ServiceLocator.Social.Bots.BotPlayerIds[7];
        _game.Game.Do(async () =>
        {
            // Must finish before the challengers are handled, or there is no due challenge to turn
            // into a match.
            await ScheduleBotMatchChallengerCommand.Create(-1, bot).Enqueue();
            await ServiceLocator.Matches.HandleBotMatchChallengers();
        }).WrapErrors();
        _game.Run(1);
        Assert.Contains(bot, GameState.Player.LocalMatches.Values.Select(match => match.OpponentId));

        // Each day has a different challenger.
        Assert.Distinct(GameState.Player.BotMatchChallengers.Where(challenger => challenger.IsScheduled).Select(challenger => challenger.BotId));
    }

    [Fact]
    public void Tapping_a_suggested_opponent_starts_a_match_and_removes_the_suggestion()
    {
        _game.Tap("GuestButton");
        _game.Tap("SubmitButton");
        _game.WaitForTable();
        GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 20 };
        _game.Leave();
        _game.Game.Do(HomeTabContent.EndNewGameTutorial);
        Assert.Equal(2, Suggested.Count);
        SuggestedMatchCarouselView? card = null;
        // The condition assigns `card` anew on each check, so the card tapped below is the one
        // that was within 1 of the centre when the wait ended. An open dialog would catch the tap,
        // so that is excluded too.
        _game.WaitUntil(() => (card = Cards.FirstOrDefault(each => MathF.Abs(each.Transform.Position.X) < 1)) is not null && !ServiceLocator.UI.IsDialogOpen);
        _game.Tap(card!.SceneObject);
        _game.WaitForTable();
        // The table can open before the suggestion is gone, hence a wait instead of an immediate
        // assertion.
        _game.WaitUntil(() => Suggested.Count == 1, 5, "The opponent is still suggested");
        Assert.DoesNotContain(_game.Table.Visit!.Match.OpponentId, Suggested.Select(match => match.BotId));
        Assert.Empty(_game.Errors);
    }

    /// <summary>The cards scroll automatically.</summary>
    private static IEnumerable<SuggestedMatchCarouselView> Cards => ServiceLocator.UI.ActiveScene!.SceneObject.GetComponentsInChildren<SuggestedMatchCarouselView>();

    /// <summary>
    /// Asks the manager on each read, so a wait sees changes. The 0 is the number of active games,
    /// which leaves the number of suggestions unreduced.
    /// </summary>
    private static List<SuggestedMatch> Suggested
    {
        get
        {
            var list = new List<SuggestedMatch>();
            ServiceLocator.SuggestedMatchManager.GetSuggestedMatches(list, 0);
            return list;
        }
    }
}
