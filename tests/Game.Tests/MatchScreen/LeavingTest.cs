/*
 * Checks when the back key and taps outside a panel close something at the table, and when they
 * must not. The tests open a match with a prepared turn and then run through pairs of cases in one
 * loop, where the first case leaves the state that the second needs. The game is advanced after
 * each input, because closing takes time.
 */
using System.Numerics;

namespace Studio.Game.Tests;

/// <summary>The back key at the table and on the way there.</summary>
public sealed class LeavingTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_back_key_does_nothing_while_a_match_is_being_opened()
    {
        _game.StartToScreen();
        _game.OpenMatch(_game.StartTurn(turn => turn.Status = PlayerTurnStatus.StartTurn).Id);
        // The blocked case comes first, since the second press leaves the match and there would be
        // nothing left to keep open.
        foreach (bool isLoading in new[] { true, false })
        {
            _game.Game.Do(() => (isLoading ? LoadingScreen.Display() : LoadingScreen.Hide()).WrapErrors());
            _game.Game.Advance(1);
            _game.Game.Do(() => ServiceLocator.UI.OnEscapePressed());
            _game.Game.Advance(2);
            // While loading, the screen must still be there. After loading, it must be gone.
            Assert.Equal(isLoading, _game.Screen is not null);
        }
    }

    [Fact]
    public void The_back_key_leaves_a_match_only_after_its_intro()
    {
        _game.StartToScreen();
        _game.OpenMatch(_game.StartTurn(turn => turn.Status = PlayerTurnStatus.Intro).Id);
        foreach (bool isOpening in new[] { true, false })
        {
            // The first round waits for the intro to be showing, the second for it to be over, and
            // the key is pressed right after.
            _game.WaitUntil(() => _game.Table.MatchIntroSequence.IsShowing == isOpening);
            _game.Host.PostKey(Studio.Engine.Key.Escape);
            _game.Game.Advance(1.5);
            Assert.Equal(isOpening, _game.Screen is not null);
        }
    }

    [Fact]
    public void Tapping_outside_an_open_panel_closes_it()
    {
        _game.StartToScreen();
        _game.OpenMatch(_game.StartTurn(turn => turn.Dice.Add([1, 2, 5, 3, 3, 4])).Id);
        var table = _game.Table;
        // Each pair holds the way to open a panel and the object that must then be active. The
        // rules magnifier is opened by its method, the settings by a tap.
        foreach (var (open, shown) in new (Action, Studio.Engine.SceneObject)[]
        {
            (() => _game.Tap("SettingsButton"), table.SettingsOverlay.SceneObject),
            (table.Rules.ToggleMagnify, table.RulesMagnifier.SceneObject),
        })
        {
            _game.Game.Do(open);
            _game.Game.Advance(1);
            Assert.True(shown.ActiveInHierarchy);
            // A point low on the screen, outside both panels.
            _game.TapAt(new Vector2(0, -900));
            _game.Game.Advance(1);
            Assert.False(shown.ActiveInHierarchy);
        }
    }

    /// <summary>In one variant of the lobby, leaving a match means giving it up.</summary>
    [Fact]
    public void Conceding_by_leaving_a_match_requires_confirmation()
    {
        _game.StartToScreen();
        var (id, _) = _game.StartTurn(turn =>
        {
            // Ten games are set as played before the match, and the last check subtracts them: 11
            // - 10 = 1 game played, with no win.
            GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 10 };
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.MainLobbyRedesign] = "1" });
            turn.Dice.Add([1, 2, 5, 3, 3, 4]);
        });
        _game.OpenMatch(id);
        // Cancel is answered first, because the match has to survive it to be given up by the
        // second answer.
        foreach (var (answer, status) in new[] { ("CancelButton", Match.MatchStatus_InProgress), ("GreenButton", Match.MatchStatus_Complete) })
        {
            // The table is asked directly, and the tap that follows fails if no confirmation
            // appears.
            _game.Game.Do(() => _game.Table.OnEscapePressed());
            _game.Tap(answer);
            _game.Game.Advance(1);
            Assert.Equal(status, GameState.Player.LocalMatches[id].ToMatch().Status);
        }

        _game.WaitUntil(() => _game.Screen is null);
        Assert.Equal((1, 0), (GameState.Player.PlayerStats.GamesPlayed - 10, GameState.Player.PlayerStats.GamesWon));
        Assert.Empty(_game.Errors);
    }
}
