/*
 * Runs the screen after a completed challenge in two steps. Display fills the streak page and
 * fades in the rewards, or the buttons at once when nothing was granted. OnCollectRewards then
 * plays the chest or the flight, any level-up and the check mark of today's cell, and only
 * afterwards brings in the buttons. Both steps share _given and _flight, so Display has to run
 * before rewards are collected.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shown after a completed challenge: first the streak with its rewards, then the buttons for continuing.</summary>
public sealed class DailyChallengeCompleteOverlay : Component
{
    private const float FadeSeconds = 0.3f;
    private const string Source = "game_over";

    public PlayerLevelWidget Level = null!;
    public ResourceWidget CoinWidget = null!;
    public TextLabel CurrentStreakLabel = null!;

    /// <summary>The days on one page. Longer streaks continue on the next page.</summary>
    public List<DailyChallengeCompleteOverlayNode> RewardCells = [];

    public CanvasGroup RewardsContainer = null!;
    public CanvasGroup ButtonsContainer = null!;

    /// <summary>"next" if it is the player's turn in a match, otherwise "new".</summary>
    public StateSwitch NewGameButtonSwitch = null!;

    public TextLabel NextGameBadgeLabel = null!;

    private IReadOnlyList<Grant> _given = [];
    private RewardFlight? _flight;

    private static int Streak => GameState.Player.DailyChallengeState?.Streak ?? 0;

    /// <summary>
    /// A streak of 9 with 7 cells gives index 8 % 7 = 1, the second cell, in line with the page
    /// laid out by Display. A streak of 0 gives index -1 and so null.
    /// </summary>
    private DailyChallengeCompleteOverlayNode? Today => RewardCells.ElementAtOrDefault((Streak - 1) % RewardCells.Count);

    /// <param name="given">The reward for the completed day, which was already granted.</param>
    public void Display(IReadOnlyList<Grant> given)
    {
        _given = given;
        SceneObject.SetActive(true);
        CoinWidget.Init(KnownETs.Gems);
        Level.Render();
        _flight = new RewardFlight(given) { Targets = { [KnownETs.Xp] = Level.Level.Transform } };
        CurrentStreakLabel.Text = StringUtils.FormatDays(Streak);
        ServiceLocator.Sound.PlayClip("WinMatch");
        bool isWaiting = ServiceLocator.Zomper.HasPlayerTurnMatch(out var matches);
        NewGameButtonSwitch.State = isWaiting ? "next" : "new";
        NextGameBadgeLabel.Text = StringUtils.FormatNumber(matches.Count);
        // Integer division finds the number of days on the earlier pages. With 7 cells, a streak
        // of 7 gives 6 / 7 * 7 = 0 and shows days 1 to 7, while a streak of 8 gives 7 and shows
        // days 8 to 14.
        int page = Math.Max(0, Streak - 1) / RewardCells.Count * RewardCells.Count;
        for (int i = 0; i < RewardCells.Count; i++)
        {
            RewardCells[i].Setup(page + i + 1, Streak);
        }

        RewardsContainer.SceneObject.SetActive(false);
        ButtonsContainer.SceneObject.SetActive(false);
        Appear(given.Count > 0 ? RewardsContainer : ButtonsContainer);
    }

    public void Hide() => SceneObject.SetActive(false);

    protected override void OnDisable() => _flight?.End();

    private static void Appear(CanvasGroup group)
    {
        group.SceneObject.SetActive(true);
        group.Alpha = 0;
        group.FadeTo(1, FadeSeconds);
    }

    private async Task OnCollectRewards()
    {
        if (DailyChallengeManager.GetReward(Streak).ChestType is { Length: > 0 } chest)
        {
            // The chest dialog receives the whole grant, so the flight is ended here instead of
            // being sent.
            _flight!.End();
            await ChestOverlayDialog.Display(chest, _given, systemDialog: false);
        }
        else
        {
            await _flight!.SendAll([Today!.Reward, Today.Extra]);
            Level.Live()?.Render();
        }

        if (LevelUpDialog.HasUnseenLevelUp(out int levelConfigEtid))
        {
            await LevelUpDialog.Display(levelConfigEtid);
        }

        // The overlay may be destroyed during the awaits above, so this is checked again before
        // its parts are used.
        if (this.Exists())
        {
            await Today!.AnimateToDone();
        }

        if (this.Exists())
        {
            RewardsContainer.SceneObject.SetActive(false);
            Appear(ButtonsContainer);
            ServiceLocator.UXScripts.LookForAndStartScripts(UxScriptContext.DailyChallengeRewardContext);
        }
    }

    private void OnHomeClicked() => ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.LobbyScreenViewId);

    private Task OnNewGameClicked() => ServiceLocator.Zomper.BeginPlayAnyMatch(Source);
}
