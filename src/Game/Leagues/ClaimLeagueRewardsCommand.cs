namespace Studio.Game;

/// <summary>Gives the player what a season has won, once.</summary>
public sealed partial class ClaimLeagueRewardsCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(int seasonId, int position, string note, IEnumerable<Grant>? baseGrants) =>
        new() { ClaimLeagueRewards = new() { Season = seasonId, Position = position, Note = note, Grants = { baseGrants ?? [] } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (!player.LeagueRewards.TryGetValue(Season, out var claimed))
        {
            claimed = new() { Note = Note, Position = Position, Season = Season };
            if (Grants.Count > 0)
            {
                var given = ServiceLocator.Grants.ProcessGrants(Grants, player, containingCommand.CommandTime, new GrantContext(GrantContextType.League));
                claimed.ResourceGrants.AddRange(given.FlattenedResourceGrants);
            }

            player.LeagueRewards.Add(Season, claimed);
        }

        var result = PlayerCommandResult.OK();
        result.ClaimLeagueRewardsResult = new() { Grants = { claimed.ResourceGrants.Select(grant => grant.Clone()) } };
        return Task.FromResult(result);
    }
}
