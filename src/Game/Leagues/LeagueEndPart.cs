using System.Collections;

namespace Studio.Game;

/// <summary>The climb in the league.</summary>
internal sealed class LeagueEndPart : MatchEndPart
{
    /// <summary>So long after the panel has come up it goes on without the league's table, as where the line is slow.</summary>
    private const double Patience = 4;

    private Task<EventLeaderboard?> _table = Task.FromResult<EventLeaderboard?>(null);
    private Task _wait = Task.CompletedTask;

    /// <summary>Last season's cups are in a table that is gone.</summary>
    public override bool IsDue => Summary.grants.Any(IsCups) && Summary.Brought.LeagueSeason == ServiceLocator.Leagues.Service.CurrentSeason;

    /// <summary>The table comes while the player looks at the rewards.</summary>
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
            // A video has doubled the cups since.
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
