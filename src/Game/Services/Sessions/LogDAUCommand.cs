/*
 * Rolls the player's daily counters over when the day index changes. A repeated call with the same
 * index returns early, so DauCount rises once per change.
 */
namespace Studio.Game;

/// <summary>Records a new day on which the player plays.</summary>
public sealed partial class LogDAUCommand : ISimpleCommand
{
    private const int RememberedDays = 30;
    private static readonly Logger _log = Logger.For<LogDAUCommand>();

    /// <param name="dauIndex">The day, counted from 1 January 1970.</param>
    public static PlayerCommand Create(int dauIndex) => new() { LogDau = new() { DauIndex = dauIndex } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.DauDate == DauIndex)
        {
            return PlayerCommandResult.OK();
        }

        _log.Info($"Set dau index to {DauIndex}");
        player.AdsDailyInterstitialCount = 0;
        player.DauDate = DauIndex;
        // On the first recorded day DauCount is still 0 and there is no earlier day to store.
        // Later, yesterday's turns must be saved before the reset below; a 31st entry pushes out
        // the oldest.
        if (player.DauCount > 0)
        {
            player.RecentDaysTurnsPlayed.Add(player.DailyTurnsCompleted);
            while (player.RecentDaysTurnsPlayed.Count > RememberedDays)
            {
                player.RecentDaysTurnsPlayed.RemoveAt(0);
            }
        }

        player.DailyTurnsCompleted = player.DailyLevelsCompleted = 0;
        player.EngagementModValues.Remove("dau");
        player.DauCount++;
        player.LogSubscriptionDetails();
        return PlayerCommandResult.OK();
    }
}
