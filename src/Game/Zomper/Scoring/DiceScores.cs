namespace Studio.Game;

/// <summary>The scoring rules. The match service uses them as well, to check the turns that it receives.</summary>
internal static class DiceScores
{
    /// <summary>Finds the scoring combinations among up to six dice. If there are none, the roll is a bust.</summary>
    /// <param name="dice">The faces in any order; 0 means no die.</param>
    /// <param name="hasUnscorableDice">True if at least one die isn't part of any combination.</param>
    public static List<ZomperScore> Find(IEnumerable<int> dice, out bool hasUnscorableDice)
    {
        // The number of dice with each face.
        Span<int> counts = stackalloc int[7];
        foreach (int die in dice)
        {
            counts[die]++;
        }

        counts[0] = 0;
        List<ZomperScore> scores = [];
        hasUnscorableDice = false;
        if (FindWholeSet(counts) is { } whole)
        {
            scores.Add(CreateScore(whole, counts, 1, 6));
            return scores;
        }

        for (int face = 1; face <= 6; face++)
        {
            if (counts[face] >= 3)
            {
                scores.Insert(0, CreateScore(ZomperScoreType.Triple + (counts[face] - 3), counts, face, face));
            }
            else if (face is 1 or 5)
            {
                for (int i = 0; i < counts[face]; i++)
                {
                    scores.Add(new() { Type = ZomperScoreType.Single, Dice = { face }, Score = GetPoints(ZomperScoreType.Single, face) });
                }
            }
            else
            {
                hasUnscorableDice |= counts[face] > 0;
            }
        }

        return scores;
    }

    /// <summary>Returns the points for a combination, depending on its lowest die.</summary>
    public static int GetPoints(ZomperScoreType type, int diceValue) => type switch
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

    /// <summary>Returns the combination that uses all six dice, or null. It takes precedence over all smaller combinations.</summary>
    private static ZomperScoreType? FindWholeSet(ReadOnlySpan<int> counts) =>
        counts.Contains(6) ? ZomperScoreType.SixKind
        : counts.Contains(4) && counts.Contains(2) ? ZomperScoreType.FourKindPair
        : counts.Count(3) == 2 ? ZomperScoreType.PairTriple
        : counts.Count(2) == 3 ? ZomperScoreType.ThreePair
        : counts.Count(1) == 6 ? ZomperScoreType.Straight
        : null;

    /// <summary>Creates a combination from all dice whose face is in the given range.</summary>
    private static ZomperScore CreateScore(ZomperScoreType type, ReadOnlySpan<int> counts, int firstFace, int lastFace)
    {
        var score = new ZomperScore { Type = type };
        for (int face = firstFace; face <= lastFace; face++)
        {
            for (int i = 0; i < counts[face]; i++)
            {
                score.Dice.Add(face);
            }
        }

        score.Score = GetPoints(type, score.Dice[0]);
        return score;
    }
}
