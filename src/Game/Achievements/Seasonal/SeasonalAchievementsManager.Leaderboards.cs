namespace Studio.Game;

// Seasons that use the leaderboard of an event. They have no chests and no card of their own yet.
public sealed partial class SeasonalAchievementsManager
{
    public SeasonalAchievementsManager() => Prizes = new(FindEnded, Settle);

    /// <summary>The prizes of ended seasons with a leaderboard.</summary>
    public EventPrizes Prizes { get; }

    private static IEnumerable<KeyValuePair<int, SeasonalLeaderboardState>> Unpaid =>
        Player.SeasonalAchievementState?.Leaderboards.Where(season => !season.Value.IsRewarded) ?? [];

    private static IEnumerable<EventInstance> FindEnded() => ServiceLocator.Events is { Enabled: true } events
        ? Unpaid.Select(season => events.GetEvent(season.Value.EventInstanceId)).OfType<EventInstance>().Where(timed => timed.IsClaimable)
        : [];

    /// <summary>Returns the player's prize. The services send the rank once all points are counted. Players without points have no rank.</summary>
    private static async Task<EventPrize?> Settle(EventInstance timed)
    {
        int place = -1;
        if (timed.IsRegistered)
        {
            if (await ServiceLocator.Events.Service.BeginClaimEvent(timed.UniqueId) is not { Successful: true } reply)
            {
                return null;
            }

            place = reply.Rank;
        }

        int etid = Unpaid.First(season => season.Value.EventInstanceId == timed.UniqueId).Key;
        var tier = timed.Configuration.Rewards.GetRewardForPosition(place);
        return new()
        {
            Event = timed,
            Collect = async () => (await SeasonalLeaderboardCommand.Create(SeasonalLeaderboardCommandType.Rewarded, etid, tier?.Rewards ?? []).Enqueue()).Given,
            Shown = tier is null ? null : new()
            {
                EventId = timed.UniqueId,
                EventName = Loc.alize(ET.Get(etid)!.Components.SeasonalAchievement.LobbyTitle),
                EventIcon = "icons/trophy",
                Chest = tier.ChestType,
                Rank = place + 1,
            },
        };
    }
}
