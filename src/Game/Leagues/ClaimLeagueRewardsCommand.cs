/*
 * Pays out a season's league rewards and stores what was granted in the player record under the
 * season's number, so a repeated command grants nothing more and returns the stored grants.
 */
namespace Studio.Game;

/// <summary>Grants the player's rewards for a season, once.</summary>
public sealed partial class ClaimLeagueRewardsCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(int seasonId, int position, string note, IEnumerable<Grant>? baseGrants) =>
        new() { ClaimLeagueRewards = new() { Season = seasonId, Position = position, Note = note, Grants = { baseGrants ?? [] } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (!player.LeagueRewards.TryGetValue(Season, out var claimed))
        {
            claimed = new() { Note = Note, Position = Position, Season = Season };
            // A result without grants is still recorded below, because
            // GameLeagueManager.GetFirstUnclaimedReward treats a season as unseen until it has an
            // entry.
            if (Grants.Count > 0)
            {
                var given = ServiceLocator.Grants.ProcessGrants(Grants, player, now, new GrantContext(GrantContextType.League));
                claimed.ResourceGrants.AddRange(given.FlattenedResourceGrants);
            }

            player.LeagueRewards.Add(Season, claimed);
        }

        var result = PlayerCommandResult.OK();
        // Copies keep later changes to the result out of the player record.
        result.ClaimLeagueRewardsResult = new() { Grants = { claimed.ResourceGrants.Select(grant => grant.Clone()) } };
        return result;
    }
}
