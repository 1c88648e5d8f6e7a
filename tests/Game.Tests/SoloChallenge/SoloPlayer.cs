namespace Studio.Game.Tests;

/// <summary>Plays for a goal of the solo challenge like someone who roughly knows the odds.</summary>
internal static class SoloPlayer
{
    private const int GoodTurn = 350;

    /// <summary>With this many dice or fewer left, a good turn is banked.</summary>
    private const int FewDice = 3;

    /// <summary>With this many points or fewer missing, a player who needs an exact score aims for it.</summary>
    private const int Near = 700;

    /// <summary>The probability of each score in one roll, by number of dice.</summary>
    private static readonly Dictionary<int, Dictionary<int, double>> _odds = Enumerable.Range(1, ZomperGameManager.DiceCount).ToDictionary(dice => dice, GetOdds);

    /// <summary>Chooses which dice to set aside. Points can only be banked with all scoring dice.</summary>
    /// <param name="turn">The current turn, in which some dice score.</param>
    /// <param name="total">The points banked so far.</param>
    /// <param name="turnsLeft">The remaining turns, including this one.</param>
    /// <returns>The faces to set aside, and whether to bank them.</returns>
    public static (List<int> Faces, bool Banks) Choose(PlayerTurnState turn, SoloChallengeObjective goal, int total, int turnsLeft)
    {
        List<int> faces = [.. ServiceLocator.Zomper.GetScoresForDice(turn.Dice, out _).SelectMany(score => score.Dice)];
        int score = turn.GetActiveTurnScore(faces);
        int left = turn.Dice.Count - faces.Count;
        int missing = goal.TargetScore - total;
        bool isGood = left is > 0 and <= FewDice && score >= GoodTurn;
        return goal.Type switch
        {
            SoloChallengeObjectiveType.ScoreSingleTurn => (faces, score >= goal.TargetScore),
            SoloChallengeObjectiveType.ScoreExact when score == missing => (faces, true),
            SoloChallengeObjectiveType.ScoreExact when score < missing && turnsLeft > 1 && (missing > Near ? isGood : missing - score > Near / 2) => (faces, true),
            SoloChallengeObjectiveType.ScoreExact => (Aim(turn, missing), false),
            _ when score >= missing => (faces, true),
            SoloChallengeObjectiveType.ScoreNoZomper => (faces, left is > 0 and < 5 || (left > 0 && score * turnsLeft >= missing)),
            _ => (faces, turnsLeft > 1 && isGood && score >= missing / turnsLeft * 2 / 3),
        };
    }

    /// <summary>
    /// Returns the dice after which the next roll is most likely to score the missing points. If the turn already has too many points, a bust is the
    /// best outcome, because it only costs the points of this turn.
    /// </summary>
    private static List<int> Aim(PlayerTurnState turn, int missing) => GetChoices(turn)
        .OrderByDescending(choice => _odds[choice.Left > 0 ? choice.Left : ZomperGameManager.DiceCount].GetValueOrDefault(missing - choice.Score))
        .ThenBy(choice => choice.Score)
        .First().Faces;

    private static Dictionary<int, double> GetOdds(int dice)
    {
        int rolls = (int)Math.Pow(6, dice);
        return Enumerable.Range(0, rolls)
            .GroupBy(roll => ServiceLocator.Zomper.GetScoresForDice(Enumerable.Range(0, dice).Select(i => 1 + (roll / (int)Math.Pow(6, i) % 6)), out _).Sum(score => score.Score))
            .ToDictionary(same => same.Key, same => (double)same.Count() / rolls);
    }

    /// <summary>Returns all sets of dice that can be set aside, with the resulting score of the turn and the number of dice left to roll.</summary>
    private static List<(List<int> Faces, int Score, int Left)> GetChoices(PlayerTurnState turn)
    {
        var choices = new List<(List<int> Faces, int Score, int Left)>();
        for (int mask = 1; mask < 1 << turn.Dice.Count; mask++)
        {
            List<int> faces = [.. turn.Dice.Where((_, i) => (mask & (1 << i)) != 0)];
            if (ServiceLocator.Zomper.GetScoresForDice(faces, out bool hasUnscorable).Count > 0 && !hasUnscorable)
            {
                choices.Add((faces, turn.GetActiveTurnScore(faces), turn.Dice.Count - faces.Count));
            }
        }

        return choices;
    }
}
