namespace Studio.Game.Tests;

/// <summary>A player who can't see more than the screen plays a match to its end.</summary>
public sealed class MatchByTapsTest : IDisposable
{
    private const int GoodTurn = 350;

    private readonly TableGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_match_is_played_to_its_end_by_taps_and_every_point_that_was_banked_counts()
    {
        _game.Start();
        string id = _game.StartTurn(turn => turn.Status = PlayerTurnStatus.StartTurn).Id;
        GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
        _game.Open(id);
        var banked = new List<int>();
        for (int i = 0; i < 2000 && !_game.Table.MatchEndSequence.Container.ActiveInHierarchy; i++)
        {
            Play(ServiceLocator.Zomper.GetPlayerTurnState(id, GameState.Player), banked);
        }

        var match = GameState.Player.LocalMatches[id].ToMatch();
        Assert.Equal(Match.MatchStatus_Complete, match.Status);
        var turns = match.DeserializedGameState!.Turns.Where(turn => turn.PlayerId == GameState.Player.Id);
        Assert.Equal(banked, turns.Select(turn => turn.Score));
        Assert.Empty(_game.Started.Errors);
    }

    private void Play(PlayerTurnState turn, List<int> banked)
    {
        var table = _game.Table;
        if (table.ZomperPanel.Box.SceneObject.ActiveInHierarchy)
        {
            banked.Add(0);
            _game.Started.Tap("AcceptButton");
            _game.Started.WaitUntil(() => !table.ZomperPanel.SceneObject.ActiveSelf);
        }
        else if (turn.Status == PlayerTurnStatus.StartTurn && table.RollFirstButton.ActiveInHierarchy)
        {
            _game.Tap(table.RollFirstButton);
        }
        else if (turn.Status == PlayerTurnStatus.TurnStarted && table.SubmitButton.ActiveInHierarchy && !table.IsBusy && !table.ZomperPanel.SceneObject.ActiveSelf)
        {
            PickAndGoOn(turn, banked);
        }
        else
        {
            _game.Started.Game.Advance(0.25);
        }
    }

    private void PickAndGoOn(PlayerTurnState turn, List<int> banked)
    {
        var tray = _game.Table.DiceTrayCells.SelectMany(cell => cell.SceneObject.GetComponentsInChildren<GameDice>()).ToList();
        var picked = new List<int>();
        foreach (int face in ServiceLocator.Zomper.GetScoresForDice(turn.Dice, out _).SelectMany(score => score.Dice))
        {
            var die = tray.First(die => die.DiceValue == face);
            tray.Remove(die);
            picked.Add(face);
            _game.Tap(die.SceneObject);
        }

        int score = turn.GetActiveTurnScore(picked);
        bool isBonus = picked.Count == turn.Dice.Count;
        if (score >= GoodTurn && !isBonus)
        {
            banked.Add(score);
            _game.Tap(_game.Table.SubmitButton);
        }
        else
        {
            _game.Tap(isBonus ? _game.Table.RollBonusButton : _game.Table.RollButton);
        }
    }
}
