/*
 * Create packs a flag and a value into a command, and Run overwrites one of two counters on the
 * player with that value.
 */
namespace Studio.Game;

/// <summary>Stores the player's number of consecutive wins or losses.</summary>
public sealed partial class SetStreakCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<SetStreakCommand>();

    public static PlayerCommand Create(bool isLoseStreak, int value) =>
        new() { SetStreakCommand = new() { IsLoseStreak = isLoseStreak, NewStreakValue = value } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Processing set streak command Lose: {IsLoseStreak}, New Val:  {NewStreakValue}");
        // The other counter keeps its value, and PlayerStats.CurrentWinStreak isn't touched
        // either.
        if (IsLoseStreak)
        {
            player.LoseStreakCount = NewStreakValue;
        }
        else
        {
            player.StreakCount = NewStreakValue;
        }

        return PlayerCommandResult.OK();
    }
}
