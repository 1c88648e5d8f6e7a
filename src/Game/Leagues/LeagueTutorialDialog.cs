using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Explains the leagues on several pages. Members who read it for the first time earn points for it, and are then taken to the league's tab.
/// </summary>
public sealed class LeagueTutorialDialog : BaseDialog<LeagueTutorialDialogParams>
{
    /// <summary>Flag that is set once the player has read all pages.</summary>
    public const string SeenFlag = "LeaguesTutorialAutoPrompt";

    public Carousel Slides = null!;
    public SceneObject CloseButton = null!;
    public SceneObject ContinueButton = null!;
    public SceneObject DoneButton = null!;

    public static bool IsDue => GameState.Player.GetFlag(SeenFlag, -1) < 1;

    /// <summary>Completes when the player has closed the dialog and has seen the points that it earned.</summary>
    public static async Task Display()
    {
        bool isFirst = IsDue;
        await new LeagueTutorialDialogParams().Open();
        var leagues = ServiceLocator.Leagues;
        if (!isFirst || IsDue)
        {
            return;
        }

        if (leagues.GetLeaguePointsForAction(LeagueAction.CompleteLeagueTutorial, 1, includeBooster: false) > 0)
        {
            ServiceLocator.Sound.PlayClip("CashRegister");
            await IAPCelebrationDialog.Display(
                [new Grant { GrantType = GrantType.LeagueScoreGrant, GrantSubject = LeagueAction.CompleteLeagueTutorial }], isSystemDialog: false);
            await leagues.SendPoints();
        }

        LobbyScreenView.OpenLeagues("league_tutorial");
    }

    /// <summary>The back key and taps beside the dialog are ignored before the last page.</summary>
    public override void OnEscapePressed()
    {
        if (CloseButton.ActiveSelf)
        {
            Close();
        }
    }

    protected override void Show()
    {
        bool isFirst = IsDue;
        SetComplete(false);
        CloseButton.SetActive(!isFirst);
        Slides.OnAllContentViewed += OnComplete;
        Slides.Init();
        if (isFirst)
        {
            Stats.Count(StatsAction.leagues_start_tutorial);
        }
    }

    private void SetComplete(bool isComplete)
    {
        CloseButton.SetActive(isComplete);
        ContinueButton.SetActive(!isComplete);
        DoneButton.SetActive(isComplete);
    }

    private void OnComplete()
    {
        SetComplete(true);
        if (IsDue && ServiceLocator.Leagues.IsRegistered)
        {
            Stats.Count(StatsAction.leagues_complete_tutorial);
            SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
            ServiceLocator.Leagues.LogLeagueAction(LeagueAction.CompleteLeagueTutorial, 1).WrapErrors();
        }
    }

    private void OnContinueClicked() => Slides.OnForwardClicked();
}
