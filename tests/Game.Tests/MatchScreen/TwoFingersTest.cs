using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Two buttons are tapped in one frame: one of them does its work.</summary>
public sealed class TwoFingersTest : IDisposable
{
    private readonly TableGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("RollButton", "SubmitButton")]
    [InlineData("SubmitButton", "RollButton")]
    public void Dice_are_rolled_or_banked(string first, string second)
    {
        _game.Start();
        var (id, turn) = _game.StartTurn(turn =>
        {
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            turn.Dice.Add([1, 2, 2, 3, 3, 4]);
        });
        _game.Open(id);
        _game.Tap(_game.Table.DiceTrayCells[0].SceneObject);
        TapTogether(first, second);
        _game.Started.Game.Advance(8);

        var turns = GameState.Player.LocalMatches[id].GameState.Turns;
        Assert.Equal(first == "RollButton" ? (0, 1) : (2, 0), (turns.Count, turn.GetRollCount()));
        Assert.Equal(first == "RollButton" ? PlayerTurnStatus.TurnStarted : PlayerTurnStatus.StartTurn, turn.Status);
        Assert.Empty(_game.Started.Errors);
    }

    [Fact]
    public void Of_two_matches_one_opens()
    {
        _game.Start();
        _game.Started.Tap("GuestButton");
        _game.Started.Tap("SubmitButton");
        _game.WaitForTable();
        _game.StartTurn(turn => turn.Status = PlayerTurnStatus.StartTurn);
        _game.Leave();
        _game.Started.Game.Do(HomeTabContent.EndNewGameTutorial);
        _game.Started.Game.Advance(1);
        TapTogether("NewGameButton", "PlayButton");
        _game.WaitForTable();
        _game.Started.Game.Advance(8);

        Assert.True(_game.Table.RollFirstButton.ActiveInHierarchy);
        Assert.Null(LoadingScreen.Instance);
        _game.Leave();
        Assert.Empty(_game.Started.Errors);
    }

    private void TapTogether(params string[] names)
    {
        var (scale, origin) = _game.Started.Engine.View;
        var places = names.Select(name =>
        {
            var corners = _game.Started.Engine.Scene.Roots.SelectMany(root => root.Subtree(false)).Last(node => node.Name == name && node.ActiveInHierarchy).Transform.WorldCorners();
            return new System.Numerics.Vector2(origin.X + (corners[0].X + corners[2].X) / 2 * scale, origin.Y - (corners[0].Y + corners[2].Y) / 2 * scale);
        }).ToList();
        foreach (var kind in new[] { HostEventKind.PointerDown, HostEventKind.PointerUp })
        {
            for (int finger = 0; finger < places.Count; finger++)
            {
                _game.Started.Host.Post(new HostEvent(kind, finger + 1, places[finger]));
            }
        }

        _game.Started.Game.Advance(0.05);
    }
}
