namespace Studio.Game;

/// <summary>Grants the gift of a message, only once. The result contains what the player received.</summary>
public sealed partial class MarkMOTDRewardedCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(long motdId, List<Grant> rewards) =>
        new() { MarkMotdRewarded = new() { MotdId = motdId, Grants = { rewards } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.RewardedMotds.Contains(MotdId))
        {
            return PlayerCommandResult.OK();
        }

        player.RewardedMotds.Add(MotdId);
        return PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(Grants, player, now, new GrantContext(GrantContextType.MOTD)));
    }
}
