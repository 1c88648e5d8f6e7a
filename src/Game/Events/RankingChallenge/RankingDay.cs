namespace Studio.Game;

/// <summary>A day of the ranking challenge, or a whole week of it, in the player's record.</summary>
/// <param name="WeeklyEventId">The week's event.</param>
/// <param name="State">The week.</param>
/// <param name="Index">Counted from 0; -1 for the week.</param>
public sealed record RankingDay(long WeeklyEventId, RankingChallengeState State, int Index)
{
    private const int WholeWeek = -1;

    public bool IsWeek => Index == WholeWeek;

    /// <summary>Null for a week.</summary>
    public RankingChallengeState.Types.DailyState? Daily => IsWeek ? null : State.DailyStates[Index];

    /// <summary>How it has ended is still to be told.</summary>
    public bool IsOpen => !(Daily?.Resolved ?? State.Resolved);

    /// <summary>The player has a place on its board.</summary>
    public bool HasPoints => (IsWeek ? State.DailyStates : Enumerable.Repeat(Daily!, 1)).Any(day => day.BestScore > 0);

    /// <summary>The event that ranks it.</summary>
    public long EventId => Daily?.EventId ?? WeeklyEventId;

    /// <summary>The days of its week that the player has played on.</summary>
    public IEnumerable<RankingDay> Days => State.DailyStates.Select((_, index) => this with { Index = index }).Where(day => day.EventId != 0);

    /// <summary>Finds the day or week of an event; null for one that the player has not played in, or that is settled.</summary>
    public static RankingDay? Find(Player player, long eventId) => All(player).FirstOrDefault(day => day.EventId == eventId);

    /// <summary>All that the player has played in and that is not forgotten: each week after its days.</summary>
    public static IEnumerable<RankingDay> All(Player player) => player.RankingChallengeStates
        .Select(week => new RankingDay(week.Key, week.Value, WholeWeek)).SelectMany(week => week.Days.Append(week));

    /// <summary>Opens a day of a week, and the week if need be.</summary>
    public static RankingDay Open(Player player, long weeklyEventId, int index, long eventId)
    {
        if (!player.RankingChallengeStates.TryGetValue(weeklyEventId, out var state))
        {
            player.RankingChallengeStates[weeklyEventId] = state = RankingChallengeState.Create(weeklyEventId, ServiceLocator.Social.Bots.BotPlayerIds);
        }

        state.DailyStates[index].EventId = eventId;
        return new(weeklyEventId, state, index);
    }

    /// <summary>What a bot has reached; null for one that has not played.</summary>
    public int? GetBotScore(long bot)
    {
        var scores = (IsWeek ? State.DailyStates : Enumerable.Repeat(Daily!, 1)).Where(day => day.BotScores.ContainsKey(bot)).Select(day => day.BotScores[bot]).ToList();
        return scores.Count > 0 ? scores.Sum() : null;
    }
}
