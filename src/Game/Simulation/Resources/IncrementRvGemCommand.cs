using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Counts a video watched for gems towards the daily limit, which resets at midnight UTC.</summary>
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
