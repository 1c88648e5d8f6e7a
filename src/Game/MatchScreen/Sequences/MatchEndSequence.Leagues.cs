using System.Collections;

namespace Studio.Game;

// The climb in the league.
public sealed partial class MatchEndSequence
{
    /// <summary>How long the panel waits for the league's table before it goes on without it.</summary>
    private const double LeaguePatience = 4;

    private Task<EventLeaderboard?> _leagueTable = Task.FromResult<EventLeaderboard?>(null);

    internal bool HasLeaguePoints => Summary.grants.Any(grant => grant.GrantType == GrantType.LeagueScoreGrant);

    /// <summary>The table comes while the player looks at the rewards.</summary>
    private void PrepareLeague() => _leagueTable = HasLeaguePoints ? LeagueClimbPanel.Prepare() : Task.FromResult<EventLeaderboard?>(null);

    /// <summary>Closes the league's panel, which stays open when the player is called to another match.</summary>
    private void ClearLeagueClimb()
    {
        foreach (var climb in Container.GetComponentsInChildren<LeagueClimbPanel>(includeInactive: true).ToList())
        {
            climb.SceneObject.Destroy();
        }
    }

    internal IEnumerator ShowLeagueClimb()
    {
        if (_leagueTable.IsCompleted && ServiceLocator.Leagues.Service.LeagueLeaderboard is { IsDirty: true })
        {
            // A video has doubled the cups since.
            PrepareLeague();
        }

        yield return App.Waits.AtMost(LeaguePatience, _leagueTable);
        if (_leagueTable is { IsCompletedSuccessfully: true, Result: { } table })
        {
            var grants = Summary.grants.ToList();
            int shown = grants.FindIndex(grant => grant.GrantType == GrantType.LeagueScoreGrant);
            int gained = grants.Where(grant => grant.GrantType == GrantType.LeagueScoreGrant).Sum(grant => ServiceLocator.Leagues.GetPointsOf(grant, includeBooster: true));
            yield return LeagueClimbPanel.Display(Container, table, gained, RewardItems.ElementAtOrDefault(shown)?.IconContainer?.Transform);
        }
    }
}
