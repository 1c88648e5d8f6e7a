namespace Studio.Game;

// Who stands where: those whom the services seat at the player's board, and bots that follow the player.
public sealed partial class DailyLeaderboardManager
{
    /// <summary>Points of matches come in such steps.</summary>
    private const int Step = 50;

    private const int TurnsToKnow = 50;
    private const int TurnsBestTurnLasts = 100;
    private const float Ambition = 1.15f;
    private const double WeakestFollower = 0.4;

    /// <summary>What bots are seen with, and until when.</summary>
    private readonly Dictionary<(long Event, long Bot), (int Score, double Until)> _seen = [];

    /// <summary>Gives the board as the player sees it, from the first place on.</summary>
    public List<EventLeaderboardMember> GetStandings(DailyBoard board)
    {
        long me = GameState.Player.Id;
        var members = GameEventManager.GetMembers(board.Event);
        int score = members.Find(member => member.PlayerId == me)?.Score ?? 0;
        members.AddRange(FindFollowers(board, score, [.. members.Select(member => member.PlayerId)]));

        // On boards with such bots the player goes before all with as many points.
        return
        [
            .. members.OrderByDescending(member => member.Score).ThenBy(member => board.IsWeekly || member.PlayerId == me ? 0 : 1)
                .Select((member, place) => member with { Rank = place }),
        ];
    }

    /// <summary>The player's own line on a board; null for who has no points there.</summary>
    public EventLeaderboardMember? FindMe(DailyBoard board) => GetStandings(board).Find(member => member.PlayerId == GameState.Player.Id);

    /// <summary>The player's place on a board, counted from 0; -1 for none, and as long as nobody knows who else is there.</summary>
    public int FindRank(DailyBoard board) => board.Event.Leaderboard is not null && FindMe(board) is { } me ? me.Rank : -1;

    /// <summary>The bots that follow get as far as the player gets to what was expected.</summary>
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

    /// <summary>Bots don't move whenever the player does: each stays for a while where it was seen.</summary>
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

    /// <summary>What the player may reach on a new board, by what was reached in the last days.</summary>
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
