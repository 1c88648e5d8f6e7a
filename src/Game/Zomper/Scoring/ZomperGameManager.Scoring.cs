namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    /// <inheritdoc cref="DiceScores.Find"/>
    public List<ZomperScore> GetScoresForDice(IEnumerable<int> dice, out bool hasUnscorableDice) => DiceScores.Find(dice, out hasUnscorableDice);

    /// <inheritdoc cref="DiceScores.GetPoints"/>
    public int GetPoints(ZomperScoreType type, int diceValue) => DiceScores.GetPoints(type, diceValue);

    public int GetTotalScore(IEnumerable<ZomperScore> scores) => scores.Sum(s => s.Score);

    /// <summary>Counts the combinations above a triple among the dice that were set aside, by the number of their type.</summary>
    public static Dictionary<int, int> GetSuperScoreTypeCounts(IEnumerable<RoundBoardState> boards) =>
        boards
            .SelectMany(b => b.Rows)
            .SelectMany(r => ServiceLocator.Zomper.GetScoresForDice(r.Dice, out _))
            .Where(s => s.Type >= ZomperScoreType.FourKind)
            .GroupBy(s => (int)s.Type)
            .ToDictionary(g => g.Key, g => g.Count());
}
