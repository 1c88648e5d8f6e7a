namespace Studio.Game;

/// <summary>Gives the prize of a scratch card, before the player sees it.</summary>
public sealed partial class ClaimScratchCardCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(Grant prize) => new() { ClaimScratchCard = new() { Prize = prize } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants([Prize], player, containingCommand.CommandTime, new GrantContext(GrantContextType.ScratchCardClaim))));
}
