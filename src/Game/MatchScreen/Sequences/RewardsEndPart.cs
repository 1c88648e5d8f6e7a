using System.Collections;

namespace Studio.Game;

/// <summary>The player takes what the match has brought. Also without rewards it is the moment at which all else on the panel begins to count.</summary>
internal sealed class RewardsEndPart : MatchEndPart
{
    public override bool IsDue => true;

    public override bool IsOnPanel => true;

    public override IEnumerator Show() => End.HandRewardsOver();
}
