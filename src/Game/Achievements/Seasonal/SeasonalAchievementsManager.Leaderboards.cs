namespace Studio.Game;

// Seasons that are played on the leaderboard of an event. They have no chests and no card of their own yet.
public sealed partial class SeasonalAchievementsManager
{
    public SeasonalAchievementsManager() => Prizes = new(FindEnded, Settle, HandOut);

    /// <summary>What such seasons have won that have ended.</summary>
    public EventPrizes<SeasonPrize> Prizes { get; }

    private static IEnumerable<KeyValuePair<int, SeasonalLeaderboardState>> Unpaid =>
        Player.SeasonalAchievementState?.Leaderboards.Where(season => !season.Value.IsRewarded) ?? [];

    private static IEnumerable<EventInstance> FindEnded() => ServiceLocator.Events is { Enabled: true } events
        ? Unpaid.Select(season => events.GetEvent(season.Value.EventInstanceId)).OfType<EventInstance>().Where(timed => timed.IsClaimable)
        : [];

    /// <summary>The services tell the place once all points are counted. Who has none has no place.</summary>
    private async Task<(bool IsKnown, SeasonPrize? Prize)> Settle(EventInstance timed)
    {
        var events = ServiceLocator.Events;
        bool isKnown = await events.SendPoints();
        int place = -1;
        if (isKnown && timed.IsRegistered)
        {
            var reply = await events.Service!.BeginClaimEvent(timed.UniqueId);
            (isKnown, place) = (reply.Successful, reply.Rank);
        }

        if (!isKnown || ServiceLocator.SeasonalAchievements != this)
        {
            return (false, null);
        }

        int etid = Unpaid.First(season => season.Value.EventInstanceId == timed.UniqueId).Key;
        if (timed.Configuration.Rewards.GetRewardForPosition(place) is { Rewards.Count: > 0 } tier)
        {
            return (true, new(etid, place + 1, tier));
        }

        await SeasonalLeaderboardCommand.Create(SeasonalLeaderboardCommandType.Rewarded, etid).Enqueue();
        return (true, null);
    }

    private async Task HandOut(SeasonPrize prize)
    {
        var paid = await SeasonalLeaderboardCommand.Create(SeasonalLeaderboardCommandType.Rewarded, prize.SeasonEtid, prize.Tier.Rewards).Enqueue();
        if (paid.Given is { Count: > 0 } given)
        {
            await EventChestOverlayDialog.Display(prize.Tier.ChestType, [.. given], prize.Rank, "weekly_leaderboard");
        }
    }
}
