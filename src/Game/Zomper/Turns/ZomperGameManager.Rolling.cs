namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    public const int DiceCount = 6;

    /// <summary>Rolls the player's dice. Uses the faces that the tuning has prepared for this roll, otherwise random ones.</summary>
    /// <param name="matchId">The match, which must have started.</param>
    /// <param name="turnState">The new faces are stored here.</param>
    /// <param name="numDice">At least 1.</param>
    /// <param name="noZomper">True if at least one die must score.</param>
    /// <param name="forceBonusRoll">True if every die must score.</param>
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
            // If the player has set aside more dice than expected, only some of the prepared faces are used. If fewer, the rest are random.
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
