using System.Collections;
using Studio.Engine;

namespace Studio.Game;

// The rewards are the player's already when the match is booked: here they only fly to where they are counted.
public sealed partial class MatchEndSequence
{
    /// <summary>Further taps change nothing.</summary>
    private void OnRewardsClaimClicked() => _claimRewardsPromise?.TrySetResult(true);

    private IEnumerator ClaimRewards()
    {
        if (GetRewardItem(KnownETs.Coins) is { } coins)
        {
            yield return Doober.Spawn(coins.IconContainer!.Transform, GemsWidget.IconRt, autoPlay: true, KnownETs.Coins);
            GemsWidget.TweenToCurrentValue(0.5f);
        }

        if (GetRewardItem(KnownETs.Xp) is { } experience)
        {
            yield return Doober.Spawn(experience.IconContainer!.Transform, Level.Badge, autoPlay: true, KnownETs.Xp);
            yield return Level.Fill();
        }

        yield return Wait.Seconds(0.3);
    }

    /// <summary>The view of the first grant of a resource.</summary>
    private RewardLineItem? GetRewardItem(int resourceEtid)
    {
        int index = _summary.grants?.ToList().FindIndex(grant => grant.GrantType == GrantType.ResourceGrant && grant.GrantSubjectId == resourceEtid) ?? -1;
        return index >= 0 && index < RewardItems.Count ? RewardItems[index] : null;
    }
}
