namespace Studio.Game.Tests;

/// <summary>Matches with bots of this device that wait for the player.</summary>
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
    public void A_match_that_lies_on_the_table_runs_out_only_when_it_is_left()
    {
        string id = _game.StartTurn(turn => turn.Dice.Add([1, 2, 5, 3, 3, 4])).Id;
        _game.OpenMatch(id);
        _game.Game.Do(() => GameState.Player.LocalMatches[id].LastMoveOn = 1);
        _game.Game.Advance(5);
        Assert.Equal(Match.MatchStatus_InProgress, _game.Table.Visit!.Match.Status);
        Assert.Contains(id, GameState.Player.LocalMatches.Keys);

        _game.Leave();
        _game.Game.Do(HomeTabContent.EndNewGameTutorial);
        _game.Game.Advance(5);
        Assert.DoesNotContain(id, GameState.Player.LocalMatches.Keys);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Who_has_closed_the_game_hears_of_a_challenger()
    {
        _game.Game.Do(() =>
        {
            ScheduleBotMatchChallengerCommand.Create(3600, -1).Enqueue().WrapErrors();
            ServiceLocator.LocalNotifs.DoFullSchedule();
        });
        Assert.Contains(ServiceLocator.LocalNotifs.PendingNotifications, message => message.Title == Loc.alize("bot_challenger_title"));
    }
}
