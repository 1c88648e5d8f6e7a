namespace Studio.Game;

/// <summary>Rerolls some of the dice on the table. The screen has already deducted the power-up.</summary>
public sealed partial class MatchPlayerTurnReRollPowerUpCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<MatchPlayerTurnReRollPowerUpCommand>();

    /// <param name="selectedDice">The zero-based indices of the dice in the current roll.</param>
    /// <param name="isReRollTutorial">True for the tutorial, in which the new faces are fixed.</param>
    public static PlayerCommand Create(string matchId, IEnumerable<int> selectedDice, bool isReRollTutorial) => new()
    {
        MatchPlayerTurnReRollPowerUp = new() { MatchId = matchId, SelectedDice = { selectedDice }, IsReRollTutorial = isReRollTutorial },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchPlayerTurnReRollPowerUp command.");
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player);
        turn.TakeBack();
        turn.LastDice.Clear();
        turn.LastDice.Add(turn.Dice);
        turn.LastSelectedDice.Clear();
        turn.LastDiceWasReroll = true;

        // If one or two dice are rerolled, they get faces that neither of them had.
        var places = SelectedDice.Where(i => i >= 0 && i < turn.Dice.Count).ToList();
        int[] faces = [.. Enumerable.Range(1, 6).Except(places.Count <= 2 ? places.Select(i => turn.Dice[i]) : [])];
        foreach (int place in places)
        {
            turn.Dice[place] = IsReRollTutorial
                ? player.GetExperimentVariant(ExperimentNames.ReRollPowerUpTutorial, 0) == 1 ? 6 : 5
                : faces[GameApp.Current.Random.Next(faces.Length)];
        }

        var result = PlayerCommandResult.OK();
        result.MatchPlayerTurnRerollPowerUpResult = new() { NewDice = { places.Select(i => turn.Dice[i]) } };
        return result;
    }
}
