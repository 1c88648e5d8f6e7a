namespace Studio.Game;

/// <summary>Opens a day for the player's match, and makes room for it.</summary>
public sealed partial class RankingChallengeBeginCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<RankingChallengeBeginCommand>();

    /// <param name="weeklyEventId">The event of the week.</param>
    /// <param name="dayIndex">The day in it, counted from 0.</param>
    /// <param name="eventId">The event of the day.</param>
    public static PlayerCommand Create(long weeklyEventId, int dayIndex, long eventId) =>
        new() { RankingChallengeBegin = new() { WeeklyEventId = weeklyEventId, DayIndex = dayIndex, EventId = eventId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RankingChallengeBegin command.");
        RankingDay.Open(player, WeeklyEventId, DayIndex, EventId);
        player.MakeRoomForMatch(RankingChallengeManager.MatchId);
        return PlayerCommandResult.OK();
    }
}
