/*
 * Checks that the template is a table with stakes, then has Begin add the match record to the
 * player's state, which is created on first use. A known match keeps its record, so repeating the
 * command changes nothing. The recorded stake is the table's BuyIn.
 */
namespace Studio.Game;

/// <summary>Records that the player has a match for gems. Nothing is paid yet.</summary>
public sealed partial class InitializeHighStakesMatchCommand : ISimpleCommand
{
    public static PlayerCommand Create(string matchId, int tableEntityTemplate, int stakesAmount) => new()
    {
        InitializeHighstakesMatch = new() { MatchId = matchId, EntityTemplateId = tableEntityTemplate, StakesAmount = stakesAmount },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.GetEntityTemplateById(EntityTemplateId) is not { Components.TableStakes: not null } table)
        {
            return PlayerCommandResult.Error($"There is no table {EntityTemplateId}");
        }

        (player.HighStakes ??= new()).Begin(MatchId, table, now);
        return PlayerCommandResult.OK();
    }
}
