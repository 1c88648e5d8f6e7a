namespace Studio.Game.Tests;

/// <summary>The back key at the table and on the way there.</summary>
public sealed class LeavingTest : IDisposable
{
    private readonly TableGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_back_key_does_nothing_while_a_match_is_being_opened()
    {
        _game.Start();
        _game.Open(_game.StartTurn(turn => turn.Status = PlayerTurnStatus.StartTurn).Id);
        foreach (bool isLoading in new[] { true, false })
        {
            _game.Started.Game.Do(() => (isLoading ? LoadingScreen.Display() : LoadingScreen.Hide()).WrapErrors());
            _game.Started.Game.Advance(1);
            _game.Started.Game.Do(() => ServiceLocator.UI.OnEscapePressed());
            _game.Started.Game.Advance(2);
            Assert.Equal(isLoading, _game.Screen is not null);
        }
    }

    [Fact]
    public void A_match_can_be_left_once_its_opening_has_passed()
    {
        _game.Start();
        _game.Open(_game.StartTurn(turn => turn.Status = PlayerTurnStatus.Intro).Id);
        foreach (bool isOpening in new[] { true, false })
        {
            _game.Started.WaitUntil(() => _game.Table.MatchIntroSequence.IsShowing == isOpening);
            _game.Started.Host.PostKey(Studio.Engine.Key.Escape);
            _game.Started.Game.Advance(1.5);
            Assert.Equal(isOpening, _game.Screen is not null);
        }
    }

    [Fact]
    public void A_tap_beside_what_is_open_above_the_table_closes_it()
    {
        _game.Start();
        _game.Open(_game.StartTurn(turn => turn.Dice.Add([1, 2, 5, 3, 3, 4])).Id);
        var table = _game.Table;
        foreach (var (open, shown) in new (Action, Studio.Engine.SceneObject)[]
        {
            (() => _game.Started.Tap("SettingsButton"), table.SettingsOverlay.SceneObject),
            (table.Rules.ToggleMagnify, table.RulesMagnifier.SceneObject),
        })
        {
            _game.Started.Game.Do(open);
            _game.Started.Game.Advance(1);
            Assert.True(shown.ActiveInHierarchy);
            _game.TapAt(new(0, -900, 0));
            _game.Started.Game.Advance(1);
            Assert.False(shown.ActiveInHierarchy);
        }
    }

    /// <summary>In one variant of the lobby no match is left open.</summary>
    [Fact]
    public void Who_leaves_for_good_is_asked_first_and_loses_only_then()
    {
        _game.Start();
        var (id, _) = _game.StartTurn(turn =>
        {
            GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 10 };
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.MainLobbyRedesign] = "1" });
            turn.Dice.Add([1, 2, 5, 3, 3, 4]);
        });
        _game.Open(id);
        foreach (var (answer, status) in new[] { ("CancelButton", Match.MatchStatus_InProgress), ("GreenButton", Match.MatchStatus_Complete) })
        {
            _game.Started.Game.Do(() => _game.Table.OnEscapePressed());
            _game.Started.Tap(answer);
            _game.Started.Game.Advance(1);
            Assert.Equal(status, GameState.Player.LocalMatches[id].ToMatch().Status);
        }

        _game.Started.WaitUntil(() => _game.Screen is null);
        Assert.Equal((1, 0), (GameState.Player.PlayerStats.GamesPlayed - 10, GameState.Player.PlayerStats.GamesWon));
        Assert.Empty(_game.Started.Errors);
    }
}
