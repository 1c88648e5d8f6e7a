using System.Globalization;
using OfferKind = Studio.Game.RewardedAppOfferData.RewardedAppOfferTypeOneofCase;

namespace Studio.Game;

// The offers of this game, whose completion it reports itself: levels, purchases and full progress bars. Reached offers are kept in the player record
// until the service has paid them and the player has seen the celebration.
public sealed partial class RewardedPlayManager
{
    /// <summary>How long the player waits for a response, in seconds.</summary>
    private const double Patience = 5;

    /// <summary>How long to wait after a failed request before sending the next one, in seconds.</summary>
    private const double Pause = 30;

    private readonly OneAtATime _celebrations = new();
    private double _nextCall;

    /// <summary>True if a reached level or purchase hasn't been paid or celebrated yet.</summary>
    public bool HasReachedOffer => Me is not null && GameState.Player.RewardedOffersCelebrated.Values.Contains(false);

    private static bool IsOpen => Feature.IsUnlocked(KnownETs.FeatureRewardedApp);

    /// <summary>True if turns fill progress bars. Levels and purchases then earn nothing.</summary>
    public bool IsProgressiveLtv => RewardedAppComponent?.IsProgressive(GameState.Player, GameTime.Now) == true;

    /// <summary>Returns true if the offer is for a level that the player had already reached before joining rewarded play.</summary>
    internal bool IsMissed(RewardedAppOffer offer) =>
        !Me!.IsCompleted(offer)
        && !GameState.Player.RewardedOffersCelebrated.ContainsKey((int)offer.OfferId)
        && GameState.Player.LevelState.GetValueOrDefault(LevelManager.PlayerLevelConfig) is { } state
        && GetClientOffersByType(OfferKind.TypeLevelUp).Any(own => own.OfferId == offer.OfferId && own.TypeLevelUp.Level - 1 <= state.SeenLevelIndex);

    /// <summary>
    /// Returns commands that record the offers for newly reached levels. They must be enqueued together with the command that grants the level
    /// rewards.
    /// </summary>
    public IEnumerable<PlayerCommand> GetLevelCommands(LevelState state) =>
        NoteReached(OfferKind.TypeLevelUp, offer => offer.TypeLevelUp.Level - 1 > state.SeenLevelIndex && offer.TypeLevelUp.Level - 1 <= state.LevelIndex);

    /// <summary>Returns commands that record the offers for a purchase. They must be enqueued together with the purchased goods.</summary>
    public static IEnumerable<PlayerCommand> GetPurchaseCommands(PurchaseOrder order)
    {
        int pennies = GameState.Player.GetEntityTemplateById(order.EntityTemplateId)!.Components.Iap.MsrpPennies;
        return ServiceLocator.RewardedPlay.NoteReached(OfferKind.TypeIap, offer => offer.TypeIap.MinValuePennies <= pennies);
    }

    /// <summary>Requests payment for reached levels and celebrates them.</summary>
    public Task TryCelebrateLevelUp() => Celebrate(OfferKind.TypeLevelUp);

    /// <summary>Requests payment for purchases and celebrates them.</summary>
    public Task TryCelebrateIap() => Celebrate(OfferKind.TypeIap);

    /// <summary>Requests payment for all reached offers and celebrates them.</summary>
    public async Task CelebrateReached()
    {
        await TryCelebrateLevelUp();
        await TryCelebrateIap();
    }

    /// <summary>
    /// Shows the player how the progress bar has grown, and requests payment for a full bar. If the service doesn't respond, this and all later
    /// events stay queued until after another turn.
    /// </summary>
    public Task FlushRewardedProgressiveQueuedEvents() =>
        IsOpen && IsProgressiveLtv && GameState.Player.RewardedProgressiveQueuedEvents.Count > 0 ? _celebrations.Run(TellOfBars) : Task.CompletedTask;

    /// <summary>
    /// Requests payment for one of the game's own offers and celebrates it. Does nothing if it was already celebrated. Returns false if the service
    /// didn't respond, so that the caller can try again later.
    /// </summary>
    /// <param name="bar">The rewards of the completed and of the next progress bar in US cents, or null for other offers.</param>
    public async Task<bool> ForceCompleteAndCelebrateOffer(long offerId, (int Pennies, int NextPennies)? bar = null)
    {
        double now = GameApp.Current.Clock.RealTime;
        if (Me is null || now < _nextCall)
        {
            return false;
        }

        if (GameState.Player.RewardedOffersCelebrated.GetValueOrDefault((int)offerId))
        {
            return true;
        }

        if (Catalog!.OwnOffers.FirstOrDefault(own => own.OfferId == offerId) is not { IsVisible: true } offer)
        {
            return (await RewardedAppOfferCelebratedCommand.CreateNotOffered(offerId).Enqueue()).Successful;
        }

        if (!Me.IsCompleted(offer) && !await DirectCompleteOffer(offer))
        {
            _nextCall = now + Pause;
            return false;
        }

        if (Me.IsCompleted(offer))
        {
            await (bar is { } full ? RewardedProgressiveLtvRewardDialog.Display(full.Pennies, full.NextPennies) : RewardedAppOfferCelebrateDialog.Display(offer));
        }

        return (await RewardedAppOfferCelebratedCommand.Create(offerId).Enqueue()).Successful;
    }

    private IEnumerable<RewardedAppOfferData> GetClientOffersByType(OfferKind kind) => RewardedAppComponent?.Offers.Where(offer => offer.RewardedAppOfferTypeCase == kind) ?? [];

    private IEnumerable<PlayerCommand> NoteReached(OfferKind kind, Func<RewardedAppOfferData, bool> isReached) =>
        GameState.Player.RewardedUserEverInit && IsOpen && !IsProgressiveLtv
            ? GetClientOffersByType(kind).Where(isReached).Select(offer => RewardedAppOfferCelebratedCommand.CreateReached(offer.OfferId))
            : [];

    private Task Celebrate(OfferKind kind) => HasReachedOffer ? _celebrations.Run(() => CelebrateReached(kind)) : Task.CompletedTask;

    private async Task CelebrateReached(OfferKind kind)
    {
        foreach (var offer in GetClientOffersByType(kind))
        {
            if (GameState.Player.RewardedOffersCelebrated.TryGetValue((int)offer.OfferId, out bool isCelebrated) && !isCelebrated && !await ForceCompleteAndCelebrateOffer(offer.OfferId))
            {
                return;
            }
        }
    }

    private async Task TellOfBars()
    {
        var events = GameState.Player.RewardedProgressiveQueuedEvents;
        for (bool goesOn = true; goesOn && events.Count > 0;)
        {
            int told = 1;
            if (events[0].RewardedProgressiveLtvIncremented?.Clone() is { } growth)
            {
                // Combines consecutive progress events into one message.
                for (; told < events.Count && events[told].RewardedProgressiveLtvIncremented is { } more; told++)
                {
                    growth.ProgressFillNow = more.ProgressFillNow;
                }

                await RewardedProgressiveLtvNotificationDialog.Display(growth);
            }
            else if (events[0].RewardedProgressiveLtvCompleted is { } full)
            {
                goesOn = await ForceCompleteAndCelebrateOffer(full.OfferCompleted, (full.RewardUsdPennies, full.NextRewardUsdPennies));
            }

            goesOn = goesOn && (await RewardedIncrementProgressiveLtvCommand.Create(told).Enqueue()).Successful;
        }
    }

    /// <summary>
    /// Requests payment for an offer. Returns true if the request is settled, which includes offers that the service will never pay.
    /// </summary>
    private async Task<bool> DirectCompleteOffer(RewardedAppOffer offer)
    {
        long time = (long)GameTime.Now.ToUnixTime();
        string milestone = string.Create(CultureInfo.InvariantCulture, $"{GameState.Player.Id}{offer.OfferId}{time}");
        var settling = Settle();
        return await GameApp.Current.Waits.AtMost(Patience, settling) && await settling;

        async Task<bool> Settle()
        {
            var reply = await Ask<RewardedReply>(
                "DirectCompleteOffer", new() { ["OfferId"] = offer.OfferId, ["CurrentTime"] = time, ["Hash"] = HashUtils.SHA256(HashUtils.SHA256(milestone)) });

            // A refusal is only final if the clock is synchronized and the service still knows the player. Otherwise the request can succeed later.
            return reply.Successful || (reply.IsRefused && ServiceLocator.Time.HasBeenSynchronized && await RefreshData());
        }
    }
}
