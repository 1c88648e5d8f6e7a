using System.Numerics;

namespace Studio.Game.Tests;

/// <summary>Plays matches sensibly, knowing only what the screen shows.</summary>
internal sealed class TablePlayer(StartedGame game)
{
    private const int GoodTurn = 350;

    /// <summary>Chooses which dice to set aside, and whether to bank them. Null for a strategy that suits most matches.</summary>
    public Func<PlayerTurnState, (List<int> Faces, bool Banks)>? Choose { get; init; }

    /// <summary>Plays until the end of the match is shown.</summary>
    /// <returns>The score banked in each turn.</returns>
    public List<int> PlayToTheEnd(string matchId)
    {
        var banked = new List<int>();
        for (int i = 0; i < 3000 && !game.Table.MatchEndSequence.Container.ActiveInHierarchy; i++)
        {
            Act(matchId, banked);
        }

        return banked;
    }

    /// <summary>Performs the next action at the table, or waits for a moment.</summary>
    public void Act(string matchId, List<int>? banked = null)
    {
        if (game.Top is ChestOverlayDialog or CollectionLevelDialog)
        {
            game.PressBack();
            game.Game.Advance(0.5);
        }
        else if (!FollowTutorial())
        {
            Play(ServiceLocator.Zomper.GetPlayerTurnState(matchId, GameState.Player), banked ?? []);
        }
    }

    /// <summary>True while the fox waits for a tap.</summary>
    public bool IsAsked =>
        game.Screen?.TutorialContainer is { } layer && (layer.TapCatcher.ActiveInHierarchy || layer.Hand.SceneObject.ActiveInHierarchy);

    /// <summary>If the fox asks for something, does it with a single tap. Returns false if he doesn't.</summary>
    public bool FollowTutorial()
    {
        if (!IsAsked)
        {
            return false;
        }

        // Players look at the instructions before they tap.
        game.Run(0.5);
        if (!IsAsked)
        {
            return true;
        }

        var layer = game.Table.TutorialContainer;
        var asked = Describe();
        game.TapAt(layer.TapCatcher.ActiveInHierarchy ? Vector3.Zero : layer.Hand.Position);
        game.WaitUntil(() => !IsAsked || Describe() != asked, 5, $"The fox misses a tap: {layer.Text.Text}");
        return true;

        (string, bool, Vector3) Describe() => (layer.Text.Text, layer.TapCatcher.ActiveInHierarchy, layer.Hand.Position);
    }

    private void Play(PlayerTurnState turn, List<int> banked)
    {
        var table = game.Table;
        if (table.ZomperPanel.Box.SceneObject.ActiveInHierarchy)
        {
            banked.Add(0);
            game.Tap("AcceptButton");
            game.WaitUntil(() => !table.ZomperPanel.SceneObject.ActiveSelf);
        }
        else if (turn.Status == PlayerTurnStatus.StartTurn && table.RollFirstButton.ActiveInHierarchy)
        {
            game.Tap(table.RollFirstButton);
        }
        else if (turn.Status == PlayerTurnStatus.TurnStarted && table.SubmitButton.ActiveInHierarchy && !table.IsBusy && !table.ZomperPanel.SceneObject.ActiveSelf)
        {
            PickAndGoOn(turn, banked);
        }
        else
        {
            game.Game.Advance(0.25);
        }
    }

    private void PickAndGoOn(PlayerTurnState turn, List<int> banked)
    {
        var tray = game.Table.DiceTrayCells.SelectMany(cell => cell.SceneObject.GetComponentsInChildren<GameDice>()).ToList();
        var picked = new List<int>();
        var (faces, banks) = Choose?.Invoke(turn) ?? ChooseSensibly(turn);
        foreach (int face in faces)
        {
            var die = tray.First(die => die.DiceValue == face);
            tray.Remove(die);
            picked.Add(face);
            game.Tap(die.SceneObject);
        }

        int score = turn.GetActiveTurnScore(picked);
        bool isBonus = picked.Count == turn.Dice.Count;
        if (banks)
        {
            game.Tap(game.Table.SubmitButton);
            if (game.Table.IsBusy)
            {
                // If a tutorial has just started, nothing was banked.
                banked.Add(score);
            }
        }
        else
        {
            game.Tap(isBonus ? game.Table.RollBonusButton : game.Table.RollButton);
        }
    }

    private static (List<int> Faces, bool Banks) ChooseSensibly(PlayerTurnState turn)
    {
        List<int> faces = [.. ServiceLocator.Zomper.GetScoresForDice(turn.Dice, out _).SelectMany(score => score.Dice)];
        return (faces, turn.GetActiveTurnScore(faces) >= GoodTurn && faces.Count < turn.Dice.Count);
    }
}
