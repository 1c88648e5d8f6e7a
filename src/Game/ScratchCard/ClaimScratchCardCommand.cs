namespace Studio.Game;

/// <summary>Grants the prize of a scratch card before the player sees it.</summary>
public sealed partial class ClaimScratchCardCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(Grant prize) => new() { ClaimScratchCard = new() { Prize = prize } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants([Prize], player, now, new GrantContext(GrantContextType.ScratchCardClaim)));
}
