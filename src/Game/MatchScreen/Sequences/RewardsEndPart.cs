using System.Collections;

namespace Studio.Game;

/// <summary>The player takes what the match has brought.</summary>
internal sealed class RewardsEndPart : MatchEndPart
{
    public override bool IsDue => Summary.HasGrants;

    public override IEnumerator Show() => End.HandRewardsOver();
}
