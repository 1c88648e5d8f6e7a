namespace Studio.Game;

/// <summary>Gives what was paid, redeemed or claimed in a record that the player has given up for this one.</summary>
public sealed partial class GiveGrantsDueCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { GiveGrantsDue = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        List<Grant> due = [.. player.GrantsDue];
        player.GrantsDue.Clear();
        return PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(due, player, now, new GrantContext(GrantContextType.SingleTimeReward)));
    }
}
