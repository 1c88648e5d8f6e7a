namespace Studio.Game;

/// <summary>Stores how many matches the player has won, or lost, in a row.</summary>
public sealed partial class SetStreakCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<SetStreakCommand>();

    public static PlayerCommand Create(bool isLoseStreak, int value) =>
        new() { SetStreakCommand = new() { IsLoseStreak = isLoseStreak, NewStreakValue = value } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info($"Processing set streak command Lose: {IsLoseStreak}, New Val:  {NewStreakValue}");
        if (IsLoseStreak)
        {
            player.LoseStreakCount = NewStreakValue;
        }
        else
        {
            player.StreakCount = NewStreakValue;
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
