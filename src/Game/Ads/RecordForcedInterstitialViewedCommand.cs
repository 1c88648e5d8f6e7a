/*
 * Restarts the pacing of an unsolicited prompt after it was shown. Create takes the step count
 * from the current player when the command is built, and Run stores it with the time it is given.
 * Each template has its own presentation state, while the two interstitial templates also update
 * totals on the player.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Records that an unsolicited advert or prompt was shown, which starts its cooldown.</summary>
public sealed partial class RecordForcedInterstitialViewedCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RecordForcedInterstitialViewedCommand>();

    public static PlayerCommand Create(string? placementId, int entityTemplateId) => new()
    {
        ViewedInterstitial = new() { PlacementId = placementId ?? "", EntityTemplateId = entityTemplateId, AdsStepCount = GameAdTuning.GetSteps(GameState.Player) },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Recording player viewed a forced interstitial {PlacementId}");
        var shownAt = Timestamp.FromDateTime(now);
        var state = player.KeepForcedPresentation(EntityTemplateId);
        if (EntityTemplateId is KnownETs.InterstitialAdEtid or KnownETs.HighCpmInterstitialAdEtid)
        {
            (player.PlayerHistory ??= new()).ForcedInterstitialsSeen++;
            player.SessionWatchedAdOnClickPlay = true;
        }

        // The two interstitials keep separate step counts and times, so showing one doesn't
        // overwrite the other's. Only the ordinary one adds to the daily count. Other templates
        // change nothing but their own state below.
        if (EntityTemplateId == KnownETs.InterstitialAdEtid)
        {
            (player.AdsLastForcedStepCount, player.AdsLastForcedTimestamp) = (AdsStepCount, shownAt);
            player.AdsDailyInterstitialCount++;
        }
        else if (EntityTemplateId == KnownETs.HighCpmInterstitialAdEtid)
        {
            (player.HighcpmAdsLastForcedStepCount, player.HighcpmAdsLastForcedTimestamp) = (AdsStepCount, shownAt);
        }

        (state.LevelsSinceLastForcedInterstitial, state.TurnsSinceLastForcedInterstitial) = (0, 0);
        state.SessionIttCount++;
        state.LastForcedInterstitial = shownAt;
        return PlayerCommandResult.OK();
    }
}
