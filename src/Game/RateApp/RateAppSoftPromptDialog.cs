using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the player rate the game with up to five stars. Players who give fewer can send feedback.</summary>
public sealed class RateAppSoftPromptDialog : BaseDialog<RateAppSoftPromptDialogParams>
{
    private const int MostStars = 5;
    private const float FadeSeconds = 0.5f;
    private const float StarStep = 0.08f;

    public SceneObject RateGroup = null!;
    public SceneObject FeedbackGroup = null!;

    /// <summary>The golden stars, which cover the grey ones.</summary>
    public List<SceneObject> Stars = [];
    public TextLabel RateBodyText = null!;
    public TextLabel RateCTAText = null!;
    public TextLabel FeedbackBodyText = null!;
    public TextLabel FeedbackCTAText = null!;

    private bool _isRated;

    /// <summary>Completes when the dialog closes. Returns true if the player gave five stars.</summary>
    public static Task<bool> Display() => new RateAppSoftPromptDialogParams { IsSystemDialog = true }.Open();

    public override void OnEscapePressed()
    {
        // A rating of five stars isn't counted as dismissed, even if the player leaves during the animation.
        if (!Parameters.Result)
        {
            Stats.Count(_isRated ? StatsAction.app_soft_review_feedback_dismissed : StatsAction.app_soft_review_dismissed);
        }

        Close();
    }

    protected override void Show()
    {
        Say(HeaderText, "rate_app_header_text");
        Say(RateBodyText, "rate_app_body_text");
        Say(RateCTAText, "rate_app_cta_text");
        Say(FeedbackBodyText, "rate_app_feedback_body_text");
        Say(FeedbackCTAText, "rate_app_feedback_cta_text");
        FeedbackGroup.SetActive(false);
        Stats.Count(StatsAction.app_soft_review_displayed);
    }

    private static void Say(Label label, string key) => label.Text = Loc.alize(key, "appName", GameConstants.AppDisplayName);

    /// <summary>Records the rating. Waits for the animation of the stars before continuing.</summary>
    private async Task OnStarClicked(int stars)
    {
        if (_isRated)
        {
            return;
        }

        _isRated = true;
        Parameters.Result = stars == MostStars;
        Stats.Count(StatsAction.app_soft_review_clicked, (StatsProp.stars, stars));
        for (int i = 0; i < stars; i++)
        {
            Stars[i].SetActive(true);
            Stars[i].Transform.SafeSetScale(0);
            Stars[i].Transform.ScaleTo(1, FadeSeconds).Ease(Ease.OutBack).Delay(i * StarStep);
        }

        ServiceLocator.Sound.PlayClip("StarAppear");
        await Wait(FadeSeconds + stars * StarStep);
        if (Parameters.Result)
        {
            Close();
            return;
        }

        FeedbackGroup.SetActive(true);
        var feedback = FeedbackGroup.GetOrAddComponent<CanvasGroup>();
        feedback.Alpha = 0;
        feedback.FadeTo(1, FadeSeconds);
        RateGroup.GetOrAddComponent<CanvasGroup>().FadeTo(0, FadeSeconds).OnComplete(() => RateGroup.SetActive(false));
    }

    private void OnFeedbackClicked()
    {
        Close();
        Stats.Count(StatsAction.app_soft_review_feedback_displayed);
        SupportEmail.Prompt(GameConstants.AppDisplayName + " Feedback").WrapErrors();
    }
}
