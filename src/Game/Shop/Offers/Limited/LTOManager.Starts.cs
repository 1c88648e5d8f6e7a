namespace Studio.Game;

// Determines when a limited-time offer may start.
public sealed partial class LTOManager
{
    public bool CanStartLto(int ltoEntityTemplateId) => Find(ltoEntityTemplateId) is { } et && CanStartLto(et);

    public bool CanStartLto(EntityTemplate et) => CanStartLto(et, GameTime.Now);

    public bool CanStartLto(EntityTemplate et, DateTime now) =>
        CanStart(et.Components.Lto, GameState.Player.LtoState.GetValueOrDefault(et.EntityTemplateId), GameState.Player, now);

    public bool CanAutoStartLto(EntityTemplate et) =>
        CanAutoStart(et.Components.Lto, GameState.Player.LtoState.GetValueOrDefault(et.EntityTemplateId), GameState.Player, GameTime.Now);

    /// <summary>Returns true if the offer can start. Offers without an end date can't.</summary>
    private bool CanStart(LimitedTimeOfferComponent offer, LTOState? state, Player player, DateTime now) =>
        (state is null || (!IsActive(state) && CanRecur(offer, state, now)))
        && !IsGroupLtoActive(offer.GroupId)
        && ServiceLocator.Requirements.CheckVisibleAndUnlocked(offer, player, now).Successful
        && offer.GetWindow(now) is { } window
        && offer.GetEnd(now, window) is { } end && end > now
        && !IsBeforeWeekday(offer, end - now);

    /// <summary>
    /// Returns true if it is too early in the week for an offer that ends on a weekday. For example, an offer that ends on Sunday night with a pause
    /// of four days doesn't start before Friday.
    /// </summary>
    private static bool IsBeforeWeekday(LimitedTimeOfferComponent offer, TimeSpan left) =>
        offer.EndTimeDayOfWeek.Length > 0 && left > TimeSpan.FromDays(7) - TimeSpan.FromSeconds(offer.RecurFrequencySeconds);

    private bool CanAutoStart(LimitedTimeOfferComponent offer, LTOState? state, Player player, DateTime now) =>
        offer.AutoStart && !(offer.AutoStartOnce && state is not null) && CanStart(offer, state, player, now);

    private static bool CanRecur(LimitedTimeOfferComponent offer, LTOState state, DateTime now)
    {
        if (!offer.CanRecur || (state.CompletionCount > 0 && !offer.CanRecurSuccess))
        {
            return false;
        }

        bool sincePurchase = offer.RecurFromLastPurchase && state.CurrentIsCompleted && !offer.CanPurchaseMultipleTimes;
        var since = (sincePurchase ? state.LastCompletedOn : state.ExpiresOn)?.ToDateTime() ?? DateTime.MinValue;
        return since.AddSeconds(offer.RecurFrequencySeconds) <= now;
    }
}
