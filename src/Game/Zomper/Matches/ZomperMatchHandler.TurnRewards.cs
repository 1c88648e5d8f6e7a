namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>What a row with more than a triple in it brings in this match, with all that a booster adds.</summary>
    public int SuperScoreCups => MatchKind.Of(GameMatch).BringsCups && Feature.IsUnlocked(KnownETs.FeatureLeagues)
        ? Math.Max(ServiceLocator.Leagues.GetLeaguePointsForAction(LeagueAction.SuperScore, 1, includeBooster: true), 0)
        : 0;

    /// <summary>What a row like that was said to bring in this turn.</summary>
    private int _promisedCups;

    /// <summary>The player reads what such a row brings: so much it is, though a booster may end before the turn does.</summary>
    public int PromiseSuperScoreCups() => _promisedCups = Math.Max(_promisedCups, SuperScoreCups);

    /// <summary>The league cups of a turn.</summary>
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

    /// <summary>Counts for achievements what a turn had in it, in the command that books it. A bust has lost all that it had.</summary>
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
