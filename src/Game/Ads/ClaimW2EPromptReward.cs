using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Records the player's answer to the offer of a video, and grants the reward if the video was watched. Claims during the cooldown are refused.
/// </summary>
public sealed partial class ClaimW2EPromptReward : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<ClaimW2EPromptReward>();

    /// <param name="didClaim">True if the player watched the video.</param>
    public static PlayerCommand Create(bool didClaim) => new() { ClaimW2EPromptReward = new() { DidClaim = didClaim } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var components = player.GetEntityTemplateById(KnownETs.FeatureW2EPrompt)?.Components;
        var result = PlayerCommandResult.OK([]);
        if (DidClaim && components is { AdTuning: { } tuning, W2EPrompt.Grant: { } grant })
        {
            if (!tuning.ShouldShow(player, KnownETs.FeatureW2EPrompt, "", float.MaxValue, now).ShouldShow)
            {
                _log.Warn("Player couldn't be granted rewards successfully - they claimed too soon");
                return result;
            }

            result = PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants([grant], player, now, new GrantContext(GrantContextType.W2E)));
        }

        var state = player.KeepForcedPresentation(KnownETs.FeatureW2EPrompt);
        state.LevelsSinceLastForcedInterstitial = state.TurnsSinceLastForcedInterstitial = 0;
        state.LastForcedInterstitial = Timestamp.FromDateTime(now);
        return result;
    }
}
