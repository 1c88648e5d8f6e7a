namespace Studio.Game;

// What dice are worth.
public sealed partial class ZomperGameManager
{
    /// <summary>Finds the scoring combinations in some dice, at most six. None at all is a bust.</summary>
    /// <param name="dice">The faces in any order; 0 stands for no die.</param>
    /// <param name="hasUnscorableDice">Some die belongs to no combination.</param>
    public List<ZomperScore> GetScoresForDice(IEnumerable<int> dice, out bool hasUnscorableDice)
    {
        hasUnscorableDice = false;
        var faces = dice.Where(d => d != 0).GroupBy(d => d).OrderBy(g => g.Key).Select(g => g.ToArray()).ToList();
        if (FindWholeSet(faces) is { } whole)
        {
            return [CreateScore(whole, [.. faces.SelectMany(f => f)])];
        }

        List<ZomperScore> scores = [];
        foreach (int[] face in faces)
        {
            if (face.Length >= 3)
            {
                scores.Insert(0, CreateScore(ZomperScoreType.Triple + (face.Length - 3), face));
            }
            else if (face[0] is 1 or 5)
            {
                scores.AddRange(face.Select(d => CreateScore(ZomperScoreType.Single, [d])));
            }
            else
            {
                hasUnscorableDice = true;
            }
        }

        return scores;
    }

    /// <summary>The points of one combination, by its lowest die.</summary>
    public int GetPoints(ZomperScoreType type, int diceValue) => type switch
    {
        ZomperScoreType.Single => diceValue switch { 1 => 100, 5 => 50, _ => 0 },
        ZomperScoreType.Triple => diceValue switch { 1 => 1000, >= 2 and <= 6 => diceValue * 100, _ => 0 },
        ZomperScoreType.FourKind => diceValue == 1 ? 2000 : 1000,
        ZomperScoreType.FiveKind => diceValue == 1 ? 3000 : 2000,
        ZomperScoreType.SixKind => diceValue == 1 ? 4000 : 3000,
        ZomperScoreType.Straight or ZomperScoreType.ThreePair or ZomperScoreType.FourKindPair => 1500,
        ZomperScoreType.PairTriple => 2500,
        _ => 0,
    };

    public int GetTotalScore(IEnumerable<ZomperScore> scores) => scores.Sum(s => s.Score);

    /// <summary>Counts the combinations above a triple in the dice set aside, by the number of their type.</summary>
    public static Dictionary<int, int> GetSuperScoreTypeCounts(IEnumerable<RoundBoardState> boards) =>
        boards
            .SelectMany(b => b.Rows)
            .SelectMany(r => ServiceLocator.Zomper.GetScoresForDice(r.Dice, out _))
            .Where(s => s.Type >= ZomperScoreType.FourKind)
            .GroupBy(s => (int)s.Type)
            .ToDictionary(g => g.Key, g => g.Count());

    /// <summary>The combination that takes all six dice and comes before whatever else is in them.</summary>
    private static ZomperScoreType? FindWholeSet(List<int[]> faces) =>
        faces.Select(f => f.Length).OrderDescending().ToArray() switch
        {
            [6] => ZomperScoreType.SixKind,
            [4, 2] => ZomperScoreType.FourKindPair,
            [3, 3] => ZomperScoreType.PairTriple,
            [2, 2, 2] => ZomperScoreType.ThreePair,
            [1, 1, 1, 1, 1, 1] => ZomperScoreType.Straight,
            _ => null,
        };

    private ZomperScore CreateScore(ZomperScoreType type, int[] dice) =>
        new() { Type = type, Dice = { dice }, Score = GetPoints(type, dice[0]) };
}
