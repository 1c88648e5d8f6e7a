namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    public const int DiceCount = 6;

    /// <summary>Rolls the player's dice: those that the match has prepared for this roll, else by chance.</summary>
    /// <param name="matchId">The match, which has started.</param>
    /// <param name="turnState">Takes the new faces.</param>
    /// <param name="numDice">At least 1.</param>
    /// <param name="noZomper">Something must score.</param>
    /// <param name="forceBonusRoll">Every die must score.</param>
    public void RollDice(string matchId, PlayerTurnState turnState, int numDice, bool noZomper, bool forceBonusRoll)
    {
        if (GetMatch(matchId) is not { DeserializedGameState: { } state } match)
        {
            throw new InvalidOperationException($"Dice were rolled in the match {matchId}, which has not started.");
        }

        turnState.Dice.Clear();
        var prepared = match.GetMatchTuning()!.CuratedRoundDice.ElementAtOrDefault(state.CurrentRound - 1)
            ?.CuratedRollDice.ElementAtOrDefault(turnState.GetRollCount());
        if (prepared is not null)
        {
            // A player who sets aside other dice than were expected has fewer left than were prepared.
            turnState.Dice.Add(prepared.DiceValues.Take(numDice));
            AddDice(turnState, numDice - turnState.Dice.Count);
            return;
        }

        bool isAllowed;
        do
        {
            turnState.Dice.Clear();
            AddDice(turnState, numDice);
            bool scores = GetScoresForDice(turnState.Dice, out bool hasUnscorableDice).Count > 0;
            isAllowed = (scores || !noZomper) && !(hasUnscorableDice && forceBonusRoll);
        }
        while (!isAllowed);
    }

    private static void AddDice(PlayerTurnState turnState, int count)
    {
        for (int i = 0; i < count; i++)
        {
            turnState.Dice.Add(GameApp.Current.Random.Next(1, 7));
        }
    }
}
