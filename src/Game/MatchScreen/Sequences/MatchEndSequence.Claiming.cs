using System.Collections;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

// The rewards are the player's already when the match is booked: here they only fly to where they are counted.
public sealed partial class MatchEndSequence
{
    private const string DoubleSource = "match_end_x2";

    private bool _isClaiming;

    /// <summary>Further taps change nothing.</summary>
    private void OnRewardsClaimClicked()
    {
        if (!_isClaiming)
        {
            _isClaiming = true;
            _claimRewardsPromise?.TrySetResult(true);
        }
    }

    /// <summary>For a whole video everything is given once more.</summary>
    private async Task OnClaimX2Clicked()
    {
        if (_isClaiming)
        {
            return;
        }

        _isClaiming = true;
        if (await SpawnRewardedVideo.Spawn(new(DoubleSource), DoubleSource, null, -1, tryUseSkipIts: false) is not { ShouldReward: true })
        {
            _isClaiming = false;
            return;
        }

        RewardButtonStateSwitch.SetState("");
        await RewardGrantsCommand.Create(Summary.grants!, GrantContextType.MatchEndX2).Enqueue();
        Level.Setup(2 * GainedExperience);
        await App.Waits.Milliseconds(200);
        foreach (var (item, grant) in RewardItems.Zip(Summary.grants!))
        {
            var doubled = grant.Clone();
            doubled.GrantAmount *= 2;
            item.Render(doubled);
            item.QuantityLabel.Transform.LocalScale = new Vector3(1.5f);
            item.QuantityLabel.Transform.ScaleTo(1, 1).Ease(Ease.InSine);
        }

        await App.Waits.Milliseconds(500);
        _claimRewardsPromise?.TrySetResult(true);
    }

    /// <summary>Waits for the player to take the rewards. All that is counted on this panel flies at once; the rest has nothing to show here.</summary>
    internal IEnumerator HandRewardsOver()
    {
        yield return Appear(RewardsContainer);
        yield return _claimRewardsPromise!.Task;
        RewardButtonStateSwitch.SetState("");
        var coins = Fly(KnownETs.Coins, GemsWidget.IconRt);
        var experience = Fly(KnownETs.Xp, Level.Badge);
        yield return coins;
        GemsWidget.TweenToCurrentValue(0.5f);
        yield return experience;
        yield return Level.Fill();
    }

    internal static IEnumerator ShowLevelUp()
    {
        if (LevelUpDialog.HasUnseenLevelUp(out int levelConfigEtid))
        {
            yield return LevelUpDialog.Display(levelConfigEtid);
        }
    }

    private Task Fly(int resourceEtid, RectTransform to)
    {
        if (GetRewardItem(GrantType.ResourceGrant, resourceEtid) is not { } item)
        {
            return Task.CompletedTask;
        }

        item.SceneObject.GetOrAddComponent<CanvasGroup>().FadeTo(0, 0.3f).Delay(0.2f);
        return Doober.Spawn(item.IconContainer!.Transform, to, autoPlay: true, resourceEtid);
    }

    /// <summary>The view of the first grant of a kind, from which it can fly. With 0, for any subject.</summary>
    internal RewardLineItem? GetRewardItem(GrantType type, int subjectEtid = 0)
    {
        int index = Summary.grants?.ToList().FindIndex(grant => grant.GrantType == type && (subjectEtid == 0 || grant.GrantSubjectId == subjectEtid)) ?? -1;
        return index >= 0 && index < RewardItems.Count ? RewardItems[index] : null;
    }
}
