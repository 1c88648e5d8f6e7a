/*
 * Shows two sorts of text: overlays, which return a task that callers can await, and messages,
 * which fade in and out by themselves in one of two containers. A new message first cancels the
 * previous one through CancelMessageAnimation.
 */
using Studio.Engine;

namespace Studio.Game;

// Short texts above the table.
public sealed partial class GameScreenView
{
    public CanvasGroup AboveTrayMessage = null!;
    public CanvasGroup InTrayMessage = null!;
    public List<TextLabel> MessageLabel = [];
    public OverlayText BonusRollOverlay = null!;
    public OverlayText SuperScoreOverlay = null!;
    public OverlayText FeedbackOverlay = null!;

    private static readonly string[] _feedback = ["match_feedback_1", "match_feedback_2", "match_feedback_3", "match_feedback_4", "match_feedback_5"];

    /// <summary>
    /// Types without a case of their own get the text for four of a kind with a pair.
    /// </summary>
    internal Task PlaySuperScore(ZomperScoreType type) => SuperScoreOverlay.Play(
        Loc.alize(type switch
        {
            ZomperScoreType.FourKind => "fourkind",
            ZomperScoreType.FiveKind => "fivekind",
            ZomperScoreType.SixKind => "sixkind",
            ZomperScoreType.Straight => "rules_straight",
            ZomperScoreType.ThreePair => "threepair",
            ZomperScoreType.PairTriple => "two_triples",
            _ => "fourkind_pair",
        }),
        Visit!.Handler.PromiseSuperScoreCups());

    internal Task PlayBonusRollOverlayText() => BonusRollOverlay.Play(Loc.alize("match_bonus_roll_overlay"));

    /// <summary>
    /// Empty text means no special occasion: Next(5) gives 0 to 4, which picks one of the five
    /// feedback texts.
    /// </summary>
    internal Task PlayFeedbackOverlayText(string text) =>
        FeedbackOverlay.Play(text.Length > 0 ? text : Loc.alize(_feedback[GameApp.Current.Random.Next(_feedback.Length)]));

    internal void HideSuperScore() => SuperScoreOverlay.SceneObject.SetActive(false);

    internal void HideOverlays()
    {
        SuperScoreOverlay.SceneObject.SetActive(false);
        BonusRollOverlay.SceneObject.SetActive(false);
        FeedbackOverlay.SceneObject.SetActive(false);
    }

    /// <summary>Shows a message for a few seconds.</summary>
    internal void ShowMessage(string message, CanvasGroup container)
    {
        // Without this, the fade-out of an earlier message could hide the new one too soon.
        CancelMessageAnimation();
        MessageLabel.SafeSetText(message);
        // Fades in for 0.25 seconds, stays for 2.5 and fades out for 0.5, so 3.25 seconds in all.
        container.FadeTo(1, 0.25f).Ease(Ease.OutCubic).OnComplete(() => container.FadeTo(0, 0.5f).Delay(2.5f).Ease(Ease.OutCubic));
    }

    internal void CancelMessageAnimation()
    {
        foreach (var container in (CanvasGroup[])[AboveTrayMessage, InTrayMessage])
        {
            // Stopped before the alpha is set, or a running fade would overwrite the 0.
            container.KillTweens();
            container.Alpha = 0;
        }
    }
}
