/*
 * Takes the buy-in from the player's gems and marks the match as paid in the player's record. Run
 * reads the price from the table's template, since the command carries only ids.
 * GameStakesManager.DoBuyIn enqueues this before it reports the deposit to the service, also when
 * it only repeats that report.
 */
namespace Studio.Game;

/// <summary>Pays the stakes of a match, unless the player has already paid them.</summary>
public sealed partial class DepositTableStakesCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<DepositTableStakesCommand>();

    public static PlayerCommand Create(string matchId, int tableEntityTemplate) =>
        new() { DepositTableStakes = new() { MatchId = matchId, EntityTemplateId = tableEntityTemplate } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.GetEntityTemplateById(EntityTemplateId) is not { Components.TableStakes: { } stakes } table)
        {
            return PlayerCommandResult.Error($"There is no table {EntityTemplateId}");
        }

        var state = (player.HighStakes ??= new()).Begin(MatchId, table, now);
        // This must precede the gem check, or a repeat would fail for a player who has spent the
        // rest since.
        if (state.HasDeposited)
        {
            _log.Info("Attempting to deposit when a player has already deposited, returning ok");
            return PlayerCommandResult.OK();
        }

        // The exact price is enough: with a buy-in of 100, 100 gems pass and 99 don't.
        if (player.GetGems(now) < stakes.BuyIn)
        {
            return PlayerCommandResult.Error("Failed to buy in, player didn't have enough gems");
        }

        player.GrantResource(KnownETs.Gems, -stakes.BuyIn, now, new GrantContext(GrantContextType.DepositTableStakes));
        state.HasDeposited = true;
        player.HighStakes.RecordAuditTrail(FormattableString.Invariant($"Bought into match {MatchId} - for gems {stakes.BuyIn}"));
        return PlayerCommandResult.OK();
    }
}
