using System.Collections;

namespace Studio.Game;

/// <summary>
/// Lets the player collect the match's rewards. If there are none, this part still starts the animations of the other parts on the panel.
/// </summary>
internal sealed class RewardsEndPart : MatchEndPart
{
    public override bool IsDue => true;

    public override bool IsOnPanel => true;

    public override IEnumerator Show() => End.HandRewardsOver();
}
