using System.Globalization;
using OfferKind = Studio.Game.RewardedAppOfferData.RewardedAppOfferTypeOneofCase;

namespace Studio.Game;

// The milestones of this game, which it completes itself: levels, purchases and full bars. What is reached stands in the player's record until
// the service has paid it and the player has seen it.
public sealed partial class RewardedPlayManager
{
    /// <summary>The player goes on after so many seconds without an answer.</summary>
    private const double Patience = 5;

    /// <summary>After a call that failed, turns don't wait for another one for so many seconds.</summary>
    private const double Pause = 30;

    private readonly OneAtATime _celebrations = new();
    private double _nextCall;

    /// <summary>A level or a purchase is still to be paid or celebrated.</summary>
    public bool HasReachedOffer => Me is not null && GameState.Player.RewardedOffersCelebrated.Values.Contains(false);

    private static bool IsOpen => Feature.IsUnlocked(KnownETs.FeatureRewardedApp);

    /// <summary>Turns fill bars, and levels and purchases bring nothing.</summary>
    public bool IsProgressiveLtv => RewardedAppComponent?.IsProgressive(GameState.Player, GameTime.Now) == true;

    /// <summary>It is for a level that the player had before rewarded play began for them, and can't reach again.</summary>
    internal bool IsMissed(RewardedAppOffer offer) =>
        !Me!.IsCompleted(offer)
        && !GameState.Player.RewardedOffersCelebrated.ContainsKey((int)offer.OfferId)
        && GameState.Player.LevelState.GetValueOrDefault(LevelManager.PlayerLevelConfig) is { } state
        && GetClientOffersByType(OfferKind.TypeLevelUp).Any(own => own.OfferId == offer.OfferId && own.TypeLevelUp.Level - 1 <= state.SeenLevelIndex);

    /// <summary>Notes the levels that the player has just been shown. The commands go together with the one that pays these levels.</summary>
    public IEnumerable<PlayerCommand> GetLevelCommands(LevelState state) =>
        NoteReached(OfferKind.TypeLevelUp, offer => offer.TypeLevelUp.Level - 1 > state.SeenLevelIndex && offer.TypeLevelUp.Level - 1 <= state.LevelIndex);

    /// <summary>Notes a purchase, together with what was bought.</summary>
    public static IEnumerable<PlayerCommand> GetPurchaseCommands(PurchaseOrder order)
    {
        int pennies = GameState.Player.GetEntityTemplateById(order.EntityTemplateId)!.Components.Iap.MsrpPennies;
        return ServiceLocator.RewardedPlay.NoteReached(OfferKind.TypeIap, offer => offer.TypeIap.MinValuePennies <= pennies);
    }

    /// <summary>Pays and celebrates levels that the player has reached.</summary>
    public Task TryCelebrateLevelUp() => Celebrate(OfferKind.TypeLevelUp);

    /// <summary>Pays and celebrates purchases.</summary>
    public Task TryCelebrateIap() => Celebrate(OfferKind.TypeIap);

    /// <summary>Pays and celebrates whatever the player has reached.</summary>
    public async Task CelebrateReached()
    {
        await TryCelebrateLevelUp();
        await TryCelebrateIap();
    }

    /// <summary>
    /// Tells the player how the bar has grown, and pays a full one. What the service doesn't answer to waits, with all that came after it, for
    /// a later turn.
    /// </summary>
    public Task FlushRewardedProgressiveQueuedEvents() =>
        IsOpen && IsProgressiveLtv && GameState.Player.RewardedProgressiveQueuedEvents.Count > 0 ? _celebrations.Run(TellOfBars) : Task.CompletedTask;

    /// <summary>
    /// Completes one of the game's own offers, once, and celebrates it. Tells whether that is settled: false only when nobody has answered, and
    /// it is worth another try.
    /// </summary>
    /// <param name="bar">What a full bar brings, and what the next one does, in US cents; null for other offers.</param>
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
                // What has waited is told in one go.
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

    /// <summary>Asks the service to pay an offer. Tells whether that is settled: a milestone that it refuses will never be paid.</summary>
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

            // Two reasons to refuse pass: a clock that nobody has set yet, and a service that has lost the player, which refuses everything.
            return reply.Successful || (reply.IsRefused && ServiceLocator.Time.HasBeenSynchronized && await RefreshData());
        }
    }
}
