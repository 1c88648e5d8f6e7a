using Studio.Engine;

namespace Studio.Game;

/// <summary>The leaderboard of a day or a week, with a podium for the first three. Players without points see the prizes instead.</summary>
public sealed class RankingChallengeLeaderboardView : Component
{
    /// <summary>"loading", "prizes", "standings" or "failed".</summary>
    public StateSwitch Content = null!;

    /// <summary>The prizes, first place first.</summary>
    public List<ScoreEventPrizeTile> PrizeTiles = [];
    public EventPodium Podium = null!;
    public EventTable Table = null!;

    private EventInstance? _event;

    /// <summary>Shows the cached leaderboard at once, and then refreshes it.</summary>
    public async Task Show(EventInstance timed)
    {
        _event = timed;
        Table.Clear();
        foreach (var (tile, tier) in PrizeTiles.Zip(timed.Configuration.Rewards.PrizeTiers))
        {
            tile.Setup(tier.StartThreshold, tier.EndThreshold, tier.ChestType, tier.Rewards);
        }

        if (GameEventManager.GetScore(timed) == 0)
        {
            Content.State = "prizes";
            return;
        }

        await Table.Load(timed, Content, ShowTable);
    }

    private async Task OnRetryClicked()
    {
        if (_event is { } timed)
        {
            await Show(timed);
        }
    }

    private Task ShowTable() => _event is { } timed && RankingDay.Find(GameState.Player, timed.UniqueId) is { } day
        ? Table.Show(timed.Leaderboard, place => RankingChallengeManager.GetRewardTier(place + 1, timed), () => RankingChallengeManager.GetStandings(day, timed), Podium)
        : Task.CompletedTask;
}
