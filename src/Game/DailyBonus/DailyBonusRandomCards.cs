using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Cards, of which the player turns one, and another one for an advert. What they hold is drawn with the hand, whichever card is turned.
/// </summary>
public sealed partial class DailyBonusRandomCards : IDailyBonusImplementation, IDailyBonusClientImplementation
{
    private const int DaysOfReminders = 30;

    /// <summary>Draws a hand.</summary>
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

    /// <summary>A hand stays until its first card is turned.</summary>
    public bool IsUpdateRequired(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime) =>
        state?.RandomCards is not { } hand || (hand.FirstCardClaimed && state.StateGenerationDate.ToDateTime() < policy.TodaysClaimDate(template, player, currentTime));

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

    /// <summary>The card that was turned first can't be turned again.</summary>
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
        state?.RandomCards is { FirstCardClaimed: false };

    public int GetNumClaimableRewards(EntityTemplate template, Player player, DailyBonusState? state, IDailyBonusClaimPolicy policy, DateTime currentTime) =>
        state?.RandomCards is { } hand ? (hand.FirstCardClaimed ? 0 : 1) + (hand.SecondCardClaimed ? 0 : 1) : 0;

    /// <summary>Tells each morning that there are cards to turn.</summary>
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
