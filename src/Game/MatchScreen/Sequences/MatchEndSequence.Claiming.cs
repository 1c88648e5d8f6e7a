using System.Collections;
using Studio.Engine;

namespace Studio.Game;

// Collecting the rewards. They were already granted when the match was counted, so this only animates them.
public sealed partial class MatchEndSequence
{
    private const string DoubleSource = "match_end_x2";

    /// <summary>Seconds until the first rewards arrive. The level then begins to increase, while others are still flying.</summary>
    private const double FirstArrivalSeconds = 0.85;

    /// <summary>Seconds until all rewards have started to fly.</summary>
    private const double TakeOffSeconds = 0.25;

    /// <summary>Collects the rewards. Further taps are ignored.</summary>
    private void OnRewardsClaimClicked()
    {
        if (!_state.IsClaiming)
        {
            _state.IsClaiming = true;
            Summary.MarkSeen().WrapErrors();
            _state.RewardsClaimed.TrySetResult();
        }
    }

    /// <summary>Marks the end of the match as seen when the player leaves, even if the rewards weren't collected.</summary>
    internal void MarkSeen() => Summary?.MarkSeen().WrapErrors();

    /// <summary>Grants all rewards a second time if the player watches a video to its end.</summary>
    private async Task OnClaimX2Clicked()
    {
        var state = _state;
        if (state.IsClaiming)
        {
            return;
        }

        state.IsClaiming = true;
        if (!await SpawnRewardedVideo.Watch(DoubleSource))
        {
            state.IsClaiming = false;
            return;
        }

        state.Doubled = await Summary.GiveAgain(GrantContextType.MatchEndX2);
        state.Flight!.Add(state.Doubled);
        RewardButtonStateSwitch.SetState("");
        Level.Double();
        await App.Waits.Milliseconds(200);
        RewardItems.ForEach(item => item.ShowDoubled());
        await App.Waits.Milliseconds(500);
        state.RewardsClaimed.TrySetResult();
    }

    /// <summary>
    /// Waits until the player collects the rewards, then lets them fly to their purses and to the level. Doesn't wait until all of them have arrived.
    /// </summary>
    internal IEnumerator HandRewardsOver()
    {
        if (Summary.HasGrants)
        {
            yield return Appear(RewardsContainer);
            yield return _state.RewardsClaimed.Task;
            RewardButtonStateSwitch.SetState("");
            foreach (var item in RewardItems)
            {
                item.SceneObject.GetOrAddComponent<CanvasGroup>().FadeTo(0, 0.3f).Delay(0.2f);
            }

            Beside(_state.LevelCounts = Task.WhenAll(_state.Flight!.SendAll(RewardItems), Run(FillLevel())));
        }

        Array.ForEach(_state.Parts, static part => part.HandOver());
        if (Summary.HasGrants)
        {
            yield return App.Waits.Seconds(TakeOffSeconds);
        }
    }

    private IEnumerator FillLevel()
    {
        yield return App.Waits.Seconds(FirstArrivalSeconds);
        yield return Level.Fill();
    }
}
