/*
 * Connects the piggy bank to the lobby cards, local notifications and the end of a match by asking
 * its manager each time, without keeping state.
 */
namespace Studio.Game;

/// <summary>Registers the piggy bank as a feature of the game.</summary>
public sealed class PiggyBankFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("PiggyBank", "UI/PiggyBank/LobbyCard");

    public override int[] Gates => [KnownETs.FeaturePiggyBank];

    /// <summary>
    /// Without a manager, an unlocked feature or a bank for the player, the list is empty.
    /// </summary>
    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.PiggyBank is { IsUnlocked: true } bank && bank.GetComponent() is not null ? [Card] : [];

    public override CardNews GetNews(CarouselItemType card) => ServiceLocator.PiggyBank.CanPurchase ? CardNews.Open : CardNews.Rests;

    public override void ScheduleLocalNotifications() => ServiceLocator.PiggyBank.ScheduleLocalNotifications();

    public override Task AtResolution(Match match, MatchEndSummary summary) => ServiceLocator.PiggyBank.PayForMatch(match, summary);
}
