namespace Studio.Backend;

/// <summary>Calculates the players' Elo ratings.</summary>
internal static class Ratings
{
    /// <summary>The name of the score that is used to find opponents.</summary>
    public const string ScoreName = "DefaultMatchmaking";

    private const int FirstRating = 1200;
    private const int GreatestStart = 2400;
    private const int GreatestChange = 32;

    /// <summary>Returns the first rating of a new player, which the game can choose within limits.</summary>
    public static int Start(int wanted) => Math.Clamp(wanted, 0, GreatestStart);

    public static int Of(MatchPlayer player) => (int)player.Scores.GetValueOrDefault(ScoreName, FirstRating);

    /// <summary>Returns how each possible result of a match would change the players' ratings. One player gains what the other loses.</summary>
    public static IEnumerable<MatchOutcome> Outcomes((long Id, int Score) first, (long Id, int Score) second)
    {
        double expected = 1 / (1 + Math.Pow(10, (second.Score - first.Score) / 400.0));
        return new[] { (first.Id, 1.0), (second.Id, 0.0), (0, 0.5) }.Select(end =>
        {
            int change = (int)Math.Round(GreatestChange * (end.Item2 - expected));
            return new MatchOutcome
            {
                Winner = end.Item1,
                Changes =
                {
                    new MatchScoreChange { PlayerId = first.Id, Score = first.Score, Change = change },
                    new MatchScoreChange { PlayerId = second.Id, Score = second.Score, Change = -change },
                },
            };
        });
    }
}
