using System.Collections;
using Studio.Engine;

namespace Studio.Game;

// The rewards are the player's already when the match is booked: here they only fly to where they are counted.
public sealed partial class MatchEndSequence
{
    /// <summary>Further taps change nothing.</summary>
    private void OnRewardsClaimClicked() => _claimRewardsPromise?.TrySetResult(true);

    /// <summary>All that is counted on this panel flies at once; the rest has nothing to show here.</summary>
    private IEnumerator ClaimRewards()
    {
        CollectButton.SetActive(false);
        var coins = Fly(KnownETs.Coins, GemsWidget.IconRt);
        var experience = Fly(KnownETs.Xp, Level.Badge);
        yield return coins;
        GemsWidget.TweenToCurrentValue(0.5f);
        yield return experience;
        yield return Level.Fill();
        if (LevelUpDialog.HasUnseenLevelUp(out int levelConfigEtid))
        {
            yield return LevelUpDialog.Display(levelConfigEtid);
        }

        yield return Wait.Seconds(0.3);
    }

    private Task Fly(int resourceEtid, RectTransform to)
    {
        if (GetRewardItem(resourceEtid) is not { } item)
        {
            return Task.CompletedTask;
        }

        item.SceneObject.GetOrAddComponent<CanvasGroup>().FadeTo(0, 0.3f).Delay(0.2f);
        return Doober.Spawn(item.IconContainer!.Transform, to, autoPlay: true, resourceEtid);
    }

    /// <summary>The view of the first grant of a resource.</summary>
    private RewardLineItem? GetRewardItem(int resourceEtid)
    {
        int index = _summary.grants?.ToList().FindIndex(grant => grant.GrantType == GrantType.ResourceGrant && grant.GrantSubjectId == resourceEtid) ?? -1;
        return index >= 0 && index < RewardItems.Count ? RewardItems[index] : null;
    }
}
