namespace Studio.Game;

/// <summary>Pays the prize of a journey whose boss is beaten, once.</summary>
public sealed partial class ClaimDuelJourneyRewardsCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(long eventId, IEnumerable<Grant> rewards) => new() { ClaimDuelJourneyRewards = new() { EventId = eventId, Rewards = { rewards } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        var result = PlayerCommandResult.OK();
        result.ClaimDuelJourneyRewardsResult = new();
        if (ServiceLocator.Events.GetEvent(EventId) is { } journey && ServiceLocator.DuelJourney.IsPrizeDue(journey))
        {
            player.DuelJourneyLocalState.RewardsClaimed = true;
            var given = ServiceLocator.Grants.ProcessGrants(Rewards, player, containingCommand.CommandTime, new GrantContext(GrantContextType.DuelJourney));
            result.ClaimDuelJourneyRewardsResult.Grants.Add(given.AllGrants);
        }

        return Task.FromResult(result);
    }
}
