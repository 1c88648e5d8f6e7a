namespace Studio.Game;

/// <summary>Gives the player what an event has won, once; or what the points in an event that still runs have reached, once for each step.</summary>
public sealed partial class LogEventRewardClaimedCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<LogEventRewardClaimedCommand>();

    /// <param name="eventId">The event.</param>
    /// <param name="grants">What it brings, if anything.</param>
    /// <param name="threshold">The step that was reached, counted from 1; less for the prize at the end.</param>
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
