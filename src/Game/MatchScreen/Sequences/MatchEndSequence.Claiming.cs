using System.Collections;
using Studio.Engine;

namespace Studio.Game;

// The rewards are the player's already when the match is booked: here they only fly to where they are counted.
public sealed partial class MatchEndSequence
{
    private const string DoubleSource = "match_end_x2";

    /// <summary>How long the first rewards fly. Then the level begins to rise, while others are still on their way.</summary>
    private const double FirstArrivalSeconds = 0.85;

    /// <summary>Until the rewards have left their place.</summary>
    private const double TakeOffSeconds = 0.25;

    /// <summary>Further taps change nothing.</summary>
    private void OnRewardsClaimClicked()
    {
        if (!_state.IsClaiming)
        {
            _state.IsClaiming = true;
            Summary.MarkSeen().WrapErrors();
            _state.RewardsClaimed.TrySetResult();
        }
    }

    /// <summary>The player leaves: what he has not taken isn't told again.</summary>
    internal void MarkSeen() => Summary?.MarkSeen().WrapErrors();

    /// <summary>Gives everything once more, for a whole video.</summary>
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
    /// Waits for the player to take the rewards. All that is counted on this panel flies at once; the rest has nothing to show here. Who goes on
    /// doesn't wait for the last of it.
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
