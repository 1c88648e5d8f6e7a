namespace Studio.Game;

/// <summary>Prepares a day for the player's match, and removes what is stored about the previous match.</summary>
public sealed partial class RankingChallengeBeginCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<RankingChallengeBeginCommand>();

    /// <param name="weeklyEventId">The event for the week.</param>
    /// <param name="dayIndex">The day of the week, from 0.</param>
    /// <param name="eventId">The event for the day.</param>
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
