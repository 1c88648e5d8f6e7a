using Studio.Engine;

namespace Studio.Game;

/// <summary>Five stars to tap. Whoever gives fewer can tell the makers what is missing.</summary>
public sealed class RateAppSoftPromptDialog : BaseDialog<RateAppSoftPromptDialogParams>
{
    private const int MostStars = 5;
    private const float FadeSeconds = 0.5f;
    private const float StarStep = 0.08f;

    public SceneObject RateGroup = null!;
    public SceneObject FeedbackGroup = null!;

    /// <summary>Golden pictures over the grey stars.</summary>
    public List<SceneObject> Stars = [];
    public TextLabel RateBodyText = null!;
    public TextLabel RateCTAText = null!;
    public TextLabel FeedbackBodyText = null!;
    public TextLabel FeedbackCTAText = null!;

    private bool _isRated;

    /// <summary>True for five stars.</summary>
    public static Task<bool> Display() => new RateAppSoftPromptDialogParams { IsSystemDialog = true }.Open();

    public override void OnEscapePressed()
    {
        // Five stars count, however soon the player leaves.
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

    /// <summary>The stars light up before anything follows.</summary>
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
