namespace Studio.Game;

/// <summary>A day of the ranking challenge, or a whole week, as stored in the player record.</summary>
/// <param name="WeeklyEventId">The event for the week.</param>
/// <param name="State">The state of the week.</param>
/// <param name="Index">The day of the week, from 0, or -1 for the week.</param>
public sealed record RankingDay(long WeeklyEventId, RankingChallengeState State, int Index)
{
    private const int WholeWeek = -1;

    public bool IsWeek => Index == WholeWeek;

    /// <summary>Null for a week.</summary>
    public RankingChallengeState.Types.DailyState? Daily => IsWeek ? null : State.DailyStates[Index];

    /// <summary>True if the day or week isn't settled yet.</summary>
    public bool IsOpen => !(Daily?.Resolved ?? State.Resolved);

    /// <summary>True if the player has points, and so a place on the leaderboard.</summary>
    public bool HasPoints => (IsWeek ? State.DailyStates : Enumerable.Repeat(Daily!, 1)).Any(day => day.BestScore > 0);

    /// <summary>The event with the leaderboard.</summary>
    public long EventId => Daily?.EventId ?? WeeklyEventId;

    /// <summary>The days of the same week on which the player has played.</summary>
    public IEnumerable<RankingDay> Days => State.DailyStates.Select((_, index) => this with { Index = index }).Where(day => day.EventId != 0);

    /// <summary>Returns the day or week of an event, or null if the player hasn't played in it or it was removed.</summary>
    public static RankingDay? Find(Player player, long eventId) => All(player).FirstOrDefault(day => day.EventId == eventId);

    /// <summary>Returns all days and weeks in the player record. Each week comes after its days.</summary>
    public static IEnumerable<RankingDay> All(Player player) => player.RankingChallengeStates
        .Select(week => new RankingDay(week.Key, week.Value, WholeWeek)).SelectMany(week => week.Days.Append(week));

    /// <summary>Prepares a day for the player, and the week if necessary.</summary>
    public static RankingDay Open(Player player, long weeklyEventId, int index, long eventId)
    {
        if (!player.RankingChallengeStates.TryGetValue(weeklyEventId, out var state))
        {
            player.RankingChallengeStates[weeklyEventId] = state = RankingChallengeState.Create(weeklyEventId, ServiceLocator.Social.Bots.BotPlayerIds);
        }

        state.DailyStates[index].EventId = eventId;
        return new(weeklyEventId, state, index);
    }

    /// <summary>Returns a bot's score, or null if it hasn't played.</summary>
    public int? GetBotScore(long bot)
    {
        var scores = (IsWeek ? State.DailyStates : Enumerable.Repeat(Daily!, 1)).Where(day => day.BotScores.ContainsKey(bot)).Select(day => day.BotScores[bot]).ToList();
        return scores.Count > 0 ? scores.Sum() : null;
    }
}
