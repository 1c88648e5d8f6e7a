/*
 * Plugs the daily challenge into the game as a feature, leaving availability and reminders to
 * DailyChallengeManager.
 */
namespace Studio.Game;

public sealed class DailyChallengeFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("DailyChallenge", "UI/DailyChallenge/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureDailyChallenge];

    public override IEnumerable<CarouselItemType> Cards => DailyChallengeManager.IsDailyChallengeAvailable ? [Card] : [];

    /// <summary>
    /// Needs no unlock check here, because the manager returns early while the feature is locked.
    /// </summary>
    public override void ScheduleLocalNotifications() => DailyChallengeManager.ScheduleLocalNotifications();
}
