using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Counts gems for a video towards the most that there are in a day, which ends at midnight in universal time.</summary>
public sealed partial class IncrementRvGemCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { IncrementRvGem = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        var now = containingCommand.CommandTime;
        if (player.RvGemCapExpiry?.ToDateTime() > now)
        {
            player.RvGemTimes++;
        }
        else
        {
            player.RvGemTimes = 1;
            player.RvGemCapExpiry = Timestamp.FromDateTime(now.Date.AddDays(1));
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
