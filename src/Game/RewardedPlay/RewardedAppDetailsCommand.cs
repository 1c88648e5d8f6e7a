namespace Studio.Game;

/// <summary>Keeps to whom the player's gift cards go, for the next one.</summary>
public sealed partial class RewardedAppDetailsCommand : ISimpleCommand
{
    public static PlayerCommand Create(string email, string name) => new() { RewardedAppDetails = new() { Email = email, Name = name } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.RewardedAppEmail = Email;
        player.RewardedAppName = Name;
        return PlayerCommandResult.OK();
    }
}
