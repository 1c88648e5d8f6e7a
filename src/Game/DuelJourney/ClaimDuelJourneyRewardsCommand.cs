/*
 * Pays out the rewards carried by the command, but only if the event exists and the manager says
 * that its prize is due. The claim is marked before the grants are processed. Otherwise the result
 * is still OK, with an empty list of grants, so callers must check that list.
 */
namespace Studio.Game;

/// <summary>Grants the prize of a journey whose boss has been defeated, once.</summary>
public sealed partial class ClaimDuelJourneyRewardsCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(long eventId, IEnumerable<Grant> rewards) => new() { ClaimDuelJourneyRewards = new() { EventId = eventId, Rewards = { rewards } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var result = PlayerCommandResult.OK();
        result.ClaimDuelJourneyRewardsResult = new();
        if (ServiceLocator.Events.GetEvent(EventId) is { } journey && ServiceLocator.DuelJourney.IsPrizeDue(journey))
        {
            player.DuelJourneyLocalState.RewardsClaimed = true;
            var given = ServiceLocator.Grants.ProcessGrants(Rewards, player, now, new GrantContext(GrantContextType.DuelJourney));
            result.ClaimDuelJourneyRewardsResult.Grants.Add(given.AllGrants);
        }

        return result;
    }
}
