using System.Globalization;

namespace Studio.Game;

/// <summary>Sends the player's scores to the leaderboards, and finds other players near a stage of the level map.</summary>
public sealed class GameLeaderboardManager
{
    public const string Leaderboard_LevelAttempt = "level_attempt";
    public const string Leaderboard_HighestLevel = "highest_level";
    public const string Leaderboard_RecentLevelGlobal = "recent_level_global";
    public const string Leaderboard_RecentLevel = "recent_level";
    public const string Leaderboard_CompleteSpeed = "level_complete_speed";
    public const string Leaderboard_RecentStage = "recent_stage";
    public const string Leaderboard_WordSubmitted = "word_submitted";
    public const string Leaderboard_ProgressionScore = "progression_score";

    private const string LevelName = "LEVEL_NAME";
    private const string StageName = "STAGE_NAME";

    /// <summary>How many stages before and after the given one are queried.</summary>
    private const int StagesAround = 10;

    private const int PlayersOfStage = 5;

    /// <summary>The player's overall progress.</summary>
    public static int ProgressionScore => GameState.Player.GetResourceValue(KnownETs.ScoreCurrency, GameTime.Now, includeExpiring: true);

    private static LeaderboardManager Boards => ServiceLocator.Social.Leaderboards;

    public Task<bool> RecordLevelBegan(EntityTemplate levelET) => Send(new LeaderboardUpdate(Leaderboard_LevelAttempt, 0, OfLevel(levelET)));

    public Task<bool> RecordLevelCompleted(EntityTemplate level, long durationInMilliseconds) => Send(
        new(Leaderboard_HighestLevel, GameState.Player.PlayerHistory?.TotalLevelsCompleted ?? 0, null),
        new(Leaderboard_RecentLevelGlobal, 0, null),
        new(Leaderboard_RecentLevel, 0, OfLevel(level)),
        new(Leaderboard_CompleteSpeed, durationInMilliseconds, OfLevel(level)));

    public Task<bool> RecordStageCompleted(EntityTemplate stageEt) =>
        Send(new LeaderboardUpdate(Leaderboard_RecentStage, 0, new() { [StageName] = Number(stageEt.Components.WordStage.StageId) }));

    /// <summary>Sends the player's words and overall progress. Returns false if the services haven't received them.</summary>
    public Task<bool> UpdateValidWordSubmittedAndProgressionScore() => Send(
        new(Leaderboard_WordSubmitted, GameState.Player.PlayerHistory?.TotalWordsFound ?? 0, null),
        new(Leaderboard_ProgressionScore, ProgressionScore, null));

    /// <summary>Finds other players by their current stage, which is the one after the last that they completed.</summary>
    public async Task<Dictionary<int, List<PlayerProfile>>> FetchWorldMapAroundStage(int aroundStage)
    {
        var queries = Enumerable.Range(aroundStage - StagesAround, 2 * StagesAround + 1).Where(stage => stage >= 1 && stage != aroundStage)
            .ToDictionary(stage => stage, stage => new LeaderboardQuery
            {
                LeaderboardName = Leaderboard_RecentStage,
                LeaderboardParams = new() { [StageName] = Number(stage) },
                QueryType = LeaderboardQueryType.QueryTop,
                QuerySize = PlayersOfStage,
            });
        var answers = await Boards.PerformQuery(queries.Values);
        var stages = new Dictionary<long, int>();
        foreach (var (stage, query) in queries)
        {
            foreach (long player in answers?.GetValueOrDefault(query)?.PlayerIds ?? [])
            {
                stages[player] = stage;
            }
        }

        stages.Remove(GameState.Player.Id);
        var profiles = stages.Count > 0 ? await ServiceLocator.Social.Profiles.LoadPlayerProfiles(stages.Keys) : [];
        return stages.Where(player => profiles.ContainsKey(player.Key)).GroupBy(player => player.Value + 1, player => profiles[player.Key])
            .ToDictionary(stage => stage.Key, stage => stage.ToList());
    }

    private static Task<bool> Send(params LeaderboardUpdate[] updates) => Boards.UpdateScores(updates);

    private static Dictionary<string, string> OfLevel(EntityTemplate level) => new() { [LevelName] = Number(level.Components.WordLevelReference.LevelId) };

    /// <summary>Formats an id as it appears in the names of leaderboards, regardless of the device's language.</summary>
    private static string Number(int id) => id.ToString("N0", CultureInfo.InvariantCulture);
}
