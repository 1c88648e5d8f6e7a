/*
 * Decides whether a limited offer may start, by its earlier state, its group, its requirements and
 * its time window. The overloads narrow down to the one that takes a time, and CanAutoStartLto
 * adds the rules for starting unasked.
 */
namespace Studio.Game;

// When an offer may start.
public sealed partial class LTOManager
{
    public bool CanStartLto(int ltoEntityTemplateId) => Find(ltoEntityTemplateId) is { } et && CanStartLto(et);

    public bool CanStartLto(EntityTemplate et) => CanStartLto(et, GameTime.Now);

    /// <summary>An offer that has no end can't start either.</summary>
    public bool CanStartLto(EntityTemplate et, DateTime now)
    {
        var offer = et.Components.Lto;
        return (!GameState.Player.LtoState.TryGetValue(et.EntityTemplateId, out var state) || (!IsActive(state) && CanRecur(offer, state, now)))
            && !IsGroupLtoActive(offer.GroupId)
            && ServiceLocator.Requirements.CheckVisibleAndUnlocked(offer, GameState.Player, now).Successful
            && offer.GetWindow(now) is { } window
            && offer.GetEnd(now, window) > now;
    }

    public bool CanAutoStartLto(EntityTemplate et)
    {
        var offer = et.Components.Lto;
        // With AutoStartOnce, any recorded state blocks another automatic start, however the
        // earlier run ended.
        return offer.AutoStart && !(offer.AutoStartOnce && GameState.Player.LtoState.ContainsKey(et.EntityTemplateId)) && CanStartLto(et);
    }

    private static bool CanRecur(LimitedTimeOfferComponent offer, LTOState state, DateTime now)
    {
        if (!offer.CanRecur || (state.CompletionCount > 0 && !offer.CanRecurSuccess))
        {
            return false;
        }

        // The pause counts from the purchase only if the offer sells once per run and was bought;
        // otherwise from the expiry. With 3600 seconds, a purchase at 10:00 and an expiry at
        // 12:00, that is 11:00 instead of 13:00.
        bool sincePurchase = offer.RecurFromLastPurchase && state.CurrentIsCompleted && !offer.CanPurchaseMultipleTimes;
        var since = (sincePurchase ? state.LastCompletedOn : state.ExpiresOn)?.ToDateTime() ?? DateTime.MinValue;
        return since.AddSeconds(offer.RecurFrequencySeconds) <= now;
    }
}
