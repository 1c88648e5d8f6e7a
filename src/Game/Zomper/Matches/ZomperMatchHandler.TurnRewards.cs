namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>The number of cups for a row with a combination above a triple in this match, including boosters.</summary>
    public int SuperScoreCups => MatchKind.Of(GameMatch).BringsCups && Feature.IsUnlocked(KnownETs.FeatureLeagues)
        ? Math.Max(ServiceLocator.Leagues.GetLeaguePointsForAction(LeagueAction.SuperScore, 1, includeBooster: true), 0)
        : 0;

    /// <summary>The number of cups per row that the player has been shown in this turn.</summary>
    private int _promisedCups;

    /// <summary>
    /// Returns the <see cref="SuperScoreCups"/> to show to the player, who gets this many even if a booster expires before the turn ends.
    /// </summary>
    public int PromiseSuperScoreCups() => _promisedCups = Math.Max(_promisedCups, SuperScoreCups);

    /// <summary>Returns the number of league cups that a turn earns.</summary>
    public int GetCurrentLeagueCupsRewarded(IEnumerable<RoundBoardState> boards) => CountSuperScores(boards) * Math.Max(_promisedCups, SuperScoreCups);

    public static int CountSuperScores(IEnumerable<RoundBoardState> boards) =>
        boards.SelectMany(b => b.Rows).Count(r => GetScores(r).Any(s => s.Type >= ZomperScoreType.FourKind));

    public async Task HandleLeagueCups(int cups)
    {
        _promisedCups = 0;
        if (cups > 0)
        {
            var grant = new Grant { GrantType = GrantType.LeagueScoreGrant, GrantSubject = GameLeagueManager.Credited, GrantAmount = cups };
            string match = GameMatch.IsClassicMatch ? _matchId : NameWithTime;
            await PointsReceipts.During(
                FormattableString.Invariant($"{match} turn {GameState.GetNumTurnsForPlayer(Player.Id)}"),
                () => RewardGrantsCommand.Create([grant], GrantContextType.SuperScore).Enqueue());
        }
    }

    /// <summary>
    /// Counts a turn's combinations and points for achievements, as part of the command that counts the turn. A bust counts nothing.
    /// </summary>
    internal static void HandleSubmitTurnAchievements(Player player, int points, IReadOnlyCollection<RoundBoardState> boards)
    {
        boards = points > 0 ? boards : [];
        List<AchievementScoreValue> values =
        [
            .. boards.SelectMany(b => b.Rows).SelectMany(GetScores)
                .Select(s => new AchievementScoreValue(AchievementScoreRequirementType.ScoreType, s.Type.ToString())),
        ];
        if (boards.Count >= 2)
        {
            values.Add(new(AchievementScoreRequirementType.BonusRoll, "true"));
        }

        values.Add(new(AchievementScoreRequirementType.TurnPoints, points));
        player.CountDeed(AchievementScoreActionType.SubmitTurn, values);
        player.CountDeed(AchievementScoreActionType.ScorePoints, increment: points);
    }

    private static List<ZomperScore> GetScores(RoundBoardRowState row) => ServiceLocator.Zomper.GetScoresForDice(row.Dice, out _);
}
