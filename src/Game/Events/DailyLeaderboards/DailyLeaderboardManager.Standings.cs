namespace Studio.Game;

// The standings: the players whom the services have assigned to the player's leaderboard, and bots whose scores follow the player's.
public sealed partial class DailyLeaderboardManager
{
    /// <summary>Points of matches are multiples of this.</summary>
    private const int Step = 50;

    private const int TurnsToKnow = 50;
    private const int TurnsBestTurnLasts = 100;
    private const float Ambition = 1.15f;
    private const double WeakestFollower = 0.4;

    /// <summary>The visible scores of the bots, and until when they stay unchanged.</summary>
    private readonly Dictionary<(long Event, long Bot), (int Score, double Until)> _seen = [];

    /// <summary>Returns the leaderboard as the player sees it, first place first.</summary>
    public List<EventLeaderboardMember> GetStandings(DailyBoard board)
    {
        long me = GameState.Player.Id;
        var members = GameEventManager.GetMembers(board.Event);
        int score = members.Find(member => member.PlayerId == me)?.Score ?? 0;
        members.AddRange(FindFollowers(board, score, [.. members.Select(member => member.PlayerId)]));

        // On daily leaderboards, which have these bots, the player is ranked above others with the same score.
        return
        [
            .. members.OrderByDescending(member => member.Score).ThenBy(member => board.IsWeekly || member.PlayerId == me ? 0 : 1)
                .Select((member, place) => member with { Rank = place }),
        ];
    }

    /// <summary>Returns the player's own entry, or null if they have no points.</summary>
    public EventLeaderboardMember? FindMe(DailyBoard board) => GetStandings(board).Find(member => member.PlayerId == GameState.Player.Id);

    /// <summary>Returns the player's place, from 0. -1 if there is none, or if the leaderboard hasn't been loaded yet.</summary>
    public int FindRank(DailyBoard board) => board.Event.Leaderboard is not null && FindMe(board) is { } me ? me.Rank : -1;

    /// <summary>
    /// Returns the bots that follow the player. They have reached the same share of their target score as the player has of the estimated score.
    /// </summary>
    private IEnumerable<EventLeaderboardMember> FindFollowers(DailyBoard board, int score, HashSet<long> seated)
    {
        if (State.GetBoards(board.IsWeekly).GetValueOrDefault(board.Event.UniqueId) is not { } placed)
        {
            return [];
        }

        double progress = placed.EstimatedPlayerScore > 0 ? Math.Clamp(score / (double)placed.EstimatedPlayerScore, 0, 1) : Math.Sign(score);
        int least = board.Type switch
        {
            DailyLeaderboardType.HighScore => Tuning.DailyBotsHighScoreMin,
            DailyLeaderboardType.TotalScore => Tuning.DailyBotsTotalScoreMin,
            _ => 1,
        };
        return placed.BotIdToTargetMaxScore.Where(bot => !seated.Contains(bot.Key))
            .Select(bot => new EventLeaderboardMember { PlayerId = bot.Key, Score = SeeBot(board, bot.Key, (int)Math.Round(progress * bot.Value)) })
            .Where(member => member.Score >= least);
    }

    /// <summary>Returns a bot's visible score. It only changes after a while, so that the bots don't move whenever the player does.</summary>
    private int SeeBot(DailyBoard board, long bot, int score)
    {
        score -= board.Type == DailyLeaderboardType.Wins ? 0 : score % Step;
        if (board.Event.HasEnded)
        {
            return score;
        }

        double now = GameApp.Current.Clock.RealTime;
        var key = (board.Event.UniqueId, bot);
        if (!_seen.TryGetValue(key, out var seen) || now > seen.Until)
        {
            var pause = Tuning.DailyBotsScoreRefreshSeconds;
            _seen[key] = seen = (score, now + GameApp.Current.Random.Next(pause.Min, Math.Max(pause.Min + 1, pause.Max)));
        }

        return seen.Score;
    }

    /// <summary>Estimates the player's score on a new leaderboard from the results of the last days.</summary>
    private static int EstimateScore(DailyLeaderboardType type)
    {
        var (tuning, history) = (Tuning, State);
        int beginner = type switch
        {
            DailyLeaderboardType.TotalScore => tuning.DailyBotsNewPlayerTotalScore,
            DailyLeaderboardType.HighScore => tuning.DailyBotsNewPlayerHighScore,
            DailyLeaderboardType.BestTurn => tuning.DailyBotsNewPlayerBestTurn,
            _ => 0,
        };
        if (history.PlayerHistoryTurnsRecorded < TurnsToKnow)
        {
            return beginner;
        }

        int today = ResolvedMatchCommand.GetHistoryDay(GameTime.Now);
        int reached = type switch
        {
            DailyLeaderboardType.TotalScore => history.PlayerHistoryTotalScoreByDayIndex
                .Where(day => day.Key <= today && day.Key >= today - ResolvedMatchCommand.HistoryDays).Select(day => day.Value).Append(beginner).Max(),
            DailyLeaderboardType.HighScore when history.PlayerHistoryScoresRecorded - history.PlayerHistoryHighScoreRecordedAt > ResolvedMatchCommand.MatchesHighScoreLasts =>
                GameState.Player.PlayerStats?.AverageScore ?? beginner,
            DailyLeaderboardType.HighScore => history.PlayerHistoryHighScore,
            DailyLeaderboardType.BestTurn when history.PlayerHistoryTurnsRecorded - history.PlayerHistoryBestTurnRecordedAt <= TurnsBestTurnLasts => history.PlayerHistoryBestTurn,
            _ => beginner,
        };
        return (int)MathF.Round(Ambition * reached);
    }

    private static Dictionary<long, int> DrawFollowers(int estimate)
    {
        var random = GameApp.Current.Random;
        List<long> bots = [.. ServiceLocator.Social.Bots.BotPlayerIds];
        bots.Shuffle();
        return bots.Take(Tuning.DailyBotsCount).ToDictionary(bot => bot, _ => (int)Math.Round((WeakestFollower + (random.NextDouble() * (1 - WeakestFollower))) * estimate));
    }
}
