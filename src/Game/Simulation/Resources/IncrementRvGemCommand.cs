using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Counts gems for a video towards the most that there are in a day, which ends at midnight in universal time.</summary>
public sealed partial class IncrementRvGemCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { IncrementRvGem = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.RvGemCapExpiry?.ToDateTime() > now)
        {
            player.RvGemTimes++;
        }
        else
        {
            player.RvGemTimes = 1;
            player.RvGemCapExpiry = Timestamp.FromDateTime(now.Date.AddDays(1));
        }

        return PlayerCommandResult.OK();
    }
}
