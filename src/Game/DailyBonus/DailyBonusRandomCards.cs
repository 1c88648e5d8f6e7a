using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Cards of which the player can turn one, and a second one after an advert. The rewards are drawn when the cards are dealt, and don't depend on
/// which card is turned.
/// </summary>
public sealed partial class DailyBonusRandomCards : IDailyBonusImplementation, IDailyBonusClientImplementation
{
    private const int DaysOfReminders = 30;

    /// <summary>The flag that stores the number of the hand for which the second card was paid.</summary>
    private const string PaidFlag = "daily_cards_paid";

    /// <summary>Returns true if the player has watched an advert for the second card, but hasn't turned it yet.</summary>
    public static bool IsSecondCardPaid(Player player, DailyBonusState? state) =>
        state?.RandomCards is { FirstCardClaimed: true, SecondCardClaimed: false } && player.GetFlag(PaidFlag, 0) == GetNumber(state);

    public static PlayerCommand PayForSecondCard(DailyBonusState state) => SetFlagCommand.Create(PaidFlag, GetNumber(state));

    /// <summary>Returns a number that identifies the hand.</summary>
    private static int GetNumber(DailyBonusState state) => (int)((state.StateGenerationDate?.Seconds ?? 0) / 3600);

    /// <summary>Draws the rewards of a new hand.</summary>
    public DailyBonusRandomCardsPersistentState GenerateState(Player player)
    {
        int table = LootTableEntityTemplateId;
        var hand = new DailyBonusRandomCardsPersistentState { FirstCard = player.Loot.Process(table)?.ResourceGrants.FirstOrDefault()?.Clone() };
        if (hand.FirstCard is { } first && player.Loot.Process(table, first)?.ResourceGrants.FirstOrDefault() is { } second)
        {
            hand.SecondCard = second.Clone();
            hand.MissedCards.AddRange(player.Loot.Fill(table, CardCount - 2, first, second)!.ResourceGrants.Select(grant => grant.Clone()));
        }

        return hand;
    }

    /// <summary>A hand stays until its first card is turned, and also the second one if it was paid for.</summary>
    public bool IsUpdateRequired(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime) =>
        state?.RandomCards is not { } hand || (hand.FirstCardClaimed && !IsSecondCardPaid(player, state) && state.StateGenerationDate.ToDateTime() < policy.TodaysClaimDate(template, player, currentTime));

    public DailyBonusState Init(EntityTemplate template, Player player, IDailyBonusClaimPolicy policy, DateTime currentTime)
    {
        var state = new DailyBonusState();
        Update(template, player, state, policy, currentTime);
        return state;
    }

    public void Update(EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, DateTime currentTime)
    {
        state.RandomCards = GenerateState(player);
        state.StateGenerationDate = Timestamp.FromDateTime(policy.TodaysClaimDate(template, player, currentTime));
    }

    /// <summary>Grants the reward of the next card. The card that was turned first can't be claimed again.</summary>
    public List<Grant> ClaimReward(
        EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, Grant? claimed, DateTime currentTime, int claimedIndex)
    {
        if (state.RandomCards is not { } hand)
        {
            return [];
        }

        Grant? card = null;
        if (!hand.FirstCardClaimed)
        {
            (card, hand.FirstCardClaimed, hand.FirstCardPlayerIndex) = (hand.FirstCard, true, claimedIndex);
        }
        else if (!hand.SecondCardClaimed && claimedIndex != hand.FirstCardPlayerIndex)
        {
            (card, hand.SecondCardClaimed, hand.SecondCardPlayerIndex) = (hand.SecondCard, true, claimedIndex);
        }

        if (card is null)
        {
            return [];
        }

        if (currentTime - state.StateGenerationDate.ToDateTime() < TimeSpan.FromDays(1))
        {
            state.Streak++;
        }

        return ServiceLocator.Grants.ProcessGrants([card], player, currentTime, new GrantContext(GrantContextType.DailyBonus)).Given;
    }

    public bool CanClaimFreeReward(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime) =>
        state?.RandomCards is { FirstCardClaimed: false } || IsSecondCardPaid(player, state);

    public int GetNumClaimableRewards(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime) =>
        state?.RandomCards is { } hand ? (hand.FirstCardClaimed ? 0 : 1) + (hand.SecondCardClaimed ? 0 : 1) : 0;

    /// <summary>Schedules a daily notification that there are cards to turn.</summary>
    public void ScheduleNotifications(EntityTemplate template, Player player, DailyBonusState state, IDailyBonusClaimPolicy policy, DateTime currentTime)
    {
        var next = policy.NextClaimDate(template, player, currentTime);
        for (int day = 0; day < DaysOfReminders; day++)
        {
            ServiceLocator.LocalNotifs.ScheduleLocalNotification(
                next.AddSeconds((double)day * policy.SecondsBetweenClaims(player)), Loc.alize(LocalizationSheet.Notifications, "daily_bonus_ready"));
        }
    }
}
