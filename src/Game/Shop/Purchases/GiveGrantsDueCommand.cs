namespace Studio.Game;

/// <summary>
/// Grants everything that was bought, redeemed or claimed in another copy of the player record, which was discarded in favour of this one.
/// </summary>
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
