using Studio.Engine;

namespace Studio.Game;

/// <summary>Sometimes sends a balloon during the opponent's turn, which offers a gift for watching a video.</summary>
internal sealed class GiftBalloon(MatchVisit visit) : TablePart(visit)
{
    private W2EPromptBalloon? _balloon;

    private static ComponentSet? Components => ET.Get(KnownETs.FeatureW2EPrompt)?.Components;

    private bool IsDue => !_balloon.Exists()
        && !Visit.Tutorial.IsActive
        && Feature.IsUnlocked(KnownETs.FeatureW2EPrompt)
        && ServiceLocator.Ads.IsRewardedVideoAvailable()
        && Components!.AdTuning.ShouldShow(GameState.Player, KnownETs.FeatureW2EPrompt, "", float.MaxValue, GameTime.Now).ShouldShow;

    /// <summary>Sends a balloon if one is due, with a certain probability.</summary>
    public async Task TrySend()
    {
        if (IsDue && Components!.W2EPrompt is var tuning && GameApp.Current.Random.NextSingle() < tuning.BaseChance)
        {
            await Visit.Wait(GameApp.Current.Random.Next(tuning.MinDelay, tuning.MaxDelay + 1));
            _balloon = await Visit.WhileHere(W2EPromptBalloon.Spawn(Table.SceneObject, () => Offer(tuning.Grant).WrapErrors(), () => Answer(false).WrapErrors()));
        }
    }

    private static Task<PlayerCommandResult> Answer(bool hasWatched) => ClaimW2EPromptReward.Create(hasWatched).Enqueue();

    /// <summary>
    /// Shows the offer. The answer is recorded together with the reward, because recording it earlier would start the cooldown and block the reward.
    /// </summary>
    private async Task Offer(Grant grant)
    {
        _balloon?.Despawn();
        bool hasWatched = await W2EPromptDialog.Display(grant) && await SpawnRewardedVideo.Watch("w2e_prompt", ET.GetName(grant.GrantSubjectId), grant.GrantAmount);
        if ((await Answer(hasWatched)).Given is { Count: > 0 } given)
        {
            await IAPCelebrationDialog.Display(given, isSystemDialog: false);
        }
    }
}
