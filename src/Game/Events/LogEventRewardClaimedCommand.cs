namespace Studio.Game;

/// <summary>Grants the prize of an event, once per event, or a prize for reaching a number of points in a running event, once per prize.</summary>
public sealed partial class LogEventRewardClaimedCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<LogEventRewardClaimedCommand>();

    /// <param name="eventId">The event with the prize.</param>
    /// <param name="grants">The rewards, if there are any.</param>
    /// <param name="threshold">The number of the reached prize in a running event, from 1. Less than 1 for the prize at the end.</param>
    public static PlayerCommand Create(long eventId, IEnumerable<Grant>? grants, int threshold = -1) =>
        new() { ClaimEventRewardCommand = new() { EventId = eventId, ThresholdId = threshold, Grants = { grants ?? [] } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        bool isStep = ThresholdId > 0;
        if (isStep ? player.ClaimedEventRewardThresholds.GetValueOrDefault(EventId) >= ThresholdId : player.ClaimedEventRewards.Contains(EventId))
        {
            _log.Error(isStep ? "Duplicate threshold claimed" : "Duplicate event claimed");
            return PlayerCommandResult.OK();
        }

        if (isStep)
        {
            player.ClaimedEventRewardThresholds[EventId] = ThresholdId;
        }
        else
        {
            player.ClaimedEventRewards.Add(EventId);
        }

        return PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(Grants, player, now, new GrantContext(GrantContextType.Event)));
    }
}
