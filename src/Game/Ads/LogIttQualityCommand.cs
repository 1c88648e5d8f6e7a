namespace Studio.Game;

/// <summary>Records whether a high-CPM interstitial could be loaded for the player.</summary>
public sealed partial class LogIttQualityCommand : ISimpleCommand
{
    public static PlayerCommand Create(bool successful) => new() { LogIttQuality = new() { LoadSuccess = successful } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.LogIttFeedback(LoadSuccess);
        return PlayerCommandResult.OK();
    }
}
