namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    public const int CupsPerSuperScore = 10;

    /// <summary>What a row with more than a triple in it brings in this match.</summary>
    public int SuperScoreCups => MatchKind.Of(GameMatch).BringsCups && Feature.IsUnlocked(KnownETs.FeatureLeagues) ? CupsPerSuperScore : 0;

    /// <summary>The league cups of a turn.</summary>
    public int GetCurrentLeagueCupsRewarded(IEnumerable<RoundBoardState> boards) => CountSuperScores(boards) * SuperScoreCups;

    public static int CountSuperScores(IEnumerable<RoundBoardState> boards) =>
        boards.SelectMany(b => b.Rows).Count(r => GetScores(r).Any(s => s.Type >= ZomperScoreType.FourKind));

    public async Task HandleLeagueCups(IEnumerable<RoundBoardState> boards)
    {
        int cups = GetCurrentLeagueCupsRewarded(boards);
        if (cups > 0)
        {
            var grant = new Grant { GrantType = GrantType.LeagueScoreGrant, GrantAmount = cups };
            await RewardGrantsCommand.Create([grant], GrantContextType.SuperScore).Enqueue();
        }
    }

    /// <summary>Tells the achievements what a turn had in it.</summary>
    public static async Task HandleSubmitTurnAchievements(int points, IReadOnlyCollection<RoundBoardState> boards)
    {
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
        await ServiceLocator.Achievements.TryScore((AchievementScoreActionType.SubmitTurn, values, 1), (AchievementScoreActionType.ScorePoints, null, points));
    }

    /// <summary>Counts the chest that a turn has filled, also for players who don't stay to see it open: a day has only so many.</summary>
    private async Task HandleChestAchievements()
    {
        if (Player.TurnProgressChestState is { CurrentRewards.Count: > 0 } state && state.CurrentProgress >= state.CurrentThreshold)
        {
            await Score(
                TurnProgressChestManager.TurnProgressChestComponent.Tuning[state.CurrentChestIndex].ChestType switch
                {
                    "gold" => AchievementScoreActionType.OpenScoreChestGold,
                    "silver" => AchievementScoreActionType.OpenScoreChestSilver,
                    _ => AchievementScoreActionType.OpenScoreChestWood,
                },
                null);
        }
    }

    private static List<ZomperScore> GetScores(RoundBoardRowState row) => ServiceLocator.Zomper.GetScoresForDice(row.Dice, out _);

    internal static async Task Score(AchievementScoreActionType action, List<AchievementScoreValue>? values, int increment = 1)
    {
        await ServiceLocator.Achievements.TryScore(action, values, increment);
    }
}
