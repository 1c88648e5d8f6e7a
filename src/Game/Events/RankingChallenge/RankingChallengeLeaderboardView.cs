using Studio.Engine;

namespace Studio.Game;

/// <summary>The board of a day or a week: the three best on their steps, the others below. Who has no points yet sees what there is to win.</summary>
public sealed class RankingChallengeLeaderboardView : Component
{
    /// <summary>"loading", "prizes", "standings" or "failed".</summary>
    public StateSwitch Content = null!;

    /// <summary>What there is to win, from the first place on.</summary>
    public List<ScoreEventPrizeTile> PrizeTiles = [];
    public EventPodium Podium = null!;
    public EventTable Table = null!;

    private EventInstance? _event;

    /// <summary>Shows what is known at once, and then what has happened since.</summary>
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
