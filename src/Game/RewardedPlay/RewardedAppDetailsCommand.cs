namespace Studio.Game;

/// <summary>Saves the recipient of the player's gift cards, to prefill the next order.</summary>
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
