using System.Collections;

namespace Studio.Game;

/// <summary>Shows on the end panel how the player climbs in the league.</summary>
internal sealed class LeagueEndPart : MatchEndPart
{
    /// <summary>Maximum number of seconds to wait for the leaderboard, for example on a slow connection. After that, this part is skipped.</summary>
    private const double Patience = 4;

    private Task<EventLeaderboard?> _table = Task.FromResult<EventLeaderboard?>(null);
    private Task _wait = Task.CompletedTask;

    /// <summary>If the match was played in an earlier season, its cups aren't part of the current leaderboard.</summary>
    public override bool IsDue => Summary.grants.Any(IsCups) && Summary.Brought.LeagueSeason == ServiceLocator.Leagues.Service.CurrentSeason;

    /// <summary>Requests the leaderboard while the player is looking at the rewards.</summary>
    public override void Prepare()
    {
        if (IsDue)
        {
            _table = LeagueClimbPanel.Prepare();
            _wait = App.Waits.AtMost(Patience, _table);
        }
    }

    public override IEnumerator Show()
    {
        if (_table.IsCompleted && ServiceLocator.Leagues.Service.LeagueLeaderboard is { IsDirty: true })
        {
            // The player has doubled the cups by watching a video, so the leaderboard is outdated.
            Prepare();
        }

        yield return _wait;
        if (_table is { IsCompletedSuccessfully: true, Result: { } table })
        {
            int gained = Summary.grants.Concat(End.Doubled).Where(IsCups).Sum(grant => grant.GrantAmount);
            var cups = End.RewardItems.Find(item => item.Grant is { } grant && IsCups(grant));
            yield return LeagueClimbPanel.Display(End.Places, table, gained, Summary.Brought.CupsOfThrows, cups?.IconContainer?.Transform);
        }
    }

    private static bool IsCups(Grant grant) => grant.GrantType == GrantType.LeagueScoreGrant;
}
