namespace Studio.Game;

/// <summary>Pays what a match is played for, once.</summary>
public sealed partial class DepositTableStakesCommand : IPlayerCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<DepositTableStakesCommand>();

    public static PlayerCommand Create(string matchId, int tableEntityTemplate) =>
        new() { DepositTableStakes = new() { MatchId = matchId, EntityTemplateId = tableEntityTemplate } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (player.GetEntityTemplateById(EntityTemplateId) is not { Components.TableStakes: { } stakes } table)
        {
            return Task.FromResult(PlayerCommandResult.Error($"There is no table {EntityTemplateId}"));
        }

        var state = (player.HighStakes ??= new()).Begin(MatchId, table);
        if (state.HasDeposited)
        {
            _log.Info("Attempting to deposit when a player has already deposited, returning ok");
            return Task.FromResult(PlayerCommandResult.OK());
        }

        if (player.GetCash(GameTime.Now) < stakes.BuyIn)
        {
            return Task.FromResult(PlayerCommandResult.Error("Failed to buy in, player didn't have enough gems"));
        }

        player.GrantResource(KnownETs.PremiumCurrency, -stakes.BuyIn, containingCommand.CommandTime, new GrantContext(GrantContextType.DepositTableStakes));
        state.HasDeposited = true;
        player.HighStakes.RecordAuditTrail(FormattableString.Invariant($"Bought into match {MatchId} - for gems {stakes.BuyIn}"));
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
